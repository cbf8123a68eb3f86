/*
 * Lays out fixed text only: there is no state and no request. It tells the user how a scanned code
 * is judged and what its 32 digits mean.
 */
import { Chapter, Facts } from '../../agronomy/Chapter'
import { Page } from '../../ui/Page'
import { Reading } from '../Reading'

/** How the code on a label is judged. */
export default function LabelRules() {
  // Digits are counted from 1 here, from 0 in `parsePesticideCode`, whose `slice(1, 7)` takes
  // digits 2 to 7. The rows must add up to 32: 1 + 6 + 1 + 3 + 21.
  return (
    <Page title="Nubrel识别规则">
      <Reading>
        <Chapter title="扫码结果">
          <p>1. 标签二维码正确的，提示“该产品单元识别码符合规定”。</p>
          <p>2. 单元识别码不是32位，或含有非数字字符的，提示不足32位。</p>
          <p>3. 从单元识别码中取不到有效登记证号的，提示“该产品农药登记证号有误”。</p>
          <p className="soft">
            扫码结果的最终解释权归Nubrel所有。如有异议，请参阅已公布的农药标签二维码格式及生成要求。
          </p>
        </Chapter>
        <Chapter title="农药标签二维码须知">
          <p>一、二维码内容由追溯网址、单元识别代码等组成，扫描后应当至少显示农药名称和登记证持有人名称。</p>
          <p>二、单元识别代码由32位数字组成：</p>
          <Facts
            facts={[
              ['第1位', '登记类别：1为PD，2为WP，3为LS（临时登记）'],
              ['第2至7位', '登记证号的后六位数字；不足六位的，可在全国农药信息网站或Nubrel应用中查询'],
              ['第8位', '生产类型：1为登记证持有人生产，2为委托加工，3为委托分装'],
              ['第9至11位', '产品规格码，由企业自行编制'],
              ['第12至32位', '随机码'],
            ]}
          />
          <p>三、一个标签二维码对应唯一一个销售包装单位。</p>
          <p>四、自2018年1月1日起，农药生产企业和向中国出口农药的企业生产的农药，其标签上应当标注二维码。</p>
        </Chapter>
      </Reading>
    </Page>
  )
}
