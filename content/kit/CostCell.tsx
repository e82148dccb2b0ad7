import { middle, outlined, size } from './type';

/** A cost. Its data fills `frame`, `icon` and `num`, which shows the owned and the required amount. */
export const CostCell = () => (
  <box width={124} height={138}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={12} width={100} height={100} />
    <image name="icon" x={20} y={8} width={84} height={84} />
    <label
      name="num"
      y={102}
      width={124}
      height={34}
      {...middle}
      overflow="shrink"
      fontSize={size.normal}
      {...outlined}
    />
  </box>
);
