/**
 * Shows a state text with the class listed for it, if any.
 */
const looks: Record<string, string> = {
  已发送: 'good',
  发送成功: 'good',
  审核中: 'pending',
  发送中: 'pending',
  发送失败: 'alarm',
}

export const SendState = ({ text }: { text?: string | null }) => <span className={looks[text ?? '']}>{text}</span>
