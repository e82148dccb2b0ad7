import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { NamedItems } from './parts';

/** The contents of a product. */
export default (
  <view {...screen}>
    <PopUp title="" height={440}>
      <label text="购买后立即获得" width={612} height={44} {...middle} fontSize={size.normal} color={text.normal} />
      <image {...frame('inset')} y={52} width={612} height={176} alpha={0.6} />
      <NamedItems name="list_items" y={72} />
      <PrimaryButton var="btn_buy" label="充 值" y={252} width={240} height={76} centerX={0} />
    </PopUp>
  </view>
);
