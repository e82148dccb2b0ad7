/*
 * Lays out the guild boss page: a fixed banner on top and, below it, a combo list that uses the
 * boss box as its row. The details box with the model, the reward strip and the buttons is
 * declared once and not in each row. The daily reward limit and the one-minute revival are fixed
 * banner text, so a change to either rule has to be made here too.
 */
import { ColoredButton, SecondaryButton } from '#content/kit/buttons';
import { ComboList } from '#content/kit/ComboList';
import { frame } from '#content/kit/frames';
import { ModelView } from '#content/kit/ModelView';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { heavy, middle, outlined, size, text } from '#content/kit/type';
import { Rewards } from './parts';

/**
 * Shared by the row and the details box, so that the open details line up with their boss.
 */
const width = 660;

/**
 * The frame is 140 high in a box of 146, which leaves 6 units clear under each row. The icon sits
 * 10 units inside its quality frame on each side: 26 - 16 = 10, and 112 - 2 * 10 = 92. The dot and
 * the boss_kill strip come after the portrait because they have to be drawn over it.
 */
const boss = (
  <box width={width} height={146}>
    <image {...frame('row')} width={width} height={140} />
    <image skin="uiRes/headicon/ty_quality_red.png" x={16} y={14} width={112} height={112} />
    <image name="icon" x={26} y={24} width={92} height={92} />
    <image name="redDot" skin="uiRes/common1/dot.png" x={108} y={6} />
    <box name="boss_kill" x={20} y={84} width={104} height={36}>
      <image {...frame('mask')} {...everywhere} />
      <label text="已击杀" {...everywhere} {...middle} fontSize={size.normal} color={text.red} {...heavy} />
    </box>
    <label name="boss_name" x={148} y={18} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label name="battle_num" x={148} y={62} fontSize={22} color={text.amber} />
    <label name="revival_time" x={148} y={96} fontSize={size.small} color={text.dim} />
    <SecondaryButton name="dps_rank" label="伤害排行" x={490} y={42} width={150} height={56} />
  </box>
);

/** The guild bosses. The selected one expands to show its model, reward and entry button. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={680} height={96} alpha={0.7} />
      <label text="守住城墙缺口" x={24} y={14} fontSize={size.large} bold color={text.amber} {...outlined} />
      <label
        text="各兵团比拼伤害，每个首领每日奖励一次，倒下1分钟后复活"
        x={24}
        y={58}
        fontSize={size.small}
        color={text.normal}
      />
      <button
        var="btn_vip"
        skin="uiRes/main-view/icon_sys_guibin.png"
        stateNum={1}
        x={588}
        y={8}
        width={80}
        height={80}
      />
      <ComboList name="list" row={boss} top={108} cellGrowth={1.65} />
      <box var="detailsBox" width={width} height={460}>
        <image {...frame('tip')} {...everywhere} bottom={10} />
        <image skin="uiRes/guild/boss_stage.png" x={8} y={8} />
        <ModelView
          name="model"
          turns
          x={8}
          y={8}
          width={644}
          height={330}
          camera={{ place: [0.1, 1, 7.5], field: 35 }}
        />
        <label text="参与奖励" x={26} y={310} fontSize={size.small} color={text.amber} {...heavy} />
        <Rewards name="reward_list" x={22} y={344} width={296} />
        <SecondaryButton var="all_reward" label="奖励总览" x={326} y={358} width={140} height={62} />
        <ColoredButton
          var="btn_go"
          skin="uiRes/common2/ty_btn _bule_plane1.png"
          label="前 往"
          x={476}
          y={352}
          width={166}
          height={74}
        />
      </box>
    </TabPage>
  </view>
);
