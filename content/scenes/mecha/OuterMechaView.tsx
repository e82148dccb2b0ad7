/*
 * Shows either a hero's mecha with its attributes, costs and skills, or the ways to obtain one.
 * Both states lie in boxes of the same size at the same place, `box_null` and `box_normal`, and
 * the second starts hidden, so code that shows one has to hide the other. The background, the
 * lower inset and the name plate stand outside the boxes and serve both. The finished content goes
 * through `stretch`, so its coordinates are those of the base height of 820.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ModelView } from '#content/kit/ModelView';
import { stretch } from '#content/kit/stretch';
import { middle, outlined, size, text } from '#content/kit/type';
import { cost, NamePlate, pageWidth } from '../Ride/parts';

/**
 * Height of the picture at the top, and the y at which the lower part begins, 12 further down. The
 * lower inset ends at 452 + 368 = 820, the height of the view; rows below count from `below` and
 * move with it.
 */
const [stage, below] = [440, 452];

/**
 * Three rows fill the height of the list: 3 * 44 = 132.
 */
const attribute = (
  <box width={400} height={44}>
    <label name="name" width={180} height={44} valign="middle" overflow="shrink" fontSize={22} color={text.bright} />
    <html name="random" x={192} width={210} height={44} />
  </box>
);

/**
 * The list is 100 high and the cell 70, so a second skill is only partly visible until the player
 * scrolls.
 */
const skill = (
  <box width={640} height={70}>
    <html name="html" width={630} height={70} />
  </box>
);

/**
 * One name yields two variables: `way('gather', ...)` makes the clickable box `box_gather` and the
 * text `gather` in it. With `below` at 452 the two ways stand at y = 562 and y = 658.
 */
const way = (name: string, y: number) => (
  <box var={`box_${name}`} x={190} y={y} width={300} height={64} sink={5 / 6} mouseEnabled>
    <image {...frame('row')} width={300} height={64} />
    <html var={name} width={300} height={64} />
  </box>
);

/**
 * The label `maxLv` starts hidden and lies across the cost list, at y = 552 within the list's 512
 * to 646, so it can only take the place of the costs. The name plate comes last and is drawn over
 * the mecha.
 */
const content = (
  <>
    <image var="img_bg" skin="uiRes/mecha/img_mecha_bg.png" sizeGrid="130,0,236,0,0" width={pageWidth} height={stage} />
    <image {...frame('inset')} y={below} width={pageWidth} height={368} alpha={0.7} />

    <box var="box_null" width={pageWidth} height={820} mouseThrough>
      <image var="add" skin="uiRes/common2/ty_icon_add.png" x={276} y={170} width={128} height={128} mouseEnabled />
      <Dot var="red" x={386} y={164} />
      <image {...frame('plate')} y={350} width={pageWidth} height={50} />
      <label var="desc" y={350} width={pageWidth} height={50} {...middle} fontSize={22} {...outlined} />
      <Heading text="通过以下方式可获得机甲：" x={20} y={below + 16} width={640} />
      {way('gather', below + 110)}
      {way('shop', below + 206)}
    </box>

    <box var="box_normal" width={pageWidth} height={820} mouseThrough visible={false}>
      <ModelView
        name="model"
        x={105}
        y={-20}
        sink={0.5}
        width={470}
        height={470}
        camera={{ place: [0, 1.72, 3.2], turn: [-6, 0, 0], field: 30 }}
        turns
      />
      <image {...frame('plate')} y={396} width={300} height={40} centerX={0} />
      <html var="progress" y={367} width={440} height={98} centerX={0} />
      <Heading text="基础属性 ：" x={20} y={below + 10} width={410} />
      <list var="list_desc" x={24} y={below + 58} width={410} height={132} repeatX={1} itemRender={attribute} />
      <Heading text="消耗材料 ：" x={450} y={below + 10} width={210} />
      <list var="list_cost" x={496} y={below + 60} width={116} height={134} repeatY={1} itemRender={cost} />
      <label
        var="maxLv"
        text="已达到最高阶"
        x={450}
        y={below + 100}
        width={210}
        height={40}
        {...middle}
        fontSize={size.normal}
        color={text.amber}
        visible={false}
      />
      <label
        var="lab_skill"
        text="特殊技能 ："
        x={46}
        y={below + 206}
        height={40}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <image skin="uiRes/common1/mark.png" x={20} y={below + 214} />
      <image skin="uiRes/common1/line.png" x={20} y={below + 244} width={640} />
      <list var="list_skill" x={24} y={below + 256} width={640} height={100} repeatX={1} itemRender={skill} />
    </box>
    <NamePlate name="lab_name" y={8} />
  </>
);

/** A hero's mecha, or how to get one. */
export default (
  <view width={pageWidth} height={820} top={0} bottom={0} layoutHeight={820} mouseThrough>
    {stretch(content, [150, 150, below + 200])}
  </view>
);
