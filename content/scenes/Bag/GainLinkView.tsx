/*
 * Shows a row, empty at first, for ways to get an item, plus a hidden `storage_box`.
 */
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

export default (
  <view {...screen}>
    <PopUp title="获取途径" width={620} height={290} maskVar="black">
      <hbox var="link_box" centerX={0} y={34} height={120} space={42} />
      <box var="storage_box" visible={false} />
    </PopUp>
  </view>
);
