/** The joystick, as large as its base. The code moves the knob by its middle. */
const size = 268;

export default (
  <view width={size} height={size} mouseEnabled={false}>
    <image skin="uiRes/rocker/img_rod_a.png" width={size} height={size} />
    <image var="barBtn" skin="uiRes/rocker/img_rod_b.png" anchorX={0.5} anchorY={0.5} x={size / 2} y={size / 2} />
  </view>
);
