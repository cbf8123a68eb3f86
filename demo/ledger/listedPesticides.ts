/** Some of the pesticides that may not be sold, and of those that may not be used everywhere. */
const listed = (table: string) =>
  table
    .trim()
    .split('\n')
    .map(line => {
      const [goodsName, goodsNameEng, notice, corp] = line.split('|')
      return { goodsName, goodsNameEng, noticeNo: `农业部公告第${notice}号`, corp }
    })

export const bannedPesticides = listed(`
六六六|hch|199
滴滴涕|ddt|199
毒杀芬|camphechlor|199
杀虫脒|chlordimeform|199
除草醚|nitrofen|199
艾氏剂|aldrin|199
毒鼠强|tetramine|199
甲胺磷|methamidophos|322
对硫磷|parathion|322
久效磷|monocrotophos|322
苯线磷|fenamiphos|1586
氯磺隆|chlorsulfuron|2032
百草枯|paraquat|1745
`)

export const restrictedPesticides = listed(`
毒死蜱|chlorpyrifos|2032|禁止在蔬菜上使用
三唑磷|triazophos|2032|禁止在蔬菜上使用
乙酰甲胺磷|acephate|2552|禁止在蔬菜、瓜果、茶叶、菌类和中草药材上使用
丁硫克百威|carbosulfan|2552|禁止在蔬菜、瓜果、茶叶、菌类和中草药材上使用
氰戊菊酯|fenvalerate|199|禁止在茶树上使用
丁酰肼|daminozide|274|禁止在花生上使用
氟苯虫酰胺|flubendiamide|2445|禁止在水稻上使用
`)
