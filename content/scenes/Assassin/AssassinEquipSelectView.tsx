/*
 * Offers drones in a popup list, one row each, with a button in the row to act on that drone. The
 * note txt_empty takes up the same area as the list, so it belongs on screen just when the list
 * has no rows.
 */
import { ColoredButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * Six rows of 120 with five gaps of 8 fill the 760 exactly. The popup is 92 taller than the list,
 * here 852.
 */
const [width, height] = [612, 760];

/**
 * The icon lies 5 points inside its frame on each side. The detail text shrinks to fit 320 points,
 * so it ends at 446, before the button at 454.
 */
const drone = (
  <box width={width} height={120}>
    <image {...frame('row')} width={width} height={120} />
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={14} y={12} width={96} height={96} />
    <image name="icon" x={19} y={17} width={86} height={86} mouseEnabled />
    <label name="name" x={126} y={20} height={38} valign="middle" fontSize={size.large} bold color={text.bright} />
    <label name="position" x={226} y={20} height={38} valign="middle" fontSize={size.normal} color={text.amber} />
    <label
      name="detail"
      x={126}
      y={66}
      width={320}
      height={30}
      valign="middle"
      overflow="shrink"
      fontSize={size.small}
      color={text.normal}
    />
    <ColoredButton name="button" skin="uiRes/common2/ty_btn_yellow_small.png" x={454} y={30} width={144} height={60} />
  </box>
);

/** Chooses the drone for one slot. */
export default (
  <view {...screen}>
    <PopUp title="" titleVar="txt_title" height={height + 92}>
      <list
        var="list_drones"
        width={width}
        height={height}
        repeatX={1}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={drone}
      />
      <EmptyNote var="txt_empty" sign="drones" text="暂无无人机" width={width} height={height} />
    </PopUp>
  </view>
);
