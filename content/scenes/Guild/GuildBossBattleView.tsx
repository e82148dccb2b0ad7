/*
 * Lays out the overlay for a guild boss fight: a damage ranking and fight buttons during the
 * battle, then the result window. The outer view lets the mouse through, so empty areas do not
 * block what lies beneath. The result has three separate parts, battle_win_bg, battle_bg and
 * battle_win, and none contains another, so showing or hiding it concerns all three. Within it,
 * the paid note starts at the same height as the reward list and takes its place.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { everywhere, screen } from '#content/kit/place';
import { ResultPlate } from '#content/kit/ResultPlate';
import { heavy, middle, size, text } from '#content/kit/type';
import { FightButtons } from '../BossCopy/hudParts';
import { Fact, Rewards } from './parts';

/**
 * Text style for the ranking. The const assertion keeps 'middle' and 'shrink' as literal types;
 * without it they would widen to string.
 */
const line = { height: 28, valign: 'middle', overflow: 'shrink', fontSize: size.small, ...heavy } as const;
/**
 * Place of the result content, centred on the 750 wide box: 45 + 660 + 45. The backing plate takes
 * its height from here too, so both grow together.
 */
const plate = { x: 45, y: 180, width: 660, height: 730 };

/**
 * Row template for list_rank. The cells end at 134 + 72 = 206, the full row, and four rows of 28
 * fill the list's height of 112. Long text shrinks to its cell instead of running into the next
 * one.
 */
const guild = (
  <box width={206} height={28}>
    <label name="rank" width={20} {...line} color={text.amber} />
    <label name="name" x={22} width={110} {...line} color={text.bright} />
    <label name="hurt" x={134} width={72} align="right" {...line} color={text.normal} />
  </box>
);

/** The guild boss overlay: damage by guild, and the result at the end. */
export default (
  <view {...screen} mouseThrough>
    <box x={8} top={336} width={230} height={190}>
      <image {...frame('tip')} {...everywhere} alpha={0.8} />
      <label text="兵团伤害排行" x={12} y={6} {...line} fontSize={size.small} color={text.amber} />
      <list var="list_rank" x={12} y={36} width={206} height={112} repeatX={1} vScrollBarSkin="" itemRender={guild} />
      <image {...frame('line')} x={12} y={151} width={206} />
      <label text="我的兵团" x={12} y={156} {...line} color={text.green} />
      <label var="txt_myhurt" x={116} y={156} width={102} align="right" {...line} color={text.green} />
    </box>
    <FightButtons name="right_light" />
    <button var="btn_exit" skin="uiRes/common1/btn_back.png" stateNum={1} x={20} bottom={150} width={84} height={84} />
    <Mask var="battle_win_bg" beyond />
    <box width={750} height={1000} centerX={0} centerY={0} mouseThrough>
      <ResultPlate var="battle_bg" height={plate.height} />
      <box var="battle_win" {...plate} mouseEnabled>
        <box x={30} y={120} width={600} height={480} mouseThrough>
          <Fact label="伤害排名" name="guild_dps_rank" x={40} y={0} width={250} />
          <Fact label="参与人数" name="guild_num" x={340} y={0} width={250} />
          <Fact label="兵团资金" name="funds" x={40} y={44} width={250} />
          <Fact label="个人贡献" name="dedication" x={340} y={44} width={250} />
          <Heading text="获得奖励" y={100} width={600} />
          <Rewards name="list" centerX={0} y={160} width={592} />
          <label
            var="paid"
            text="今日已获得过这个首领的奖励"
            y={160}
            width={600}
            height={92}
            {...middle}
            fontSize={size.normal}
            color={text.dim}
          />
          <Heading text="最后一击" y={274} width={600} />
          <Rewards name="killer_list" x={4} y={334} width={92} />
          <label
            var="last_attck"
            x={116}
            y={334}
            width={480}
            height={92}
            valign="middle"
            wordWrap
            leading={8}
            fontSize={22}
            color={text.bright}
          />
        </box>
        <PrimaryButton var="confirm" y={600} width={270} height={80} centerX={0} />
      </box>
    </box>
  </view>
);
