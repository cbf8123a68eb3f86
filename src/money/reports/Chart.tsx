/*
 * Draws an ECharts chart in a card and keeps it fitted to the size of its box.
 */
import { BarChart, PieChart } from 'echarts/charts'
import { GridComponent, TitleComponent, TooltipComponent } from 'echarts/components'
import { type EChartsCoreOption, init, use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'
import { useEffect, useRef } from 'react'

// The core build draws only what is registered, so a new chart type or component has to be added
// here.
use([BarChart, PieChart, GridComponent, TitleComponent, TooltipComponent, SVGRenderer])

/** They come after the theme's accent. */
const colours = ['#e0a030', '#5b8fd6', '#d9714e', '#8d79c2', '#87908a']

/** A chart in a card, drawn anew for each `option`. */
export function Chart({ option, height }: { option: EChartsCoreOption; height: number }) {
  const box = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const element = box.current!
    const chart = init(element)
    const accent = getComputedStyle(element).getPropertyValue('--accent').trim()
    // The option comes last, so it can override the colours and the animation.
    chart.setOption({ color: [accent, ...colours], animation: false, ...option })
    const sizes = new ResizeObserver(() => chart.resize())
    sizes.observe(element)
    return () => {
      sizes.disconnect()
      chart.dispose()
    }
  }, [option])
  // The effect compares option by identity: a caller that builds a new object at each render has
  // the chart disposed and redrawn each time.
  return (
    <div className="card">
      <div ref={box} style={{ height }} />
    </div>
  )
}
