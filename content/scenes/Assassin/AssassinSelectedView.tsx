/*
 * Lets the player move materials between two lists in a popup: candidates above, the chosen ones
 * below, with the resulting rate on the heading between them. The note txt_empty lies over the
 * candidate list, so it suits an empty list only.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { materialCell } from './parts';

/**
 * Five material cells of 116 with four gaps of 8 fill this width exactly, so a change here also
 * needs a new spacing.
 */
const width = 612;
/**
 * Gives each label the full height of the row, so large and small texts share one middle line.
 * Keep it equal to the row's 108.
 */
const line = { height: 108, valign: 'middle' } as const;

/**
 * Three rows with two gaps of 8 take 340 of the list's 344 points, so three candidates show in
 * full before scrolling.
 */
const candidate = (
  <box width={width} height={108}>
    <image {...frame('row')} width={width} height={108} />
    <ItemCell x={14} y={10} size={88} />
    <label name="name" x={120} {...line} fontSize={size.large} bold color={text.bright} />
    <label text="成功率" x={420} {...line} fontSize={size.small} color={text.dim} />
    <label name="luck" x={492} {...line} fontSize={size.large} bold color={text.green} />
  </box>
);

/** Fills the five material slots of an upgrade. */
export default (
  <view {...screen}>
    <PopUp title="选择材料" height={740}>
      <list
        var="list_candidates"
        width={width}
        height={344}
        repeatX={1}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={candidate}
      />
      <EmptyNote var="txt_empty" text="背包里没有可用的改装材料" y={40} width={width} height={300} />
      <Heading text="已选材料" y={356} width={width} />
      <label
        var="txt_rate"
        x={350}
        y={356}
        width={250}
        height={40}
        align="right"
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.green}
      />
      <list var="list_materials" y={412} width={width} height={128} repeatY={1} spaceX={8} itemRender={materialCell} />
      <SecondaryButton var="btn_cancel" label="取 消" x={60} y={562} width={220} />
      <PrimaryButton var="btn_submit" label="确 定" x={332} y={562} width={220} />
    </PopUp>
  </view>
);
