/*
 * Lays out the page for unlocking gene slots: the stage picture and name, a row of slots, the
 * material cost and the unlock button. The highlight and img_stage share one centre, at y 270, so
 * they have to move together. txt_max lies within the band of list_cost, so the two are
 * alternatives for one place. btn_unlock starts hidden and contains unlock_dot, so the dot cannot
 * appear until the button is made visible.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { HeroStrip, Rules } from './parts';

/**
 * Labels of this full width centre their text on the same axis as the elements placed with
 * centerX, such as txt_name over its 400 wide plate.
 */
const width = 680;

/**
 * Template for one slot in list_slot, with the picture centred in its frame. Seven fit exactly: 7
 * × 70 plus 6 gaps of 14 is 574, the list's width, and (680 - 574) / 2 gives its x of 53. Another
 * slot or a wider one means recalculating all of these.
 */
const slot = (
  <box width={70} height={84}>
    <image name="frame" width={70} height={84} />
    <image name="skin" width={40} height={40} centerX={0} centerY={0} />
  </box>
);

/** The cost of a hero's next gene slot. */
export default (
  <scene {...screen}>
    <TabPage stretchAt={[232, 232, 378, 480, 590, 610, 664, 720, 880, 900]}>
      <HeroStrip />
      <image {...frame('inset')} y={112} width={width} height={488} alpha={0.7} />
      <box var="btn_talent" x={16} y={126} width={130} height={104} mouseEnabled>
        <image skin="uiRes/gene/stage_5.png" x={31} width={68} height={68} />
        <label text="职业特性" y={72} width={130} align="center" fontSize={size.small} color={text.amber} underline />
      </box>
      <Rules name="btn_rule" right={6} y={126} />
      <image skin="uiRes/main-view/highlight.png" centerX={0} y={130} width={280} height={280} alpha={0.5} />
      <image var="img_stage" skin="uiRes/gene/stage_1.png" centerX={0} y={180} width={180} height={180} />
      <image {...frame('plate')} centerX={0} y={380} width={400} height={48} />
      <label
        var="txt_name"
        y={380}
        width={width}
        height={48}
        {...middle}
        fontSize={size.large}
        bold
        color={text.bright}
        {...outlined}
      />
      <label var="txt_stage" y={438} width={width} align="center" fontSize={size.normal} bold color={text.amber} />
      <list var="list_slot" x={53} y={490} width={574} height={84} repeatX={7} spaceX={14} itemRender={slot} />
      <label
        var="txt_slot"
        y={622}
        width={width}
        align="center"
        fontSize={size.large}
        bold
        color={text.green}
        {...outlined}
      />
      <Heading text="消耗材料：" y={670} width={width} />
      <list var="list_cost" centerX={0} y={728} width={124} height={138} repeatY={1} itemRender={<CostCell />} />
      <AtTop var="txt_max" y={770} width={width} />
      <PrimaryButton var="btn_unlock" label="解 锁" centerX={0} y={910} width={280} height={84} visible={false}>
        <Dot var="unlock_dot" x={252} y={-6} />
      </PrimaryButton>
    </TabPage>
  </scene>
);
