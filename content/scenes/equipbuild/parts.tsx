import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { everywhere } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

interface Place {
  x?: number;
  y?: number;
  centerX?: number;
}

/** A part at one tier: code fills the children. */
export const PartBox = ({ name, ...place }: Place & { name: string }) => (
  <box var={name} width={180} height={186} mouseEnabled {...place}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={30} width={120} height={120} />
    <image name="icon" x={42} y={12} width={96} height={96} />
    <label name="grade" x={30} y={92} width={112} align="right" fontSize={size.small} bold {...outlined} />
    <label name="name" y={132} width={180} {...middle} overflow="shrink" fontSize={size.normal} bold {...outlined} />
  </box>
);

/** Cost items with the owned and the required amount. */
export const CostList = ({ name, ...place }: Place & { name: string }) => (
  <list var={name} {...place} height={100} repeatY={1} spaceX={16} itemRender={<ItemCell size={100} />} />
);

/** Scrolling blocks of attributes. Code fills them. */
export const BonusPanel = ({
  name,
  ...place
}: Place & { name: string; height?: number; top?: number; bottom?: number }) => (
  <box var={name} width={480} {...place}>
    <image {...frame('inset')} {...everywhere} alpha={0.7} />
    <panel name="uiPanel" x={20} top={16} bottom={16} width={460} vScrollBarSkin="">
      <vbox name="vBox" width={460} space={10} />
    </panel>
  </box>
);

/** The parts that make up a suit. */
export const members = (width: number) => (
  <box width={width} height={32}>
    <label name="txt_partname" width={width} height={32} {...middle} overflow="shrink" fontSize={size.small} />
  </box>
);

/** The general suit's requirement for upgrading the elite suit. */
export const Condition = ({ width, ...place }: Place & { width: number }) => (
  <box var="box_condition" {...place} width={width} height={64}>
    <label text="升阶条件 ：" fontSize={size.normal} color={text.amber} />
    <label var="txt_condition" y={34} width={width} fontSize={size.small} overflow="shrink" />
  </box>
);
