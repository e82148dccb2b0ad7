/*
 * Holds two pop-ups in one view, one for the effects of a suit and one for composing a part. Both
 * panels fill the screen and neither starts hidden, so the code that opens the view has to choose
 * between them. Their inner pop-ups share the name `scalePopView` and differ by `part`. In the
 * second, the amount is typed or changed with the step buttons, and the two parts show the state
 * before and after.
 */
import { BoosterPartItem } from '#content/kit/BoosterPartItem';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The content width of both pop-ups. The two parts fill it too: 352 + 260 = 612, and the arrow
 * between them has 18 free on each side.
 */
const width = 612;

/**
 * Two rows of 36 fill the height of 72. The name starts at the left and the value ends at the
 * right of the same 196, so long texts would meet.
 */
const Attributes = ({ name, x, y }: { name: string; x: number; y: number }) => (
  <list
    name={name}
    x={x}
    y={y}
    width={196}
    height={72}
    repeatX={1}
    itemRender={
      <box width={196} height={36}>
        <label name="_attrs_name" height={36} valign="middle" fontSize={size.normal} color={text.normal} />
        <label
          name="_attrs"
          width={196}
          height={36}
          align="right"
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.green}
        />
      </box>
    }
  />
);

/**
 * The rows start at 116, 268 and 420, which leaves 8 between them. `map` also passes an index,
 * which is ignored here; a second parameter would receive it.
 */
const suitLevel = (level: number) => (
  <box var={`box_skill_${level}`} y={level * 152 - 36} width={width} height={144}>
    <image {...frame('row')} width={width} height={144} />
    <label text={`Lv.${level}`} x={24} y={16} fontSize={size.large} bold color={text.amber} />
    <label name="part_num" x={90} y={19} fontSize={size.normal} color={text.bright} />
    <html name="_desc" x={24} y={62} width={350} height={76} />
    <Attributes name="_list_skill_attrs" x={392} y={54} />
  </box>
);

/**
 * `name` becomes the `var` of the box, while the children keep the same names in both copies and
 * must be looked up inside their own box.
 */
const Part = ({ name, x }: { name: string; x: number }) => (
  <box var={name} x={x} width={260} height={310}>
    <image {...frame('inset')} width={260} height={310} alpha={0.7} />
    <box name="part" x={60} y={20}>
      <BoosterPartItem side={132} />
    </box>
    <html name="title" y={174} width={260} height={32} />
    <Attributes name="attributes" x={32} y={218} />
  </box>
);

/**
 * The width depends on the name: `_max` gets 104 and the others 88. With the field of 126 and five
 * gaps of 6 the row adds up to 612.
 */
const step = (name: string, label: string, x: number) => (
  <SecondaryButton name={name} label={label} x={x} width={name === '_max' ? 104 : 88} height={60} />
);

/**
 * Both notices lie at the same place and overlap `numBatchBox`, which spans 382 to 442, so only
 * one of the three can be shown at a time.
 */
const notice = { y: 400, width, height: 60, ...middle, fontSize: size.large, bold: true } as const;

/** Shows a suit's three levels, or the result of composing a part. */
export default (
  <view {...screen}>
    <box var="panel_skill" {...screen} centerX={0} centerY={0} mouseThrough>
      <PopUp name="scalePopView" part="skill" title="套装效果" height={660}>
        <image var="skillIcon" x={8} y={4} width={96} height={96} />
        <label var="skillName" x={122} y={10} fontSize={size.title} bold color={text.bright} {...outlined} />
        <label var="suitCount" x={122} y={64} fontSize={size.normal} color={text.normal} />
        {[1, 2, 3].map(suitLevel)}
      </PopUp>
    </box>
    <box var="panel_compose" {...screen} centerX={0} centerY={0} mouseThrough>
      <PopUp name="scalePopView" part="compose" title="零件合成" height={640}>
        <Part name="_curPart" x={0} />
        <image var="arrow_upgrade" skin="uiRes/common2/ty_btn_arrow_01.png" x={278} y={70} width={56} height={56} />
        <Part name="_nextPart" x={352} />
        <label
          var="partCount"
          y={326}
          width={width}
          height={40}
          {...middle}
          fontSize={size.normal}
          color={text.normal}
        />
        <box var="numBatchBox" y={382} width={width} height={60}>
          {step('_sub_10', '-10', 0)}
          {step('_sub', '-', 94)}
          <TextField name="_num" x={188} width={126} height={60} align="center" maxChars={3} restrict="0-9" />
          {step('_add', '+', 320)}
          {step('_add_10', '+10', 414)}
          {step('_max', '最大', 508)}
        </box>
        <label var="_label_full" text="零件已达最高星级" {...notice} color={text.amber} />
        <label var="_notEnough" text="零件数量不足" {...notice} color={text.red} />
        <PrimaryButton var="btn_upgrade" label="合成" centerX={0} y={468} width={240}>
          <Dot var="upgradeRedDot" x={216} y={-6} />
        </PrimaryButton>
      </PopUp>
    </box>
  </view>
);
