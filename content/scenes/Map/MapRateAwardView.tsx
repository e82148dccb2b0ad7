/*
 * Shows the map progress rewards: the shared chest sections, without the `titled` setting, in a
 * full-screen popup.
 */
import { ChestSections } from '#content/kit/ChestSections';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

export default (
  <view {...screen}>
    <PopUp title="进度奖励" height={480}>
      <ChestSections />
    </PopUp>
  </view>
);
