import type { Children } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { middle, outlined, size, text } from './type';

interface BarSettings {
  /** Variable name of the fill, or its node name in a list cell. Code sets its `fill` from 0 to 1. */
  name: string;
  inCell?: boolean;
  color?: 'amber' | 'green' | 'red' | 'blue';
  x?: number;
  y?: number;
  width: number;
  height?: number;
  fill?: number;
  /** What stands on the bar. */
  children?: Children;
}

export function Bar({ name, inCell, color = 'amber', width, height = 24, fill, children, ...place }: BarSettings) {
  const edge = Math.round(height / 6);
  const inner = { x: edge, y: edge, width: width - 2 * edge, height: height - 2 * edge };
  return (
    <box width={width} height={height} {...place}>
      <image {...frame('bar_back')} width={width} height={height} />
      <image {...(inCell ? { name } : { var: name })} {...frame(`bar_${color}`)} {...inner} fill={fill} />
      {children}
    </box>
  );
}

/** Style of numbers on a bar. */
export const onBar = { ...middle, fontSize: size.small, bold: true, color: text.bright, ...outlined } as const;
