/*
 * Shows a list of gained goods in a pop-up with one button to confirm.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { gainCell } from '#content/kit/GainCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

/**
 * The 134 high list is centred in the 286 high inset, with 76 free above and below. The box ends
 * at 292, 12 above the button.
 */
export default (
  <view {...screen}>
    <PopUp title="恭喜获得" height={480} maskVar="black">
      <box left={0} right={0} y={6} height={286}>
        <image {...frame('inset')} left={0} right={0} height={286} alpha={0.6} />
        <list
          var="sel_list"
          centerX={0}
          centerY={0}
          width={590}
          height={134}
          spaceX={10}
          spaceY={6}
          itemRender={gainCell}
        />
      </box>
      <PrimaryButton var="btn_sure" label="确 定" width={210} centerX={0} y={304} />
    </PopUp>
  </view>
);
