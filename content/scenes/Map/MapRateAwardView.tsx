import { ChestSections } from '../../kit/ChestSections';
import { PopUp } from '../../kit/PopUp';
import { screen } from '../../kit/place';

export default (
  <view {...screen}>
    <PopUp title="进度奖励" height={480}>
      <ChestSections />
    </PopUp>
  </view>
);
