import { ChestSections } from '../../kit/ChestSections';
import { PopUp } from '../../kit/PopUp';

export default (
  <view width={750} height={1334}>
    <PopUp title="宝箱详情" height={480}>
      <ChestSections titled />
    </PopUp>
  </view>
);
