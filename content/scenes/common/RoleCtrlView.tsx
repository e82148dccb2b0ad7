import { pivoted } from '#content/kit/place';

/** Size of the joystick and its base. Code positions the knob by its centre. */
const size = 268;

export default (
  <view width={size} height={size} mouseEnabled={false}>
    <image skin="uiRes/rocker/img_rod_a.png" width={size} height={size} />
    <image var="barBtn" skin="uiRes/rocker/img_rod_b.png" {...pivoted} x={size / 2} y={size / 2} />
  </view>
);
