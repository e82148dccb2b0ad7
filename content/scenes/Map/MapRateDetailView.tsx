/*
 * Shows the chest details: the same chest sections as the reward popup, but with `titled` set.
 */
import { ChestSections } from '#content/kit/ChestSections';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

export default (
  <view {...screen}>
    <PopUp title="宝箱详情" height={480}>
      <ChestSections titled />
    </PopUp>
  </view>
);
