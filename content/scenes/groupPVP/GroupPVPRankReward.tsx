/*
 * Shows a scrolling pop-up of season rewards, one row for each rank title.
 */
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Rewards } from './parts';

/**
 * The background leaves 6 free below it as the row gap. At 116 a row, six rows take 696 of the
 * list's 700.
 */
const row = (
  <box width={612} height={116}>
    <image name="img_bg" skin="uiRes/common2/ty_lab_carve.png" sizeGrid="20,24,20,24,0" width={612} height={110} />
    <label name="rank_title" x={40} height={110} valign="middle" fontSize={size.large} bold color={text.bright} />
    <Rewards y={14} />
  </box>
);

/** Season rewards by rank. */
export default (
  <view {...screen}>
    <PopUp title="赛季奖励" height={800}>
      <list var="rank_list" y={8} width={612} height={700} repeatX={1} vScrollBarSkin="" itemRender={row} />
    </PopUp>
  </view>
);
