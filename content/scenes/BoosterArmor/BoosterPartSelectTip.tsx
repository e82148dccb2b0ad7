/*
 * Lays out a part picker with two states in the same area: the paged grid from `PartPages`, and
 * `box_gain`, a grey picture with a list of links. `box_gain` comes later, so it is drawn over the
 * grid, and it starts visible; it has to be hidden when there are parts to choose.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { PartPages } from './parts';

/**
 * Cell of `html_box`. At 72 high with 16 between cells, three take 248 of the list's 264; a fourth
 * would need 336.
 */
const link = (
  <box width={260} height={72}>
    <SecondaryButton name="link" width={260} />
  </box>
);

/** Lists the bag's parts for a slot. If the bag is empty, it shows where to get some. */
export default (
  <view {...screen}>
    <PopUp title="选择零件" height={744}>
      <image {...frame('inset')} width={612} height={654} alpha={0.6} />
      <PartPages rows={5} y={12} />
      <box var="box_gain" width={612} height={654} mouseThrough>
        <image skin="uiRes/armorParts/servo_1.png" centerX={0} y={90} width={128} height={128} gray />
        <label
          text="背包里没有零件，可以从这里获得："
          y={240}
          width={612}
          {...middle}
          fontSize={size.normal}
          color={text.normal}
        />
        <list var="html_box" centerX={0} y={310} width={260} height={264} repeatX={1} spaceY={16} itemRender={link} />
      </box>
    </PopUp>
  </view>
);
