/*
 * Shows two rank cards with an arrow between them, then the current task, then the conditions for
 * promotion. The two lower sections each have a box for the normal case and a label for when
 * nothing is left to do: `box_hasTask` with `txt_noTask`, and `box_canDo` with `txt_hasDo`. The
 * label lies over its box and the layout hides neither, so the code that fills the view has to
 * choose one of each pair.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { cardSize } from './MilitaryItem';

/**
 * Width of the two lower sections. The headings keep a margin of 20 on both sides: 20 + 640 + 20 =
 * 680.
 */
const width = 680;
/**
 * Named as the runtime of both card boxes, which have a size but no children in this layout.
 */
const card = 'Bus/military/ui/MilitaryTaskItem';

/** A requirement of the next rank, with the player's progress. */
const condition = (label: string, name: string, y: number) => (
  <box x={24} y={y} width={360} height={38}>
    <image skin="uiRes/common1/mark.png" y={8} />
    <label text={label} x={28} width={130} height={38} valign="middle" fontSize={22} color={text.normal} />
    <html var={name} x={160} y={7} width={200} height={30} />
  </box>
);

/**
 * The cards leave equal margins in the 730 wide box: the first covers 32 to 332 and the second 398
 * to 698. The pivoted arrow stands at x = 365, the middle of the gap, and at half the card height.
 * Of the numbers in `stretchAt`, 508 lies between the cards, which end at 500, and the task
 * section at 514, and 734 lies between that section's end at 726 and the conditions at 740. Moving
 * a section means checking these numbers too.
 */
export default (
  <view {...screen}>
    <TabPage stretchAt={[0, 508, 660, 734, 940, 1030]}>
      <box centerX={0} width={730} height={cardSize.height} mouseThrough>
        <box var="item_1" runtime={card} x={32} {...cardSize} />
        <box var="item_2" runtime={card} x={398} {...cardSize} />
        <image var="img_arrow" skin="uiRes/common1/btn_next.png" x={365} y={250} width={60} height={60} {...pivoted} />
      </box>

      <image {...frame('inset')} y={514} {...{ width }} height={212} alpha={0.7} />
      <Heading text="军阶任务" x={20} y={524} width={640} />
      <box var="box_hasTask" y={514} width={width} height={212} mouseThrough>
        <label
          var="txt_task"
          x={170}
          y={14}
          height={36}
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.bright}
        />
        <image var="img_progress" skin="uiRes/common1/btn_help.png" x={616} y={8} width={42} height={42} mouseEnabled />
        <label
          var="desc"
          x={28}
          y={66}
          height={40}
          valign="middle"
          fontSize={size.normal}
          color={text.normal}
          mouseEnabled
        />
        <label var="cur_num" x={400} y={66} height={40} valign="middle" fontSize={size.normal} bold />
        <label text="奖励：" x={28} y={112} height={36} valign="middle" fontSize={22} color={text.amber} />
        <label
          var="txt_reward"
          x={96}
          y={112}
          width={380}
          height={36}
          valign="middle"
          fontSize={22}
          overflow="shrink"
        />
        <box var="box_cond" x={28} y={156} width={440} height={40}>
          <label var="task_cond" height={40} valign="middle" fontSize={22} color={text.dim} />
          <label var="cond_num" x={300} height={40} valign="middle" fontSize={22} bold />
        </box>
        <SecondaryButton var="btn_go" label="前 往" x={490} y={128} width={166} height={64} />
      </box>
      <label
        var="txt_noTask"
        text="军阶任务已全部完成"
        y={580}
        {...{ width }}
        height={100}
        {...middle}
        fontSize={size.normal}
        color={text.dim}
      />

      <image {...frame('inset')} y={740} {...{ width }} height={298} alpha={0.7} />
      <Heading text="晋升条件" x={20} y={750} width={640} />
      <box var="box_canDo" y={740} width={width} height={298} mouseThrough>
        {condition('军阶任务', 'txt_taskPro', 66)}
        {condition('英雄等级', 'txt_doLv', 110)}
        {condition('队伍战力', 'txt_combat', 154)}
        <box var="box_item" x={480} y={64} width={130} height={134} mouseEnabled>
          <image var="img_frame" skin="uiRes/headicon/ty_quality_white.png" x={15} width={100} height={100} />
          <image var="img_icon" x={23} y={8} width={84} height={84} />
          <html var="txt_num" y={104} width={130} height={30} />
        </box>
        <PrimaryButton var="btn_lvUp" label="晋 升" x={215} y={206} width={250} height={78} />
        <Dot var="img_dot" x={448} y={200} />
      </box>
      <label
        var="txt_hasDo"
        text="已达到该军阶"
        y={810}
        {...{ width }}
        height={160}
        {...middle}
        fontSize={size.large}
        bold
        color={text.green}
        {...outlined}
      />
    </TabPage>
  </view>
);
