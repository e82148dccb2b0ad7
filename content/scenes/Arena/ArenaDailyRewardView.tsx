/*
 * Shows a table of tiers with a claim bar under it. The title and the column headings keep their
 * place at the top and the bar is tied to the bottom, so the list between them takes up any change
 * in the page's height. The row template goes through growing before the list gets it, and works
 * together with the list's cellGrowth. The list keeps 8 pixels inside its inset at the top and
 * bottom, and 10 at the sides.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { growing } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { TierBadge } from '#content/kit/TierBadge';
import { middle, size, text } from '#content/kit/type';

/**
 * The list is 20 narrower and starts at x 10, which centres it in this width.
 */
const width = 680;
/**
 * Shared by the three headings, which add only their text, x and width. They end at y 102, just
 * above the inset at 104.
 */
const column = { y: 62, height: 40, ...middle, fontSize: size.small, color: text.dim } as const;

/**
 * Positions here are 10 less than on the page, because the list starts at x 10. The score at x 270
 * therefore lands at 280, exactly under its heading, which has the same width of 160; move one and
 * the other has to follow. The picture is 4 shorter than the row, which leaves a gap between rows.
 * The cost has no width, so it grows to the right from its icon.
 */
const tier = (
  <box width={660} height={98}>
    <image name="img_bg" {...frame('row')} width={660} height={94} />
    <TierBadge name="rank_icon" x={72} y={48} size={104} />
    <html name="rank_title" x={140} y={32} width={440} height={98} />
    <label
      name="rank_score"
      x={270}
      width={160}
      height={94}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
    />
    <image skin="uiRes/arena/icon_arena_01.png" x={500} y={24} width={46} height={46} />
    <label name="lab_cost" x={556} height={94} valign="middle" fontSize={size.large} bold color={text.amber} />
  </box>
);

/** Daily rewards by tier, and the player's claimable reward. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('plate')} width={360} height={50} centerX={0} />
      <label text="竞技奖励" width={width} height={50} {...middle} fontSize={size.large} bold color={text.amber} />
      <label text="段位" x={60} width={180} {...column} />
      <label text="积分要求" x={280} width={160} {...column} />
      <label text="每日荣誉" x={470} width={180} {...column} />
      <image {...frame('inset')} top={104} bottom={146} width={width} alpha={0.7} />
      <list
        var="rank_list"
        x={10}
        top={112}
        bottom={154}
        width={660}
        repeatX={1}
        cellGrowth={1.5}
        vScrollBarSkin=""
        itemRender={growing(tier)}
      />
      <box bottom={0} width={width} height={84} mouseThrough>
        <label text="昨日奖励：" x={10} y={4} fontSize={size.normal} color={text.normal} />
        <image skin="uiRes/arena/icon_arena_01.png" x={124} width={36} height={36} />
        <label var="lab_yesterday" x={168} y={2} fontSize={size.large} bold color={text.amber} />
        <label text="我的荣誉：" x={10} y={50} fontSize={size.normal} color={text.normal} />
        <image var="box_reputation_coin" skin="uiRes/arena/icon_arena_01.png" x={124} y={46} width={36} height={36} />
        <label var="lab_reputation" x={168} y={48} fontSize={size.large} bold color={text.bright} />
        <SecondaryButton var="btn_goShop" label="前往兑换" x={310} y={6} width={170} height={74} labelSize={24} />
        <PrimaryButton var="btn_getReward" label="领 取" x={496} y={6} width={176} height={74}>
          <Dot var="getRedDot" x={150} y={-6} />
        </PrimaryButton>
      </box>
    </TabPage>
  </view>
);
