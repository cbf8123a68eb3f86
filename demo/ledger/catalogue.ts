/** The goods that every world begins with. `levels` reads "瓶/箱*20/件*10": bottles, boxes of 20, cases of 10 boxes. */
interface CatalogueRow {
  name: string
  initials: string
  /**
   * The one-digit class, which runs over 1, 2, 3, 4 and 9 in the rows. In `detailTypes` it becomes
   * the first digit of a code and the `parentId`, except that class 9 keeps its label as the code.
   */
  type: number
  category: string
  content: number
  contentUnit: string
  /**
   * Kept as text here. Each count multiplies the level before it, so "瓶/箱*20/件*10" makes a 件 of 10
   * × 20 = 200 bottles, and a lone "台" has no larger package.
   */
  levels: string
  cost: number
  retail: number
  /**
   * Blank for the goods of class 9. In class 1 each number is different and reads PD20 plus six
   * digits, the form that `isOnLabel` in codes.ts expects of a `registerNumber`.
   */
  registration?: string
  maker: string
  /**
   * At most one word in the rows below: restricted, banned, offShelf or noBarcode. The type is a
   * plain string, so a misspelt word would compile.
   */
  flags?: string
  tag?: string
}

/** name | initials | class | detail type | content | levels | cost | retail | registration | maker | flags | tag */
const rows = `
草甘膦水剂|CGLSJ|1|除草剂|500 毫升|瓶/箱*20/件*10|8.5|14|PD20081001|绿源化工||灭生性
草铵膦可溶液剂|CALKRYJ|1|除草剂|1000 毫升|瓶/箱*12|22|36|PD20121002|绿源化工||灭生性
乙草胺乳油|YCARY|1|除草剂|200 毫升|瓶/箱*40|5.2|9|PD20091003|北田农化||封闭
苄嘧磺隆可湿性粉剂|BMHLKSXFJ|1|除草剂|30 克|袋/盒*20/箱*20|1.2|2.5|PD20091004|北田农化||水稻
氰氟草酯乳油|QFCZRY|1|除草剂|100 毫升|瓶/箱*60|7|12|PD20101005|北田农化||水稻
吡虫啉可湿性粉剂|BCLKSXFJ|1|杀虫剂|10 克|袋/盒*50/箱*20|0.6|1.5|PD20081006|绿源化工||蚜虫
噻虫嗪水分散粒剂|SCQSFSLJ|1|杀虫剂|5 克|袋/盒*30|1.1|2.5|PD20121007|丰茂生物||蚜虫
氯虫苯甲酰胺悬浮剂|LCBJXAXFJ|1|杀虫剂|10 毫升|袋/盒*30/箱*20|4.6|8|PD20131008|丰茂生物||钻心虫
阿维菌素乳油|AWJSRY|1|杀虫剂|200 毫升|瓶/箱*30|9|16|PD20091009|丰茂生物||螨虫
甲维盐微乳剂|JWYWRJ|1|杀虫剂|100 毫升|瓶/箱*50|6.4|11|PD20101010|丰茂生物||钻心虫
三唑磷乳油|SZLRY|1|杀虫剂|500 毫升|瓶/箱*20|11|18|PD20081011|绿源化工|restricted|水稻
毒死蜱乳油|DSPRY|1|杀虫剂|500 毫升|瓶/箱*20|12|20|PD20081012|绿源化工|restricted|土壤
氟虫腈悬浮剂|FCJXFJ|1|杀虫剂|100 毫升|瓶|15|25|PD20081013|北田农化|banned|
苏云金杆菌可湿性粉剂|SYJGJKSXFJ|1|杀虫剂|100 克|袋/箱*60|3.5|6|PD20091014|丰茂生物||生物农药
嘧菌酯悬浮剂|MJZXFJ|1|杀菌剂|100 毫升|瓶/箱*60|14|24|PD20131015|丰茂生物||纹枯病
苯醚甲环唑水分散粒剂|BMJHZSFSLJ|1|杀菌剂|10 克|袋/盒*30|1.8|3.5|PD20121016|丰茂生物||斑点病
代森锰锌可湿性粉剂|DSMXKSXFJ|1|杀菌剂|500 克|袋/箱*20|13|21|PD20081017|绿源化工||保护性
多菌灵可湿性粉剂|DJLKSXFJ|1|杀菌剂|200 克|袋/箱*50|4|7|PD20081018|绿源化工||广谱
三环唑可湿性粉剂|SHZKSXFJ|1|杀菌剂|20 克|袋/盒*50/箱*10|0.9|2|PD20091019|北田农化||稻瘟病
井冈霉素水剂|JGMSSJ|1|杀菌剂|500 毫升|瓶/箱*20|6|10|PD20081020|北田农化||纹枯病
春雷霉素水剂|CLMSSJ|1|杀菌剂|100 毫升|瓶/箱*50|5|9|PD20091021|北田农化||细菌病
赤霉酸乳油|CMSRY|1|植物生长调节剂|20 毫升|支/盒*20|1.5|3|PD20091022|丰茂生物||
芸苔素内酯水剂|YTSNZSJ|1|植物生长调节剂|10 毫升|袋/盒*50|0.8|2|PD20101023|丰茂生物||
多效唑可湿性粉剂|DXZKSXFJ|1|植物生长调节剂|100 克|袋/箱*50|3|5.5|PD20091024|绿源化工||
四聚乙醛颗粒剂|SJYQKLJ|1|杀螺剂|500 克|袋/箱*20|9|15|PD20101025|北田农化||
伊维菌素注射液|YWJSZSY|2|抗寄生虫药|50 毫升|瓶/盒*10|8|15|兽药字120262001|康牧动保||
恩诺沙星可溶性粉|ENSXKRXF|2|抗菌药|100 克|袋/箱*100|6|11|兽药字120262002|康牧动保||
阿苯达唑片|ABDZP|2|抗寄生虫药|100 克|瓶/盒*10/箱*20|5|9|兽药字120262003|康牧动保||
电解多维|DJDW|2|营养保健|500 克|袋/箱*20|9|16|兽药字120262004|康牧动保||
聚维酮碘溶液|JWTDRY|2|消毒剂|1000 毫升|瓶/箱*12|14|24|兽药字120262005|康牧动保||
杂交水稻种子甲优1号|ZJSDZZJY1H|3|水稻|1 千克|袋/件*30|38|60|浙审稻2020001|禾丰种业||
常规粳稻种子秀禾9号|CGGDZZXH9H|3|水稻|5 千克|袋/件*8|32|48|浙审稻2019004|禾丰种业||
甜玉米种子金穗3号|TYMZZJS3H|3|玉米|200 克|袋/箱*50|18|30|浙审玉2021003|禾丰种业||
糯玉米种子白玉2号|NYMZZBY2H|3|玉米|200 克|袋/箱*50|16|28|浙审玉2018002|禾丰种业||
小白菜种子|XBCZZ|3|蔬菜|50 克|袋/盒*20|2.5|5|GPD白菜20180001|禾丰种业||叶菜
萝卜种子|LBZZ|3|蔬菜|100 克|袋/盒*20|4|8|GPD萝卜20180002|禾丰种业||根菜
番茄种子红宝|FQZZHB|3|蔬菜|1000 粒|袋/盒*10|22|38|GPD番茄20190003|禾丰种业||茄果
辣椒种子长丰|LJZZCF|3|蔬菜|1000 粒|袋/盒*10|20|35|GPD辣椒20190004|禾丰种业||茄果
大豆种子浙豆|DDZZZD|3|豆类|5 千克|袋|45|65|浙审豆2017001|禾丰种业||
油菜种子浙油|YCZZZY|3|油料|100 克|袋/盒*20|6|12|GPD油菜20170005|禾丰种业||
尿素|NS|4|氮肥|40 千克|袋/吨*25|92|110|GB/T2440|沃土肥料||大量元素
复合肥15-15-15|FHF151515|4|复合肥|40 千克|袋/吨*25|128|150|浙农肥2018准字0001|沃土肥料||大量元素
复合肥17-17-17|FHF171717|4|复合肥|40 千克|袋/吨*25|140|165|浙农肥2018准字0002|沃土肥料||大量元素
过磷酸钙|GLSG|4|磷肥|50 千克|袋/吨*20|38|48|GB/T20413|沃土肥料||
氯化钾|LHJ|4|钾肥|50 千克|袋/吨*20|150|178|GB/T37918|沃土肥料||
有机肥|YJF|4|有机肥|40 千克|袋/吨*25|22|32|浙农肥2019准字0003|沃土肥料||
水溶肥平衡型|SRFPHX|4|水溶肥|5 千克|袋/箱*4|42|68|农肥2019准字0004|沃土肥料||冲施
磷酸二氢钾|LSEQJ|4|叶面肥|400 克|袋/箱*25|6|10|农肥2017准字0005|沃土肥料||喷施
硼肥|PF|4|叶面肥|100 克|袋/箱*100|2.4|5|农肥2017准字0006|沃土肥料||喷施
锌肥|XF|4|叶面肥|100 克|袋/箱*100|2.6|5|农肥2017准字0007|沃土肥料|offShelf|喷施
黑色地膜|HSDM|9|农膜|5 千克|卷/件*4|58|80||永盛塑业||
白色地膜|BSDM|9|农膜|5 千克|卷/件*4|52|72||永盛塑业||
大棚膜|DPM|9|农膜|20 千克|卷|260|340||永盛塑业||
育苗盘50孔|YMP50K|9|农具|1 个|个/箱*100|1|2||永盛塑业||
手动喷雾器16升|SDPWQ16S|9|农具|1 台|台|75|120||永盛塑业||
电动喷雾器20升|DDPWQ20S|9|农具|1 台|台|180|260||永盛塑业||
防虫网|FCW|9|农具|1 卷|卷|90|140||永盛塑业||
劳保手套|LBST|9|农具|1 双|双/包*12/箱*20|1.5|3||永盛塑业||
修枝剪|XZJ|9|农具|1 把|把/盒*10|14|25||永盛塑业||
滴灌带|DGD|9|农具|1 卷|卷|120|170||永盛塑业|noBarcode|
`

/**
 * The trim drops the line breaks around the table. Without it the first row would be blank, its
 * `content` undefined, and the split of it would throw; a blank line between rows does the same.
 */
export const readCatalogue = (text: string): CatalogueRow[] =>
  text
    .trim()
    .split('\n')
    .map(row => {
      // Fields count by position alone, so a new column has to go into the table header, every row
      // and this list at the same place. A blank field still needs its bar, or all that follow
      // move up by one.
      const [name, initials, type, category, content, levels, cost, retail, registration, maker, flags, tag] =
        row.split('|')
      // Amount and unit are parted by one space: "500 毫升" gives 500 and 毫升. Without the space the
      // unit would be undefined and the amount NaN.
      const [amount, contentUnit] = content.split(' ')
      return {
        name,
        initials,
        type: Number(type),
        category,
        content: Number(amount),
        contentUnit,
        levels,
        cost: Number(cost),
        retail: Number(retail),
        registration,
        maker,
        flags,
        tag,
      }
    })

/**
 * Row order matters, since `detailTypes` numbers the categories by first appearance, across all
 * classes: 除草剂 is 1001, 杀虫剂 1002, and the first of class 2 is 2006. A new category put in the
 * middle shifts the codes after it, so add it at the end to keep them.
 */
export const catalogue = readCatalogue(rows)

/** The detail types of each top class. Those of class 9 are free texts, their own codes. */
export const detailTypes = catalogue
  .filter((row, index) => catalogue.findIndex(other => other.category === row.category) === index)
  .map((row, index) => ({
    value: row.type === 9 ? row.category : `${row.type}${String(index + 1).padStart(3, '0')}`,
    label: row.category,
    parentId: row.type,
  }))
