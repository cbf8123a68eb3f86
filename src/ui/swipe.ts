import { type TouchEvent, useRef } from 'react'

/** Watches an element for a finger that draws clearly to the right; what lies over it in a dialog is left out. */
export function useSwipeRight(onSwipe: () => void) {
  const start = useRef({ x: 0, y: 0 })
  return {
    onTouchStart({ touches }: TouchEvent) {
      start.current = { x: touches[0].clientX, y: touches[0].clientY }
    },
    onTouchEnd({ changedTouches, currentTarget, target }: TouchEvent) {
      const right = changedTouches[0].clientX - start.current.x
      const aside = Math.abs(changedTouches[0].clientY - start.current.y)
      if (right > 100 && aside < 40 && currentTarget.contains(target as Node)) onSwipe()
    },
  }
}
