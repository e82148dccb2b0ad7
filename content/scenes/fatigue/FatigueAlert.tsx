import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

/** Warns a player who has played for a long time without registering. */
export default (
  <view {...screen}>
    <PopUp title="健康游戏提醒" height={470}>
      <image {...frame('inset')} y={6} width={612} height={262} alpha={0.6} />
      <panel var="scroll" x={26} y={28} width={560} height={218} vScrollBarSkin="">
        <html var="txt_alert" />
      </panel>
      <PrimaryButton var="btn_ok" label="前往认证" y={292} centerX={0} width={240} />
    </PopUp>
  </view>
);
