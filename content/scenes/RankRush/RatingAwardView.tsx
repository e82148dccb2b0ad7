/*
 * Lays out a popup with the player's own rank on top and a scrolling list of rewards for each
 * place below.
 */
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * Three items fit the list, as 3 × 88 + 2 × 4 = 272 of 276. The background is 6 shorter than the
 * row, which leaves a gap between rows.
 */
const award = (
  <box width={612} height={112}>
    <image name="img_bg" skin="uiRes/common2/ty_lab_carve.png" sizeGrid="20,24,20,24,0" width={612} height={106} />
    <label name="place" x={30} height={106} valign="middle" fontSize={size.normal} bold color={text.bright} />
    <list
      name="items"
      x={322}
      y={9}
      width={276}
      height={88}
      repeatY={1}
      spaceX={4}
      itemRender={<ItemCell size={88} />}
    />
  </box>
);

/** Daily rewards by place on the rating list. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} mouseThrough>
      <PopUp title="排名奖励" height={980}>
        <label var="lab_myRank" x={10} height={40} valign="middle" fontSize={size.normal} color={text.amber} />
        <list var="award_list" y={50} width={612} height={830} repeatX={1} vScrollBarSkin="" itemRender={award} />
      </PopUp>
    </box>
  </view>
);
