import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/** The reward for a number of signed-in days. */
export default (
  <view {...screen}>
    <PopUp title="累计签到" titleVar="txt_title" width={520} height={330}>
      <image var="img_rare" y={10} width={140} height={140} centerX={0} />
      <image var="img_icon" y={22} width={116} height={116} centerX={0} />
      <label
        var="txt_item"
        y={168}
        width={472}
        height={44}
        {...middle}
        fontSize={size.large}
        bold
        color={text.bright}
      />
    </PopUp>
  </view>
);
