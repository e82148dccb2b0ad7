import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { StoneCell } from './parts';

/** Lists the stones for a socket. */
export default (
  <view {...screen}>
    <PopUp title="选择能量石" height={840}>
      <image {...frame('inset')} width={612} height={740} alpha={0.6} />
      <list
        var="list"
        x={14}
        y={14}
        width={584}
        height={712}
        repeatX={5}
        spaceX={31}
        spaceY={18}
        vScrollBarSkin=""
        itemRender={<StoneCell />}
      />
      <EmptyNote var="txt_none" sign="energyStones" text="背包中没有可放入此孔位的能量石" width={612} height={740} />
    </PopUp>
  </view>
);
