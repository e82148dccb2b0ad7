/*
 * Lays out a popup whose one-column list and empty note take the same place, so code can show one
 * or the other. Code finds both by their `var`, and the parts of a row by `name`.
 */
import { PrimaryButton } from './buttons';
import { EmptyNote } from './EmptyNote';
import { frame } from './frames';
import { PopUp } from './PopUp';
import { screen } from './place';
import { outlined, size, text } from './type';

/**
 * The window's default width of 660 less its margin of 24 on both sides.
 */
const width = 612;

/**
 * The picture is 8 points shorter than the row, which leaves the gap between rows.
 */
const piece = (
  <box width={width} height={132}>
    <image {...frame('row')} width={width} height={124} />
    <image name="frame" x={20} y={12} width={100} height={100} mouseEnabled />
    <image name="skin" x={29} y={21} width={82} height={82} />
    <label name="name" x={144} y={26} fontSize={size.large} bold {...outlined} />
    <label name="state" x={144} y={70} fontSize={size.normal} color={text.dim} />
    <PrimaryButton name="selected" label="选择" x={452} y={28} width={136} height={66} />
  </box>
);

/** The popup for choosing equipment as a recipe's material. */
export const PieceChoice = () => (
  <view {...screen}>
    <box name="main_box" {...screen} mouseThrough>
      <PopUp title="选择装备" height={980}>
        <list var="selectedList" width={width} height={883} repeatX={1} vScrollBarSkin="" itemRender={piece} />
        <EmptyNote var="nullTip" text="没有可用的装备" width={width} height={883} />
      </PopUp>
    </box>
  </view>
);
