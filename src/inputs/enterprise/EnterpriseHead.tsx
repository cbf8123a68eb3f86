import { Tag } from 'antd-mobile'
import { ShopbagOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import './enterprise.css'

/** An enterprise's name with its types, above some figures. All have the same logo. */
export const EnterpriseHead = (props: { name?: string | null; tags: string[]; children: ReactNode }) => (
  <div className="logo-row">
    <span className="enterprise-logo">
      <ShopbagOutline />
    </span>
    <div>
      <b>{props.name}</b>
      <div className="facts-line">
        {props.tags.map((tag, place) => (
          <Tag key={place} color="primary" fill="outline">
            {tag}
          </Tag>
        ))}
      </div>
      <div className="facts-line soft">{props.children}</div>
    </div>
  </div>
)
