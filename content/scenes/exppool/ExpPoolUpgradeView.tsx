/*
 * Lays out a short scrolling list of experience cards with their amount, effect, price and a
 * button. The hidden notice lies over the list area and tells the player that the remaining cards
 * can be sold.
 */
import { ColoredButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';
import { Price } from './parts';

/**
 * The list replaces the height with 294, just enough for two rows and their gap: 2 * 142 + 10.
 * Further cards are reached by scrolling.
 */
const line = { width: 612, height: 142 };

/**
 * The button has no label here, unlike the one in the pet list, so its text must be set for each
 * card. The amount ends at 612 - 492 = 120, inside the frame's edge at 130.
 */
const card = (
  <box {...line}>
    <image {...frame('row')} {...line} />
    <image name="frame" x={20} y={16} width={110} height={110} />
    <image name="icon" x={30} y={26} width={90} height={90} mouseEnabled />
    <label name="item_num" right={492} y={96} fontSize={size.small} bold {...outlined} />
    <label name="name" x={150} y={26} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label text="挂机经验效率" x={150} y={82} fontSize={size.normal} color={text.normal} />
    <label name="up_num" x={302} y={78} fontSize={size.large} bold color={text.green} />
    <Price x={428} y={16} width={164} />
    <ColoredButton name="btn_use" skin="uiRes/common2/ty_btn_yellow_small.png" x={428} y={58} width={164} height={64} />
  </box>
);

/** Cards that increase idle experience. */
export default (
  <view {...screen}>
    <PopUp title="经验卡" titleVar="title" height={416}>
      <list var="list" y={10} {...line} height={294} repeatX={1} spaceY={10} vScrollBarSkin="" itemRender={card} />
      <label
        var="none_tips"
        text="全体英雄已满级，剩余的经验卡可以出售"
        y={140}
        width={line.width}
        align="center"
        fontSize={size.normal}
        color={text.dim}
        visible={false}
      />
    </PopUp>
  </view>
);
