/*
 * Shows a pop-up with a single row of places where an item can be obtained.
 */
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { text } from '#content/kit/type';

/**
 * One place, with an icon and a name.
 */
const way = (
  <box width={112} height={140}>
    <image {...frame('tip')} width={112} height={136} />
    <image name="icon" width={84} height={84} x={14} y={10} />
    <CellName y={101} width={112} color={text.bright} />
  </box>
);

/**
 * Five cells fill the row exactly: 5 × 112 + 4 × 10 = 600.
 */
export default (
  <view {...screen}>
    <PopUp title="获取途径" width={690} height={310}>
      <list
        var="list"
        y={30}
        centerX={0}
        height={140}
        width={600}
        spaceX={10}
        repeatY={1}
        hScrollBarSkin=""
        itemRender={way}
      />
    </PopUp>
  </view>
);
