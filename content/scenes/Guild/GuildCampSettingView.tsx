/*
 * Offers two camp options, entering on its own and accepting invitations on its own, as check
 * marks without a confirm button.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { CheckMark } from '#content/kit/toggles';

export default (
  <view {...screen}>
    <PopUp title="营地设置" height={310}>
      <image {...frame('inset')} y={10} width={612} height={196} />
      <CheckMark name="auto_enter" label="盛宴开启时自动进入营地" x={90} y={42} width={440} />
      <CheckMark name="auto_accept" label="自动接受能量共享邀请" x={90} y={126} width={440} />
    </PopUp>
  </view>
);
