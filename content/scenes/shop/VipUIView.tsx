/*
 * Shows one VIP level's benefits and gift below the player's own progress, with arrows at the
 * sides for moving between levels. The upper part has fixed positions and the gift box is anchored
 * to the bottom, so the benefits panel between them absorbs any change in page height. `box_lines`
 * starts without children and is the scrolling panel's content, to be filled by code. The panel's
 * `bottom` of 374 depends on the gift box's height of 340 and must grow with it.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, middle, outlined, size, text } from '#content/kit/type';
import { NamedItems, OldPrice } from './parts';
import { VipProgress } from './vipParts';

/**
 * `side` forms the name `btn_left` or `btn_right` and picks the edge: 616 + 64 = 680 for the right
 * one. One picture serves both, because a negative `scaleX` mirrors it. It is placed at 32, 32,
 * the middle of the box. The dot belongs to the box and not to the picture, so it isn't mirrored
 * or scaled.
 */
const Arrow = ({ side }: { side: 'left' | 'right' }) => (
  <box var={`btn_${side}`} x={side === 'left' ? 0 : 616} y={176} width={64} height={64} mouseEnabled>
    <image
      skin="uiRes/common2/ty_btn_arrow_01.png"
      {...pivoted}
      x={32}
      y={32}
      scaleX={side === 'left' ? -1.2 : 1.2}
      scaleY={1.2}
    />
    <Dot x={42} y={-2} />
  </box>
);

/**
 * A plain function called in braces, not a component, so its arguments go by position. Its two
 * calls use x = 0 and x = 348, which leaves 16 between boxes of 332. A long title shrinks to stay
 * within its box.
 */
const headline = (name: string, x: number) => (
  <box x={x} y={246} width={332} height={72}>
    <image {...frame('row')} width={332} height={72} />
    <label
      var={name}
      width={332}
      height={70}
      {...middle}
      overflow="shrink"
      fontSize={size.large}
      bold
      color={text.bright}
      {...outlined}
    />
  </box>
);

/** The player's VIP level, and each level's benefits and gift. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('row')} width={680} height={148} />
      <VipProgress plus x={34} y={10} />
      <SecondaryButton var="btn_charge" label="充值" x={540} y={90} width={120} height={50} visible={false} />

      <image {...frame('plate')} x={90} y={176} width={500} height={64} />
      <label var="txt_privilege" x={90} y={176} width={500} height={62} {...middle} fontSize={32} {...golden} />
      <Arrow side="left" />
      <Arrow side="right" />
      {headline('txt_title1', 0)}
      {headline('txt_title2', 348)}

      <image {...frame('inset')} top={330} bottom={356} width={680} alpha={0.6} />
      <image skin="uiRes/shop/icon_vip.png" centerX={0} bottom={372} width={220} height={220} alpha={0.1} />
      <panel var="panel_lines" x={76} top={350} bottom={374} width={540} vScrollBarSkin="">
        <box var="box_lines" width={540} height={10} />
      </panel>

      <box bottom={0} width={680} height={340} mouseThrough>
        <image {...frame('row')} width={680} height={340} />
        <image {...frame('plate')} x={12} y={10} width={440} height={48} />
        <label
          var="txt_giftTitle"
          x={36}
          y={10}
          width={380}
          height={46}
          valign="middle"
          fontSize={size.large}
          bold
          color={text.amber}
          {...outlined}
        />
        <NamedItems name="list_gift" y={72} width={632} />
        <OldPrice var="box_cost" x={106} y={276} width={106} />
        <PrimaryButton var="btn_buy" x={220} y={258} width={240} height={68}>
          <Centred var="box_price" width={240} height={66}>
            <image skin="uiRes/common2/icon_diamond.png" width={32} height={32} />
            <label var="txt_price" fontSize={size.large} bold />
          </Centred>
          <Dot x={214} y={-4} />
        </PrimaryButton>
      </box>
    </TabPage>
  </view>
);
