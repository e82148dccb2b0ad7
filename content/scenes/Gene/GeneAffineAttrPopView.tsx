/*
 * Fills a small pop-up with a one-column list of names and values, and a note for when there is
 * nothing to list.
 */
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Nothing } from './parts';

/**
 * The value is anchored to the right edge, so a longer number grows leftwards towards the name.
 * The dividing line at 54 closes the row just below both labels.
 */
const attribute = (
  <box width={500} height={56}>
    <image skin="uiRes/common1/mark.png" x={10} y={15} />
    <label name="name" x={46} height={54} valign="middle" fontSize={size.normal} color={text.normal} />
    <label name="value" right={14} height={54} valign="middle" fontSize={size.normal} bold color={text.green} />
    <image skin="uiRes/common1/line.png" y={54} width={500} alpha={0.6} />
  </box>
);

/** A hero's total bonuses from the affinity of all slots. */
export default (
  <view {...screen}>
    <PopUp title="亲和总览" width={548} height={420}>
      <list var="list_att" width={500} height={320} repeatX={1} vScrollBarSkin="" itemRender={attribute} />
      <Nothing name="none_tips" text="提升亲和等级可获得属性" y={60} />
    </PopUp>
  </view>
);
