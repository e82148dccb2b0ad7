import { frame } from './frames';

interface BarSettings {
  /** Variable name of the fill. Code sets its `fill` (0 to 1) or its width. */
  name: string;
  color?: 'amber' | 'green' | 'red' | 'blue';
  x?: number;
  y?: number;
  width: number;
  height?: number;
  fill?: number;
}

export function Bar({ name, color = 'amber', width, height = 24, fill, ...place }: BarSettings) {
  const edge = Math.round(height / 6);
  const inner = { x: edge, y: edge, width: width - 2 * edge, height: height - 2 * edge };
  return (
    <box width={width} height={height} {...place}>
      <image {...frame('bar_back')} width={width} height={height} />
      <image var={name} {...frame(`bar_${color}`)} {...inner} fill={fill} />
    </box>
  );
}
