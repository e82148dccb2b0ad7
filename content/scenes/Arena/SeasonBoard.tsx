/*
 * Builds the page that both season views share: a strip with dates and a rule, the tier board, and
 * a bottom row with the player's own standing. The dates caption also steers the layout, since
 * rateDate starts at 24 points per character plus 22: five characters give x 142, six give 166. In
 * the bottom row, img_myRank and lab_myRank share one place, and lab_myRanking, from 272 to 360,
 * is centred on the badge's x of 316. member_operat is a hidden layer placed after the page, so it
 * draws above it when shown.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { TierBadge } from '#content/kit/TierBadge';
import { TierBoard } from '#content/kit/TierBoard';
import { middle, size, text } from '#content/kit/type';

/**
 * Used for the strip and the bottom row, but the row's contents have fixed positions:
 * btn_getReward ends at 516 + 150 = 666, so a narrower page would cut into it.
 */
const width = 680;

/** A season's ranking, with the player's own rank below it. */
export const SeasonBoard = ({ dates }: { dates: string }) => (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={88} alpha={0.8} />
      <label text={dates} x={22} y={8} height={40} valign="middle" fontSize={size.normal} color={text.dim} />
      <label
        var="rateDate"
        x={dates.length * 24 + 22}
        y={8}
        height={40}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <label var="lab_rule" x={22} y={48} height={32} valign="middle" fontSize={size.small} color={text.normal} />
      <TierBoard />
      <image {...frame('row')} bottom={0} width={width} height={112} />
      <box bottom={0} width={width} height={112} mouseThrough>
        <label text="我的排名：" x={20} height={112} valign="middle" fontSize={size.small} color={text.normal} />
        <image var="img_myRank" x={118} y={16} width={80} height={80} />
        <label
          var="lab_myRank"
          x={118}
          width={84}
          height={112}
          {...middle}
          fontSize={size.normal}
          bold
          color={text.bright}
        />
        <label text="段位：" x={216} height={112} valign="middle" fontSize={size.small} color={text.normal} />
        <TierBadge var="img_myRanking" x={316} y={55} size={100} />
        <label
          var="lab_myRanking"
          x={272}
          width={88}
          height={112}
          {...middle}
          fontSize={size.normal}
          color={text.bright}
        />
        <label text="积分：" x={376} height={112} valign="middle" fontSize={size.small} color={text.normal} />
        <label var="lab_myScore" x={432} height={112} valign="middle" fontSize={size.normal} bold color={text.amber} />
        <SecondaryButton var="btn_getReward" label="赛季奖励" x={516} y={22} width={150} height={68} labelSize={24} />
      </box>
    </TabPage>
    <box var="member_operat" {...everywhere} visible={false} mouseEnabled>
      <box var="vbox_parent" width={173} height={260} mouseEnabled>
        <image {...frame('tip')} {...everywhere} />
        <vbox var="vbox" x={0} y={16} width={173} height={260} space={9} />
      </box>
    </box>
  </view>
);
