/*
 * Shows an invitation to share energy, with buttons to refuse or to go there.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { CheckMark } from '#content/kit/toggles';

/**
 * The check mark's caption ties it to going: it stops further invitations for today once the
 * player has accepted.
 */
export default (
  <view {...screen}>
    <PopUp title="能量共享" height={620}>
      <image skin="uiRes/guildCamp/sharing.png" x={4} y={8} />
      <html var="des" x={76} y={256} width={460} height={90} />
      <CheckMark name="check_reject" label="前往后今日不再受邀" x={156} y={364} width={300} />
      <SecondaryButton var="btn_no" label="拒 绝" x={60} y={440} width={220} height={76} />
      <PrimaryButton var="btn_yes" label="前 往" x={332} y={440} width={220} height={76} />
    </PopUp>
  </view>
);
