import { frame } from './frames';

interface StackedBarSettings {
  /** Variable name of the bar; its code calls `init` and `setPer`. */
  name: string;
  width: number;
  height?: number;
  x?: number;
  y?: number;
}

/** An HP bar that shows damage as a pale band, which then shrinks. */
export function StackedBar({ name, width, height = 32, ...place }: StackedBarSettings) {
  const inner = { x: 4, y: 4, width: width - 8, height: height - 8 };
  return (
    <box var={name} runtime="Bus/Common/EProgressBarRuntime" {...place} width={width} height={height}>
      <image {...frame('bar_back')} width={width} height={height} />
      <sprite name="hpLen" width={width - 8} height={1} />
      <image name="bar2" {...frame('bar_amber')} {...inner} />
      <image name="buf_bar" {...frame('bar_amber')} {...inner} alpha={0.55} />
      <image name="bar" {...frame('bar_red')} {...inner} />
    </box>
  );
}
