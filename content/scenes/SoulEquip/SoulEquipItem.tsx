/*
 * Lays out one list cell with two stacked states: the second background and title start hidden
 * above the first pair and must be switched together.
 */
import { Dot } from '#content/kit/Dot';
import { heavy, middle, size, text } from '#content/kit/type';

/**
 * The name's width and the dot's place derive from this width: 160 - 34 puts the dot at x 126.
 */
const [width, height] = [160, 156];
const place = { width, height };

/** A soul machine in the list. */
export default (
  <view {...place}>
    <image var="image_bg" skin="uiRes/SoulEquip/ground.png" {...place} mouseEnabled />
    <image var="image_bg2" skin="uiRes/SoulEquip/ground_on.png" {...place} visible={false} />
    <image var="image_title" x={38} y={20} width={84} height={84} />
    <image var="image_title2" x={38} y={20} width={84} height={84} visible={false} />
    <label var="txt_lv" x={14} y={10} fontSize={size.small} {...heavy} color={text.green} />
    <label var="txt_name" y={110} width={width} height={36} {...middle} fontSize={22} {...heavy} color={text.bright} />
    <Dot var="img_dot" x={width - 34} y={6} />
  </view>
);
