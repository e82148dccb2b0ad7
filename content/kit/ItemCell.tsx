import { outlined, size as scale } from './type';

interface ItemCellSettings {
  x?: number;
  y?: number;
  size?: number;
}

/** An item in a list. Its data fills `frame` and `icon` with pictures and `num` with the count. */
export function ItemCell({ size = 110, ...place }: ItemCellSettings) {
  const inner = Math.round(size * 0.82);
  return (
    <box width={size} height={size} {...place}>
      <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={size} height={size} />
      <image name="icon" width={inner} height={inner} centerX={0} centerY={0} />
      <label name="num" right={10} bottom={8} fontSize={scale.small} bold {...outlined} />
    </box>
  );
}
