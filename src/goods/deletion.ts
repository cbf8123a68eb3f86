/** Levels go from the largest down, each with its stock. */
export const deletionQuestion = (hasHigherLevels: boolean): string =>
  hasHigherLevels
    ? '您确定要删除该商品的最大级单位吗？一旦删除，将无法恢复，对应的库存也会丢失！！！'
    : '您确定要删除这件商品吗?一旦删除，将无法恢复，对应的库存也会丢失！！！'
