/*
 * Shows a small menu of actions on a player, as one column of buttons.
 */
import { ColoredButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere } from '#content/kit/place';
import { size } from '#content/kit/type';

/**
 * The label is set for each action through the name `btn`.
 */
const action = (
  <box width={150} height={50}>
    <ColoredButton
      name="btn"
      skin="uiRes/common2/ty_btn _yellow_plane1.png"
      width={150}
      height={50}
      labelSize={size.small}
    />
  </box>
);

/**
 * Four buttons end at 14 + 4 × 50 + 3 × 8 = 238 of 250.
 */
export default (
  <view width={174} height={250}>
    <image {...frame('tip')} {...everywhere} mouseEnabled />
    <list var="list_opt" x={12} y={14} width={150} repeatX={1} spaceY={8} itemRender={action} />
  </view>
);
