/*
 * Shows gained rewards in a popup as a centred grid, five cells to a row, filled through
 * `goodsList`.
 */
import { GoodsCell } from '#content/kit/GoodsCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

export default (
  <view {...screen}>
    <PopUp title="获得奖励" height={390}>
      <list
        var="goodsList"
        width={509}
        height={125}
        centerX={0}
        centerY={0}
        repeatX={5}
        spaceX={12}
        spaceY={10}
        itemRender={<GoodsCell />}
      />
    </PopUp>
  </view>
);
