import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { Amount, diamondIcon, Rewards } from './parts';

/** A paid cheer for the whole guild. */
export default (
  <view {...screen}>
    <PopUp title="鼓 舞" height={560}>
      <image {...frame('inset')} y={6} width={612} height={116} />
      <html var="effect" y={28} width={612} height={34} />
      <html var="total" y={72} width={612} height={34} />
      <label text="每次鼓舞获得" y={136} width={612} height={32} {...middle} fontSize={size.small} color={text.amber} />
      <Rewards name="icon" centerX={0} y={174} width={92} />
      <label var="limit" y={280} width={612} height={36} {...middle} fontSize={22} color={text.normal} />
      <Amount name="price_num" icon={diamondIcon} x={372} y={330} width={140} />
      <SecondaryButton var="btn_close" label="关 闭" x={60} y={384} width={220} height={76} />
      <PrimaryButton var="btn_cheer" label="鼓 舞" x={332} y={384} width={220} height={76} />
    </PopUp>
  </view>
);
