import { outlined, size } from '#content/kit/type';

/** The price above a buy button. */
export const Price = ({ x, y, width }: { x: number; y: number; width: number }) => (
  <box name="hbox" x={x} y={y} width={width} height={36}>
    <image name="icon" x={width / 2 - 52} width={34} height={34} y={1} />
    <label name="price" x={width / 2 - 12} height={36} valign="middle" fontSize={size.normal} bold {...outlined} />
  </box>
);
