/** One sentence of each shape that the demo's speech service reads. The panel offers them as recordings. */
export const spokenOrders = {
  retail: '孙桂芳买两瓶草甘膦和一袋复合肥',
  wholesale: '绿野合作社批发两箱草甘膦，单价230元',
  purchase: '从沃土肥料公司进十袋尿素',
  purchaseReturn: '退给浙北农资批发部两瓶草甘膦',
}
