/*
 * Supplies the building blocks that the group match screens share, so that their facts, rewards,
 * rankings and results look alike. Board is a complete page: the three ranking screens give it
 * just a date caption and a rule. Fact, PointsBar, Board and ResultPlate create vars, so a name
 * may occur once per screen, while Rewards uses a plain name because list rows repeat it.
 */
import { Bar, onBar } from '#content/kit/Bar';
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { TierBadge } from '#content/kit/TierBadge';
import { TierBoard } from '#content/kit/TierBoard';
import { middle, size, text } from '#content/kit/type';

/**
 * Content width of the tab pages here; positions in those pages are worked out for it.
 */
export const width = 680;
/**
 * Initial picture for the tier badges, shown until code sets the player's own tier.
 */
export const FIRST_TIER = 'uiRes/groupPVP/icon_tier_1.png';

/**
 * Position and wording of one fact; the value's text itself comes from code.
 */
interface FactSettings {
  /**
   * Use full-width characters, because the value's position is computed from their number.
   */
  caption: string;
  /** Variable name of the value. */
  name: string;
  /**
   * Left edge of the caption, not of the value.
   */
  x: number;
  y: number;
  /**
   * Colours the value; the caption stays dim.
   */
  color?: string;
}

/** A caption followed by its value. */
export function Fact({ caption, name, x, y, color = text.bright }: FactSettings) {
  // Caption and value share this line so that they stay level. The value starts one font size
  // further right for each caption character, plus 2: a caption of five characters at x 24 puts it
  // at 24 + 5 * size.normal + 2. Half-width letters would leave too wide a gap.
  const line = { y, height: 44, valign: 'middle', fontSize: size.normal } as const;
  return (
    <>
      <label text={caption} x={x} {...line} color={text.dim} />
      <label var={name} x={x + caption.length * size.normal + 2} {...line} bold color={color} />
    </>
  );
}

/** The points within the player's tier. It is 492 points wide. */
export const PointsBar = (place: { x: number; y: number }) => (
  <Bar name="loading_img" {...place} width={492} height={36}>
    <label var="loading_progress" width={492} height={36} {...onBar} />
  </Bar>
);

/**
 * At y 14 the 82-high cells sit centred in the rows' 110-high backgrounds.
 */
export const Rewards = ({ y }: { y: number }) => (
  <list name="list_item" y={y} width={260} height={82} repeatY={1} spaceX={8} itemRender={<ItemCell size={82} />} />
);

/**
 * Base style for small numbers on badges. Spread it first and put any different size or alignment
 * after it.
 */
export const level = { ...middle, fontSize: size.small, bold: true, color: text.bright } as const;

/** A season's ranking, with the player's own rank below it. */
export const Board = ({ dates, rule }: { dates: string; rule: string }) => (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={88} alpha={0.8} />
      <Fact caption={dates} name="txt_rateDate" x={22} y={6} color={text.amber} />
      <label text={rule} x={22} y={48} height={32} valign="middle" fontSize={size.small} color={text.normal} />
      <TierBoard />
      <image {...frame('row')} bottom={0} width={width} height={112} />
      <box bottom={0} width={width} height={112} mouseThrough>
        <Fact caption="排名：" name="txt_rank" x={22} y={34} />
        <Fact caption="段位：" name="txt_rankLv" x={170} y={34} />
        <TierBadge var="rank_rankingIdImg" skin={FIRST_TIER} x={284} y={55} size={100} />
        <Fact caption="积分：" name="txt_score" x={350} y={34} color={text.amber} />
        <SecondaryButton var="btn_get" label="赛季奖励" x={516} y={22} width={150} height={68} labelSize={24} />
      </box>
    </TabPage>
  </view>
);

/** A result's background and banner, for a box that is 750 points wide. */
export const ResultPlate = ({ name, outcome, height }: { name: string; outcome: string; height: number }) => (
  <image
    var={name}
    skin={`uiRes/battleWin/ty_flat_${outcome}.png`}
    sizeGrid="110,60,60,60,0"
    x={45}
    y={180}
    width={660}
    height={height}
  >
    <image skin={`uiRes/battleWin/img_${outcome}_01.png`} x={30} y={-140} />
  </image>
);
