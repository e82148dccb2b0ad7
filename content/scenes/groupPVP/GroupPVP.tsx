/*
 * Builds the team match page: season facts at the top, tier and rank with both line-ups in a
 * stretching middle part, and the attempt count and match buttons along the bottom. The middle box
 * is held between top 117 and bottom 181, which keeps it clear of the 104-high header and of the
 * bottom controls, whose highest edge is 108 + 48 = 156. Both line-ups come from one template that
 * differs in its background image.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Photo } from '#content/kit/Photo';
import { screen } from '#content/kit/place';
import { stretch } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { TierBadge } from '#content/kit/TierBadge';
import { heavy, middle, size, text } from '#content/kit/type';
import { Fact, FIRST_TIER, level, PointsBar, width } from './parts';

/**
 * Template for one fighter, with the side's background as its parameter. Children use names
 * because the list repeats them. The portrait of 74 sits 7 inside its frame of 88. The txt_lv
 * label spreads the shared level style first and then replaces its alignment and size, so that
 * order matters.
 */
const member = (ground: string) => (
  <box width={300} height={136}>
    <image {...frame('row')} width={300} height={136} />
    <image skin={ground} x={6} y={6} width={288} height={124} alpha={0.55} />
    <label name="txt_name" x={8} y={6} width={284} height={34} {...middle} overflow="shrink" fontSize={22} {...heavy} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={20} y={40} width={88} height={88} />
    <image name="skin" x={27} y={47} width={74} height={74} />
    <image name="img_leader" skin="uiRes/groupPVP/img_leader.png" x={244} y={62} />
    <box name="level" x={120} y={48} width={110} height={32}>
      <label text="等级" height={32} valign="middle" fontSize={size.small} color={text.normal} />
      <label name="txt_lv" x={48} height={32} {...level} align="left" fontSize={size.normal} />
    </box>
    <html name="txt_point" x={120} y={86} width={170} height={36} />
  </box>
);

/**
 * Three members fit exactly: 3 * 136 + 2 * 18 = 444. A change to the card's height or the spacing
 * needs a new list height. The x values 8 and 372 leave a margin of 8 on both sides of the
 * 680-wide page.
 */
const lineUp = (name: string, x: number, ground: string) => (
  <list var={name} x={x} y={28} width={300} height={444} repeatX={1} spaceY={18} itemRender={member(ground)} />
);

/**
 * Shared by the two match buttons and the matching timer, which therefore lie in the same strip.
 * The timer sets its width after the spread, replacing 290 with the full page width. The order of
 * those attributes must stay, or the timer shrinks to a button's width. Code decides which of them
 * is visible.
 */
const action = { bottom: 4, width: 290, height: 84 };

/** The season, the player's tier, the line-ups and the match buttons. */
export default (
  <scene {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={104} alpha={0.8} />
      <Fact caption="赛季时间：" name="txt_rateDate" x={24} y={8} color={text.amber} />
      <label var="txt_time" x={24} y={54} height={40} valign="middle" fontSize={size.small} color={text.normal} />
      <label
        var="txt_help"
        text="玩法说明"
        x={548}
        y={4}
        width={124}
        height={56}
        {...middle}
        fontSize={size.normal}
        underline
        color={text.green}
        mouseEnabled
      />

      <box width={width} top={117} bottom={181} layoutHeight={740} mouseThrough>
        {stretch(
          <>
            <TierBadge var="loading_icon" skin={FIRST_TIER} x={92} y={108} size={200} />
            <label
              text="当前段位："
              x={192}
              y={36}
              height={44}
              valign="middle"
              fontSize={size.normal}
              color={text.dim}
            />
            <html var="loading_tip" x={314} y={42} width={440} height={98} />
            <PointsBar x={186} y={92} />
            <Fact caption="本服排名：" name="txt_rank" x={192} y={140} />
            <Fact caption="跨服排名：" name="txt_rankCross" x={440} y={140} />

            <box y={226} width={width} height={500}>
              <Photo skin="uiRes/imgs/battle/img_group_bg.png" height={500} crop={1} />
              <image var="img_shade" {...frame('inset')} width={width} height={500} alpha={0.8} visible={false} />
              {lineUp('list_self', 8, 'uiRes/arena/vs_own.png')}
              {lineUp('list_enemy', 372, 'uiRes/arena/vs_rival.png')}
              <image skin="uiRes/arena/img_vs.png" x={288} y={212} width={104} height={76} />
            </box>
          </>,
          [222, 300, 300, 300],
        )}
      </box>

      <box width={420} height={48} centerX={0} bottom={108}>
        <Fact caption="挑战次数：" name="txt_count" x={98} y={2} />
        <button var="btn_add" skin="uiRes/common1/btn_plus.png" x={286} y={3} width={42} height={42} />
      </box>
      <SecondaryButton var="btn_challengeGroup" label="组队挑战" x={30} {...action} />
      <PrimaryButton var="btn_challenge" label="单人挑战" x={360} {...action} />
      <label
        var="txt_matchTime"
        {...action}
        width={width}
        {...middle}
        fontSize={size.title}
        {...heavy}
        color={text.amber}
      />
    </TabPage>
  </scene>
);
