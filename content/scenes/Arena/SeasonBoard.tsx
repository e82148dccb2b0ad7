import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { TierBadge } from '#content/kit/TierBadge';
import { middle, size, text } from '#content/kit/type';

const width = 680;
const heads = [
  ['排名', 10, 110],
  ['角色名', 140, 250],
  ['段位', 400, 130],
  ['积分', 530, 130],
] as const;

const row = (
  <box width={660} height={98} mouseEnabled>
    <image name="img_bg" skin="uiRes/common2/ty_lab_carve.png" sizeGrid="20,24,20,24,0" width={660} height={94} />
    <image name="rank_idImg" x={18} y={5} width={84} height={84} />
    <label name="rank_id" x={10} width={100} height={94} {...middle} fontSize={size.large} bold color={text.bright} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={124} y={11} width={72} height={72} />
    <image name="rank_headIcon" x={130} y={17} width={60} height={60} />
    <label
      name="rank_headName"
      x={212}
      width={190}
      height={94}
      valign="middle"
      overflow="shrink"
      fontSize={size.normal}
      color={text.bright}
    />
    <TierBadge name="rank_icon" x={464} y={47} size={96} />
    <label name="rank_name" visible={false} />
    <label
      name="lab_score"
      x={530}
      width={120}
      height={94}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.amber}
    />
  </box>
);

/** A season's board with the player's own place below it. */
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
      {heads.map(([title, x, room]) => (
        <label text={title} x={x} y={94} width={room} height={40} {...middle} fontSize={size.small} color={text.dim} />
      ))}
      <image {...frame('inset')} top={136} bottom={124} width={width} alpha={0.7} />
      <list var="rank_list" x={10} top={144} bottom={132} width={660} repeatX={1} vScrollBarSkin="" itemRender={row} />
      <label
        var="nullTip"
        text="暂无玩家上榜"
        y={420}
        width={width}
        height={60}
        {...middle}
        fontSize={size.large}
        color={text.dim}
      />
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
