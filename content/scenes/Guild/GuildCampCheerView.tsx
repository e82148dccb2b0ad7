/*
 * Asks the player to confirm a cheer, showing its description, its rewards and its price in
 * diamonds above the button.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { Amount, diamondIcon, Rewards } from './parts';

/**
 * The price box is centred by hand, 236 + 140 / 2 = 306, half of the 612 units of content, so a
 * new width needs a new x.
 */
export default (
  <view {...screen}>
    <PopUp title="营地助力" height={540}>
      <image {...frame('inset')} y={6} width={612} height={130} />
      <html var="des" x={76} y={32} width={460} height={90} />
      <label text="助力奖励" y={150} width={612} height={32} {...middle} fontSize={size.small} color={text.amber} />
      <Rewards name="item_list" centerX={0} y={188} width={392} />
      <box var="price" x={236} y={306} width={140} height={44}>
        <Amount name="price_num" icon={diamondIcon} x={0} y={0} width={140} />
      </box>
      <PrimaryButton var="on_cheer" label="助 力" centerX={0} y={362} width={240} height={76} />
    </PopUp>
  </view>
);
