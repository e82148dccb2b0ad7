import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { Price } from './parts';

const line = { width: 612, height: 126 };

const hero = (
  <box {...line}>
    <image {...frame('row')} {...line} />
    <image name="icon" x={22} y={15} width={96} height={96} />
    <image name="rank_bg" x={10} y={6} width={42} height={42} />
    <image {...frame('plate')} x={22} y={83} width={96} height={28} />
    <label name="lv" x={22} y={83} width={96} height={28} {...middle} fontSize={size.small} bold {...outlined} />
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
        text="每位英雄都有宠物陪伴了"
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
