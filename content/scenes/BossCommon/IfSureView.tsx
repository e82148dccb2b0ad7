/*
 * A general confirmation popup with cancel and confirm buttons. The message goes in `descL`, and
 * `titleVar` gives the title a handle as well, so the default title can be replaced.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/**
 * With `x` at 56 and 336, the buttons leave 56 pixels free on either side of the 612 wide content.
 */
const button = { y: 220, width: 220, height: 76 };

export default (
  <view {...screen}>
    <PopUp title="提示" titleVar="titleL" height={410}>
      <image {...frame('inset')} width={612} height={190} alpha={0.6} />
      <label
        var="descL"
        x={26}
        width={560}
        height={190}
        {...middle}
        wordWrap
        leading={10}
        fontSize={size.normal}
        color={text.bright}
      />
      <SecondaryButton var="btn_cancel" label="取 消" x={56} {...button} />
      <PrimaryButton var="btn_sure" label="确 定" x={336} {...button} />
    </PopUp>
  </view>
);
