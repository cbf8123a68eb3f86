/*
 * Checks how far back a store may date documents, counted from one fixed day.
 */
import { expect, test } from 'vitest'
import { earliestDocumentTime } from './backdating'

// From 1 April 2026, 30 days back is 2 March, and 730 days back 1 April 2024.
test.each([
  ['a month', {}, '2026-03-02 00:00'],
  ['a month without a region, whatever its services', { isAccountServices: true }, '2026-03-02 00:00'],
  ['two years with account services', { regionIdStr: '86-330110', isAccountServices: true }, '2024-04-01 00:00'],
])('a store may date back %s', (_, store, earliest) =>
  expect(earliestDocumentTime(new Date('2026-04-01T15:30:00Z'), store)).toBe(earliest),
)
