/*
 * A titled pop-up that scrolls its rules inside a fixed panel. The text element starts without
 * content, so code must fill it through context.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

export default (
  <view {...screen}>
    <PopUp title="规则说明" width={716} height={300}>
      <image {...frame('inset')} left={0} right={0} top={6} bottom={4} alpha={0.6} />
      <panel var="scroll" x={18} y={26} width={626} height={175} vScrollBarSkin="uiRes/common1/thumb.png">
        <html var="context" />
      </panel>
    </PopUp>
  </view>
);
