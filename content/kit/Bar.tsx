import { frame } from './frames';

interface BarSettings {
  /** Variable name of the filled part: code sets its `fill` from 0 to 1. */
  name: string;
  color?: 'amber' | 'green' | 'red' | 'blue';
  x?: number;
  y?: number;
  width: number;
  fill?: number;
}

export function Bar({ name, color = 'amber', width, fill = 1, ...place }: BarSettings) {
  const margins = { x: 4, y: 4, width: width - 8, height: 16, sizeGrid: '4,8,4,8,0' };
  return (
    <box width={width} height={24} {...place}>
      <image {...frame('bar_back')} width={width} height={24} />
      <image var={name} skin={`uiRes/common1/bar_${color}.png`} fill={fill} {...margins} />
    </box>
  );
}
