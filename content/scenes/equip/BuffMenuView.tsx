/*
 * Fills the space between fixed top and bottom margins with a scrolling column of buffs. The list
 * and the note for an empty one cover the same area, so code has to show one or the other.
 * main_box comes last and lies over everything, but lets touches through to the list.
 */
import { EmptyNote } from '#content/kit/EmptyNote';
import { backdrop, frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

const width = 680;

/**
 * The background is 8 shorter than the cell, which together with the list's spaceY of 8 puts 16
 * between rows.
 */
const buff = (
  <box width={width} height={124}>
    <image {...frame('row')} width={width} height={116} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={16} y={13} width={90} height={90} />
    <image name="icon" x={25} y={22} width={72} height={72} />
    <html name="name" x={126} y={20} width={330} height={32} />
    <html name="desc" x={126} y={60} width={520} height={44} />
    <label name="timeLab" text="持续时间:" x={440} y={22} fontSize={size.small} color={text.dim} />
    <label name="time" x={536} y={20} width={124} align="right" fontSize={size.normal} bold color={text.green} />
  </box>
);

/** A hero's temporary buffs. */
export default (
  <view {...screen}>
    <image name="bg" {...backdrop} />
    <image {...frame('panel')} centerX={0} width={740} top={96} bottom={132} />
    <box centerX={0} width={width} top={260} bottom={166} mouseThrough>
      <image {...frame('inset')} {...everywhere} alpha={0.5} />
      <list var="buffList" {...everywhere} repeatX={1} spaceY={8} vScrollBarSkin="" itemRender={buff} />
      <EmptyNote var="no_buff" text="使用增益道具后，效果会显示在这里" {...everywhere} />
    </box>
    <box var="main_box" {...screen} top={0} bottom={0} mouseThrough />
  </view>
);
