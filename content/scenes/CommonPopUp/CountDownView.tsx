/*
 * Holds the images of the countdown before a fight in a panel that stays hidden until it is
 * played. No image has an x, so the animation must set it.
 */
import { screen } from '#content/kit/place';

/**
 * Top edge of the band. The number's halves start at 550 and 634.
 */
const middle = 560;

/** A number's halves and the word that begins the fight slide in from both sides. */
export default (
  <view {...screen} mouseThrough>
    <box name="main_box" {...screen} mouseThrough>
      <box var="panel_countdown" {...screen} visible={false}>
        <image var="img_left_bg" skin="uiRes/common2/start_1_bg.png" y={middle} />
        <image var="img_right_bg" skin="uiRes/common2/start_2_bg.png" y={middle} />
        <image var="img_left" skin="uiRes/common2/start_1.png" y={middle} />
        <image var="img_right" skin="uiRes/common2/start_2.png" y={middle} />
        <image var="num_top" skin="uiRes/common2/3_top.png" y={middle - 10} />
        <image var="num_bottom" skin="uiRes/common2/3_bottom.png" y={middle + 74} />
      </box>
    </box>
  </view>
);
