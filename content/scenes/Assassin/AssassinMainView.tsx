/*
 * Puts the shared Showcase above a panel of attributes and skill text, then a cost cell beside the
 * activation button. Three of the four stretch points name 222, inside Showcase's model box, and
 * the last, 850, falls between the end of the panel at 844 and the cost cell at 858.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { attributeCell, Footnote, Showcase, width } from './parts';

/**
 * Leaves out y, which each caption adds for itself. The captions end at 200, 16 points before the
 * values at 216.
 */
const caption = {
  x: 20,
  width: 180,
  height: 32,
  valign: 'middle',
  fontSize: size.normal,
  bold: true,
  color: text.amber,
} as const;

/** The selected drone's bonuses and activation cost. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[222, 222, 222, 850]}>
      <Showcase />
      <box y={582} width={width} height={262}>
        <image {...frame('inset')} width={width} height={262} alpha={0.7} />
        <label var="txt_attrLabel" {...caption} y={16} />
        <list var="list_attr" x={216} y={16} width={300} height={100} repeatX={1} itemRender={attributeCell} />
        <image {...frame('line')} x={20} y={122} width={640} />
        <label var="txt_skillLabel" {...caption} y={138} />
        <html var="txt_skill" x={216} y={140} width={440} height={98} />
      </box>
      <list var="list_cost" x={226} y={858} width={124} height={138} itemRender={<CostCell />} />
      <PrimaryButton var="btn_active" label="激 活" x={376} y={874} width={250} height={76}>
        <Dot x={226} y={-6} />
      </PrimaryButton>
      <Footnote words="机括暗器属性对所有角色生效，技能装备后生效" y={1004} />
    </TabPage>
  </view>
);
