/*
 * Lists the points needed for each season reward, with a button to claim it. A fixed header shows
 * the player's tier, points and rank above the column titles. The list below is anchored at top
 * and bottom, so it takes up the height that remains and scrolls.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { TierBadge } from '#content/kit/TierBadge';
import { middle, size, text } from '#content/kit/type';
import { Fact, FIRST_TIER, Rewards, width } from './parts';

/**
 * Titles sit between the header's end at 160 and the list's background at 208.
 */
const column = { y: 166, height: 40, ...middle, fontSize: size.small, color: text.dim } as const;

/**
 * The list starts at x 10, so rank_score at 10 lands at 20, right under its title of the same
 * width. The 110-high background in a 112-high row leaves a gap of 2 between rows.
 */
const row = (
  <box width={660} height={112}>
    <image name="img_bg" skin="uiRes/common2/ty_lab_carve.png" sizeGrid="20,24,20,24,0" width={660} height={110} />
    <label
      name="rank_score"
      x={10}
      width={150}
      height={110}
      {...middle}
      fontSize={size.large}
      bold
      color={text.amber}
    />
    <Rewards y={14} />
    <PrimaryButton name="btn_get" label="领取" x={508} y={22} width={140} height={66} labelSize={24} />
  </box>
);

/** The rewards for the season's points. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={160} alpha={0.8} />
      <TierBadge var="rank_icon" skin={FIRST_TIER} x={92} y={78} size={150} />
      <Fact caption="赛季时间：" name="txt_rateDate" x={184} y={28} color={text.amber} />
      <Fact caption="我的积分：" name="txt_point" x={184} y={86} />
      <Fact caption="本服排名：" name="txt_rank" x={430} y={86} />
      <label text="所需积分" x={20} width={150} {...column} />
      <label text="奖励" x={187} width={332} {...column} />
      <image {...frame('inset')} top={208} bottom={0} width={width} alpha={0.7} />
      <list var="rank_list" x={10} top={216} bottom={8} width={660} repeatX={1} vScrollBarSkin="" itemRender={row} />
    </TabPage>
  </view>
);
