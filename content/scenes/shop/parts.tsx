/*
 * Holds the building blocks that the shop pages share: the banner, labels, prices, the sold-out
 * badge and several list cells. Components that take settings put their defaults first and spread
 * the caller's values after them, so a caller can replace a default such as `CardName`'s height.
 * Code reaches nodes by `name` inside repeated cells and by `var` where a view has just one.
 * `goodsCell` and `itemCell` are functions that return a cell, and both change its node tree
 * depending on their argument.
 */
import type { JSX } from '#content/jsx/jsx-runtime';
import { CellName } from '#content/kit/CellName';
import { Centred } from '#content/kit/Centred';
import { frame } from '#content/kit/frames';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/** A page banner: a large title next to an icon. */
export const Banner = ({
  picture,
  title,
  words,
  var: member,
}: Record<'picture' | 'title' | 'words', string> & { var?: string }) => (
  <box width={680} height={150}>
    <image skin={`uiRes/shop/banner_${picture}.png`} />
    <label text={title} x={32} y={32} fontSize={46} {...golden} />
    <label
      var={member}
      text={words}
      x={34}
      y={96}
      width={420}
      fontSize={size.normal}
      color={text.normal}
      {...outlined}
    />
  </box>
);

/**
 * Takes the properties of the `label` element itself, so the wrappers below accept whatever a
 * label does.
 */
type LabelSettings = JSX.IntrinsicElements['label'];

/**
 * Common to `CardName` and `FlagWords`. Both spread it before the caller's settings, which can
 * therefore override any part of it.
 */
const cardText = { ...middle, bold: true, color: text.bright, ...outlined } as const;

/** The name on a card or tab. A long one gets smaller. */
export const CardName = (settings: LabelSettings) => (
  <label name="name" x={8} height={32} {...cardText} overflow="shrink" fontSize={size.small} {...settings} />
);

/** The words on a flag at a card's edge. */
export const FlagWords = (settings: LabelSettings) => (
  <label x={2} width={82} height={32} {...cardText} fontSize={size.small} {...settings} />
);

/**
 * `width` is taken out because the children are computed from it, and the rest goes to the outer
 * box. It has to exceed 30 or the strike line vanishes: 106 gives a label of 78 and a line of 76.
 */
interface PriceSettings {
  /**
   * For a price inside a repeated cell, where a `var` would be claimed by each copy.
   */
  name?: string;
  var?: string;
  x?: number;
  y?: number;
  width?: number;
}

/** Style of a price on an amber button. */
export const price = {
  fontSize: size.large,
  bold: true,
  color: text.onAmber,
} as const;

/** The previous price, crossed out. */
export const OldPrice = ({ width = 110, ...settings }: PriceSettings) => (
  <box {...settings} width={width} height={28}>
    <image name="icon" width={24} height={24} y={2} alpha={0.7} />
    <label name="num" x={28} height={28} width={width - 28} valign="middle" fontSize={size.small} color={text.normal} />
    <image skin="uiRes/shop/strike.png" x={-2} y={13} width={width - 30} height={3} />
  </box>
);

/**
 * `visible={false}` comes after the spread, so a badge starts hidden whatever the caller passes,
 * and code has to show it. The name stays `soldOut` even when a `var` is given. To centre it, use
 * half of what its width of 150 leaves: (216 - 150) / 2 = 33.
 */
export const SoldOut = ({
  name = 'soldOut',
  var: member,
  ...place
}: {
  name?: string;
  var?: string;
  x?: number;
  y?: number;
  /**
   * Centres the badge in its parent, as an alternative to working out `x`.
   */
  centerX?: number;
}) => (
  <box name={name} var={member} width={150} height={56} {...place} visible={false}>
    <image skin="uiRes/shop/img_sold_out.png" />
    <label text="已售罄" width={150} height={56} {...middle} fontSize={size.large} bold color="#ff8a73" />
  </box>
);

/**
 * Size of a goods cell. Both shops that use it have two columns with a gap of 16, which makes 680.
 */
const cell = { width: 332, height: 190 };
/**
 * Edge of the square quality frame. The icon of 84 is centred in it by hand, (102 - 84) / 2 = 9
 * past the frame's x and y, so it must be moved when this changes.
 */
const side = 102;

/**
 * A cell of the prop and gene shops. Code fills `normal`, and `reset` shows when a sold-out item is restocked. `genes`
 * adds the nodes for a gene.
 */
export const goodsCell = ({ genes = false } = {}) => (
  <box {...cell}>
    <box name="normal" {...cell}>
      <image {...frame('row')} {...cell} />
      <image name="rare" x={16} y={18} width={side} height={side} />
      {genes && <image name="rare1" x={18} y={10} width={98} height={117} visible={false} />}
      <image name="icon" x={25} y={27} width={84} height={84} />
      {genes && <image name="icon1" x={31} y={33} width={72} height={72} visible={false} />}
      <label
        name="title"
        x={132}
        y={20}
        width={188}
        height={34}
        valign="middle"
        overflow="shrink"
        fontSize={size.normal}
        bold
        {...outlined}
      />
      <label
        name="limit"
        x={132}
        y={58}
        width={188}
        height={28}
        valign="middle"
        overflow="shrink"
        fontSize={size.small}
        color={text.dim}
      />
      <OldPrice name="oldprice" x={132} y={92} width={112} />
      <image {...frame('btn_amber')} x={130} y={128} width={190} height={46} />
      <Centred name="curprice" x={130} y={128} width={190} height={44}>
        <image name="icon" width={30} height={30} />
        <label name="num" {...price} />
      </Centred>
    </box>
    <box name="reset" x={14} y={128} width={306} height={46} visible={false}>
      <image {...frame('tip')} width={306} height={46} />
      <label name="time" width={306} height={46} {...middle} fontSize={size.small} bold color={text.amber} />
    </box>
  </box>
);

/**
 * Default size of an item cell, and the limit at which `itemCell` changes its structure.
 */
const itemSize = 84;

/** An item that shows its details when tapped. */
export const itemCell = (width = itemSize) => {
  // From 84 up the cell itself is the item and has no child called `item`.
  if (width >= itemSize) return <box runtime="Bus/Bag/UI/BaseItemUI" width={width} height={width} />;
  // A smaller cell, such as 82 or 62, is a plain box with the item inside. Code that fills such a
  // list has to look up `item` first, as it does for `namedItem`, so moving a width across the
  // limit changes how the cell is filled.
  return (
    <box width={width} height={width}>
      <box name="item" runtime="Bus/Bag/UI/BaseItemUI" width={width} height={width} />
    </box>
  );
};

/** An item with its name below. */
const namedItem = (
  <box width={122} height={142}>
    <box name="item" runtime="Bus/Bag/UI/BaseItemUI" x={9} width={104} height={104} />
    <CellName y={112} width={122} />
  </box>
);

/** A row of named items. */
export const NamedItems = ({ name, y, width = 612 }: { name: string; y: number; width?: number }) => (
  <list
    var={name}
    y={y}
    centerX={0}
    width={width}
    height={142}
    repeatY={1}
    spaceX={6}
    hScrollBarSkin=""
    itemRender={namedItem}
  />
);
