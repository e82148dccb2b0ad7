/*
 * Lays out a page with a reward panel at the top, a row of category tabs under it and a list of
 * steps that takes the remaining height. The two cell templates are built first and handed to the
 * lists, which repeat them for their entries. Parts inside cells carry names, since one variable
 * could not stand for every copy. Tree order is drawing order: the chest lies between its two
 * marks, and the box of coming awards is last because, from y 170 to 320, it overlaps the tabs and
 * the first step.
 */
import { Bar, onBar } from '#content/kit/Bar';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/**
 * Four tabs with gaps of 8 fill the page's row exactly: 4 × 164 + 3 × 8 = 680.
 */
const tab = { width: 164, height: 64 };
/**
 * The row's picture is only 178 high, so the other 8 pixels are the gap between steps.
 */
const step = { width: 680, height: 186 };
/**
 * Five rewards with gaps of 10 take 5 × 76 + 4 × 10 = 420, which fits the list's 440 and stays
 * clear of the buttons at x 490.
 */
const small = 76;
/**
 * Measured from the step's corner and shared by the bar and its label, so that the text moves with
 * the bar.
 */
const bar = { x: 15, y: 138, width: 650, height: 30 };
/**
 * The box around this bar starts at the page's corner, so these are page positions too. The bar
 * ends at x 506, short of the chest's mark at 530.
 */
const awardBar = { x: 172, y: 114, width: 334, height: 30 };

/**
 * The lit picture covers the plain one and the label follows both, so the text stays on top in
 * either state.
 */
const type = (
  <box {...tab}>
    <image {...frame('tab')} {...tab} />
    <image name="on" {...frame('tab_on')} {...tab} visible={false} />
    <label
      name="name"
      width={164}
      height={60}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
    <Dot x={138} y={0} />
  </box>
);

/**
 * Both buttons take the same rectangle and neither starts hidden, so a cell needs one of them
 * hidden whenever it is filled.
 */
const stepCell = (
  <box {...step}>
    <image {...frame('row')} width={680} height={178} />
    <label name="des" x={22} y={14} width={440} overflow="shrink" fontSize={size.normal} bold color={text.bright} />
    <list
      name="rewards"
      x={20}
      y={54}
      width={440}
      height={small}
      repeatX={5}
      repeatY={1}
      spaceX={10}
      itemRender={<ItemCell size={small} />}
    />
    <PrimaryButton name="claim" label="领取" x={490} y={50} width={168} height={70} />
    <SecondaryButton name="go" label="前往" x={490} y={50} width={168} height={70} />
    <Bar name="bar" inCell color="green" {...bar} />
    <label name="progress" {...bar} {...onBar} fontSize={size.small} />
  </box>
);

/** Achievements by category, below the reward for achievement points. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={680} height={190} />
      <image skin="uiRes/headicon/icon_achievement_point.png" x={32} y={26} width={104} height={104} />
      <label
        var="txt_points"
        x={14}
        y={134}
        width={140}
        height={44}
        {...middle}
        overflow="shrink"
        {...golden}
        fontSize={34}
      />
      <label text="成就奖励" x={172} y={40} fontSize={size.large} bold color={text.amber} {...outlined} />
      <label text="达成目标积累点数，点数换取奖励" x={172} y={80} fontSize={size.small} color={text.dim} />
      <box var="box_bar" width={680} height={190} mouseThrough>
        <Bar name="bar_award" {...awardBar} />
        <label var="txt_award" {...awardBar} {...onBar} fontSize={size.small} />
      </box>
      <box var="btn_rank" x={172} y={148} width={160} height={34} mouseEnabled visible={false}>
        <label text="查看成就排行" height={34} valign="middle" fontSize={size.small} underline color={text.green} />
      </box>
      <box var="mark_in" x={530} y={34} width={124} height={124} />
      <image var="img_chest" skin="uiRes/battle/icon_box_01.png" x={536} y={40} width={112} height={112} mouseEnabled />
      <box var="mark_on" x={536} y={40} width={112} height={112} />

      <list var="list_types" y={202} width={680} height={66} repeatX={4} repeatY={1} spaceX={8} itemRender={type} />
      <list var="list_steps" top={280} bottom={0} width={680} repeatX={1} vScrollBarSkin="" itemRender={stepCell} />
      <label
        var="txt_none"
        text="这一类的成就已全部达成，了不起！"
        y={560}
        width={680}
        align="center"
        fontSize={size.large}
        color={text.dim}
        visible={false}
      />
      <box var="box_awards" x={230} y={170} width={436} height={150} mouseEnabled visible={false}>
        <image {...frame('tip')} width={436} height={150} />
        <label text="下一份奖励" x={20} y={12} fontSize={size.small} color={text.amber} />
        <list
          var="list_awards"
          x={20}
          y={46}
          width={400}
          height={88}
          repeatX={4}
          repeatY={1}
          spaceX={12}
          itemRender={<ItemCell size={88} />}
        />
        <label
          var="txt_all"
          text="已全部领取"
          y={46}
          width={436}
          height={88}
          {...middle}
          fontSize={size.normal}
          color={text.dim}
          visible={false}
        />
      </box>
    </TabPage>
  </view>
);
