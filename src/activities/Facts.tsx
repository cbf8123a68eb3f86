import './activities.css'

/** Labelled texts, two in a line where they fit. */
export const Facts = ({ of }: { of: Record<string, string | null | undefined> }) => (
  <div className="activity-facts soft">
    {Object.entries(of).map(([label, text]) => (
      <span key={label}>
        {label}：{text || '--'}
      </span>
    ))}
  </div>
)
