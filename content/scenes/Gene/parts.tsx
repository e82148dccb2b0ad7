/*
 * Supplies the rows, placeholders and buttons that the gene screens share. geneRow is a function
 * because its description width follows the row: at 596 it gets 434 and ends at 576, 20 before the
 * edge. tickCell is a finished element of fixed size; its tick lies exactly over tickBg, so
 * toggling tick alone changes the state. Nothing starts hidden and has to be shown by code.
 * HeroStrip reaches 35 beyond both sides of a 680 wide page, for a total of 750.
 */
import { tabCaption } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { GeneCell } from '#content/kit/GeneCell';
import { outlined, size, text } from '#content/kit/type';

/** A gene with its name, class and description. */
export const geneRow = (width: number) => (
  <box width={width} height={136}>
    <image {...frame('row')} width={width} height={130} />
    <GeneCell name="gene" x={20} y={10} />
    <label name="name" x={142} y={16} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label name="job" x={142} y={56} fontSize={size.small} color={text.amber} />
    <label name="need" right={20} y={56} fontSize={size.small} />
    <label name="dec" x={142} y={88} width={width - 162} overflow="shrink" fontSize={size.small} color={text.normal} />
    <Dot x={width - 32} y={-2} />
  </box>
);

/** A selectable gene. Two fit side by side in a window. */
export const tickCell = (
  <box width={298} height={126}>
    <image {...frame('row')} width={298} height={120} />
    <GeneCell name="gene" x={16} y={9} width={84} />
    <label
      name="name"
      x={120}
      y={18}
      width={168}
      overflow="shrink"
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
    <label name="lv" x={120} y={52} fontSize={size.small} color={text.amber} />
    <label name="rank" x={120} y={82} fontSize={size.small} color={text.normal} />
    <image name="tickBg" skin="uiRes/common1/check.png" x={252} y={72} width={38} height={38} />
    <image name="tick" skin="uiRes/common1/check_on.png" x={252} y={72} width={38} height={38} />
  </box>
);

/** Container for the hero strip. */
export const HeroStrip = () => <box var="hero_box" x={-35} y={-14} width={750} height={112} mouseThrough />;

/** Opens the rules. */
export const Rules = ({
  name,
  ...place
}: {
  /**
   * Becomes the var of the clickable box; the caption itself is fixed.
   */
  name: string;
  x?: number;
  y?: number;
  /**
   * Distance from the parent's right edge, given in place of x, as the gene pages do.
   */
  right?: number;
  bottom?: number;
}) => (
  <box var={name} width={150} height={48} mouseEnabled {...place}>
    <image skin="uiRes/common1/btn_help.png" width={40} height={40} y={4} />
    <label text="规则说明" x={48} height={48} valign="middle" fontSize={size.small} color={text.amber} underline />
  </box>
);

/** Placeholder for an empty list in a window. */
export const Nothing = ({ name, text: words, y }: { name: string; text: string; y: number }) => (
  <box var={name} centerX={0} y={y} width={400} height={190} visible={false}>
    <image skin="uiRes/gene/stage_1.png" centerX={0} alpha={0.35} width={130} height={130} />
    <label text={words} y={148} width={400} align="center" fontSize={size.normal} color={text.dim} />
  </box>
);

/**
 * Settings of one tab. Whatever is not name or label is spread onto the button last, so it would
 * override the values set before it.
 */
interface TabSettings {
  name: string;
  /**
   * The visible caption, unlike name, which becomes the button's var.
   */
  label: string;
  x: number;
  /**
   * Required, because the dot is placed from it: a tab of 296 has its dot at x 264.
   */
  width: number;
}

/** A tab button. Code changes the skin of the selected one. */
export const TabButton = ({ name, label, ...place }: TabSettings) => (
  <button
    var={name}
    skin="uiRes/guild1/ty_btn_02_bg.png"
    sizeGrid="0,30,0,30,0"
    stateNum={1}
    height={64}
    label={label}
    {...tabCaption}
    {...place}
  >
    <Dot x={place.width - 32} y={-6} />
  </button>
);
