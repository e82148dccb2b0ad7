/*
 * Draws the pop-up that starts a patrol: a description, the rewards, the energy and the start
 * button.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { CheckMark } from '#content/kit/toggles';
import { itemRow } from './parts';

/**
 * The centred button ends at 426 of the 612 width, so the check mark at 444 stands clear of it and
 * ends at the right edge.
 */
export default (
  <view {...screen}>
    <PopUp title="巡逻" height={560}>
      <image {...frame('inset')} y={6} width={612} height={140} />
      <html var="hand_des" x={28} y={24} width={560} height={110} />
      <list var="hand_award" y={168} {...itemRow} />
      <html var="energy_num" centerX={0} y={322} width={300} height={34} />
      <PrimaryButton var="star_hand" label="开始巡逻" centerX={0} y={366} width={240} height={80} />
      <CheckMark name="auto_hand" label="自动巡逻" x={444} y={382} width={168} />
    </PopUp>
  </view>
);
