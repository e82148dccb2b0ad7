/*
 * Puts two balances and a stock count above a scrolling list of offers. box_empty lies over the
 * middle of the list and is not hidden here, so it has to be switched off while there are offers.
 * Its picture starts 90 above the box and ends at 130, clear of the text at 150.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Builds a balance plate whose number label gets name as its var, so the name must be unique in
 * this view. The icon is fixed at build time. At x 0 and 196, two plates of 180 leave a gap of 16.
 */
const money = (name: string, icon: string, x: number) => (
  <box x={x} width={180} height={44}>
    <image {...frame('amount')} y={4} width={180} height={36} />
    <image skin={icon} x={2} width={44} height={44} />
    <label var={name} x={50} y={4} width={118} height={36} {...middle} fontSize={size.small} bold color={text.bright} />
  </box>
);

/**
 * The coin picture is left open because the currency can differ by offer. The item's icon takes
 * touches of its own, apart from the buy button. The count is drawn after the icon to stay on top
 * of it. Four full rows fit in the list's 632, and part of a fifth shows.
 */
const offer = (
  <box width={612} height={130}>
    <image {...frame('row')} width={612} height={122} />
    <image name="frame" x={18} y={12} width={98} height={98} />
    <image name="icon" x={27} y={21} width={80} height={80} mouseEnabled />
    <label
      name="num"
      x={18}
      y={80}
      width={90}
      height={28}
      align="right"
      valign="middle"
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    <label name="name" x={136} y={20} fontSize={size.normal} bold color={text.bright} {...outlined} />
    <image name="coin" x={134} y={62} width={40} height={40} />
    <label name="price" x={180} y={62} height={40} valign="middle" fontSize={size.normal} color={text.amber} />
    <PrimaryButton name="btn_buy" label="购买" x={444} y={28} width={146} height={64} />
  </box>
);

/** The barrier merchant's remaining stock. */
export default (
  <view {...screen}>
    <PopUp title="神秘商人" height={800}>
      {money('txt_diamond', 'uiRes/common2/icon_diamond.png', 0)}
      {money('txt_gold', 'uiRes/common2/coin.png', 196)}
      <label text="商品：" x={474} height={44} valign="middle" fontSize={size.small} color={text.dim} />
      <label
        var="txt_count"
        x={540}
        width={60}
        height={44}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.bright}
      />
      <image {...frame('inset')} y={56} width={612} height={644} alpha={0.5} />
      <list var="list_shop" y={62} width={612} height={632} repeatX={1} vScrollBarSkin="" itemRender={offer} />
      <box var="box_empty" y={230} width={612} height={240}>
        <image skin="hero_pics/npc_shenmi.png" y={-90} width={190} height={220} centerX={0} alpha={0.6} />
        <label
          text="突破屏障时可能遇到神秘商人"
          y={150}
          width={612}
          height={40}
          {...middle}
          fontSize={size.normal}
          color={text.dim}
        />
      </box>
    </PopUp>
  </view>
);
