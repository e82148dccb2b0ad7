/*
 * Lists prizes in two columns inside a PopUp. Two entries and the gap fill the width exactly, 2 *
 * 302 + 8 = 612, and eight rows fill the height, 8 * 100 + 7 * 8 = 856.
 */
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { everywhere, screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * The title ends at 106 + 186 = 292, 10 px before the edge, and longer titles shrink to fit.
 */
const entry = (
  <box width={302} height={100}>
    <image {...frame('row')} {...everywhere} />
    <ItemCell x={14} y={9} size={82} />
    <label
      name="title"
      x={106}
      y={16}
      width={186}
      height={32}
      valign="middle"
      overflow="shrink"
      fontSize={size.normal}
      color={text.bright}
    />
    <label name="count" x={106} y={56} fontSize={size.normal} bold color={text.amber} />
  </box>
);

/** How much of each prize of a layer has been drawn. */
export default (
  <view {...screen}>
    <PopUp title="奖励一览" height={950}>
      <list
        var="list_award"
        width={612}
        height={856}
        repeatX={2}
        spaceX={8}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={entry}
      />
    </PopUp>
  </view>
);
