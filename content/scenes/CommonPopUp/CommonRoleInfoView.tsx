import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { FighterDetail } from '../battle/parts';

/** An enemy and its skills. */
export default (
  <view {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <FighterDetail frameColor="red" closeVar="btn_close" />
    </box>
  </view>
);
