/*
 * Lays out a scrolling list of heroes who can be given a pet, with a price and a button in each
 * row. The hidden notice lies over the list area and is meant for the case where the list has no
 * heroes.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';
import { Price } from './parts';

/**
 * Sizes the row, its background and the list. The list replaces the height with 670, which shows
 * exactly five rows: 5 * 126 + 4 * 10.
 */
const line = { width: 612, height: 126 };

/**
 * The level is anchored by its right edge, 612 - 502 = 110, so longer numbers grow to the left and
 * stay on the portrait.
 */
const hero = (
  <box {...line}>
    <image {...frame('row')} {...line} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={18} y={10} width={106} height={106} />
    <image name="icon" x={25} y={17} width={92} height={92} />
    <image name="rank_bg" x={12} y={6} width={40} height={40} />
    <label name="lv" right={502} y={80} fontSize={size.small} bold color={text.bright} {...outlined} />
    <label name="item_name" x={140} y={28} fontSize={size.normal} bold color={text.bright} {...outlined} />
    <html name="up_num" x={140} y={72} width={230} height={25} />
    <Price x={410} y={8} width={186} />
    <PrimaryButton name="btn_use" label="穿  戴" labelSize={size.normal} x={410} y={46} width={186} height={66} />
  </box>
);

/** Heroes without a pet. */
export default (
  <view {...screen}>
    <PopUp title="经验宠物" titleVar="title" height={788}>
      <list var="list" y={10} {...line} height={670} repeatX={1} spaceY={10} vScrollBarSkin="" itemRender={hero} />
      <label
        var="none_tips"
        text="每名英雄都有宠物陪伴了"
        y={310}
        width={line.width}
        align="center"
        fontSize={size.normal}
        color={text.dim}
        visible={false}
      />
    </PopUp>
  </view>
);
