import { ChestSections } from '../../kit/ChestSections';
import { PopUp } from '../../kit/PopUp';
import { screen } from '../../kit/place';

export default (
  <view {...screen}>
    <PopUp title="宝箱详情" height={480}>
      <ChestSections titled />
    </PopUp>
  </view>
);
