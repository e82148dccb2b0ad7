/*
 * Previews the next step of a drone below the shared Showcase: current attributes, an arrow and
 * the next values, then five materials and a row of actions. list_attr and list_nextAttr are
 * separate lists, so both must be filled in the same order for a row to compare one attribute with
 * itself. The bottom row holds alternatives: txt_max spans the full width at the height of the
 * buttons, and btn_auto runs to 416 while list_cost starts at 330. The stretch points 737 and 928
 * fall in the narrow gaps around the materials box, which covers 740 to 926.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { heavy, middle, size, text } from '#content/kit/type';
import { attributeCell, Footnote, materialCell, Showcase, width } from './parts';

/**
 * Holds the value alone, because the name already stands in the list on the left. Its height of 32
 * must stay equal to that of attributeCell: both lists start at y 52, and equal heights keep each
 * next value level with the current one.
 */
const nextCell = (
  <box width={140} height={32}>
    <label name="value" width={140} height={32} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

/** The selected drone's next step and its material cost. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[222, 222, 222, 737, 928]}>
      <Showcase />
      <label
        var="txt_nextTip"
        y={534}
        width={width}
        height={34}
        {...middle}
        fontSize={size.normal}
        color={text.bright}
        {...heavy}
      />
      <box y={578} width={width} height={156}>
        <image {...frame('inset')} width={width} height={156} alpha={0.7} />
        <Heading text="改造预览 ：" x={20} y={4} width={640} />
        <list var="list_attr" x={70} y={52} width={300} height={98} repeatX={1} itemRender={attributeCell} />
        <image var="img_arrow" skin="uiRes/common2/ty_btn_arrow_01.png" x={396} y={66} width={36} height={36} />
        <list var="list_nextAttr" x={490} y={52} width={140} height={98} repeatX={1} itemRender={nextCell} />
      </box>
      <box y={740} width={width} height={186}>
        <image {...frame('inset')} width={width} height={168} alpha={0.7} />
        <Heading text="选择材料 ：" x={20} y={4} width={640} />
        <label
          var="txt_rate"
          x={400}
          y={4}
          width={250}
          height={40}
          align="right"
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.green}
        />
        <list
          var="list_materials"
          x={22}
          y={54}
          width={636}
          height={128}
          repeatY={1}
          spaceX={14}
          itemRender={materialCell}
        />
      </box>
      <SecondaryButton var="btn_auto" label="自动选择" x={186} y={934} width={230} />
      <list
        var="list_cost"
        x={330}
        y={930}
        width={124}
        height={138}
        scaleX={0.66}
        scaleY={0.66}
        itemRender={<CostCell />}
      />
      <PrimaryButton var="btn_upgrade" x={436} y={934} width={230} />
      <label
        var="txt_max"
        y={934}
        width={width}
        height={72}
        {...middle}
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <Footnote words="改造暗器对所有角色生效" y={1018} />
    </TabPage>
  </view>
);
