import './sms.css'

const looks: Record<string, string> = {
  已发送: 'sent',
  发送成功: 'sent',
  审核中: 'pending',
  发送中: 'pending',
  发送失败: 'failed',
}

export const SendState = ({ text }: { text?: string | null }) => (
  <span className={`sms-state ${looks[text ?? ''] ?? ''}`}>{text}</span>
)
