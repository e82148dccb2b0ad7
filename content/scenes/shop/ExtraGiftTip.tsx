import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { NamedItems } from './parts';

/** The extra gift for buying a whole series. */
export default (
  <view {...screen}>
    <PopUp title="神秘礼包大预览" height={460}>
      <label
        text="购买完该档次的全部礼包即可获得以下奖励哦~"
        width={612}
        height={48}
        {...middle}
        fontSize={size.normal}
        color={text.normal}
      />
      <image {...frame('inset')} y={62} width={612} height={180} alpha={0.6} />
      <NamedItems name="list_items" y={82} />
      <PrimaryButton var="btn_ok" label="我知道啦" y={268} width={240} height={76} centerX={0} />
    </PopUp>
  </view>
);
