/** "草甘膦水剂(500.00毫升/瓶*20瓶/箱)": one package of a goods, as a dialog names what it acts on. */
export const goodsTitle = (goodsName: string, specification?: string | null) =>
  specification ? `${goodsName}(${specification})` : goodsName
