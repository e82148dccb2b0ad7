/*
 * Lays out the window for choosing equipment for one slot. The scrolling panel, the hidden grid
 * and the hidden empty notice share one rectangle and lie over each other, so showing one without
 * hiding the others overlaps them. The page arrows sit below that rectangle.
 */
import { GoodsCell } from '#content/kit/GoodsCell';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Five columns with gaps of 31 leave (584 - 4 * 31) / 5 = 92 points per cell, and six rows of 92
 * with gaps of 26 take 682 of the 685.
 */
const page = { x: 14, width: 584, height: 685 };

/**
 * The `better` mark has no skin and starts hidden, so a cell shows it after both are set.
 */
const cell = (
  <GoodsCell>
    <image name="better" x={4} y={4} width={32} height={32} visible={false} />
  </GoodsCell>
);

/** The bag's equipment for a slot, in pages. */
export default (
  <view {...screen}>
    <Mask var="black" />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="选择装备" height={850} closeVar="btn_close">
        <panel var="list_panel" {...page} hScrollBarSkin="" />
        <list var="page" {...page} repeatX={5} repeatY={6} spaceX={31} spaceY={26} itemRender={cell} visible={false} />
        <box var="scrollTips_box" centerX={0} y={702} width={240} height={56}>
          <image var="l_arrow" skin="uiRes/common1/btn_back.png" width={56} height={56} />
          <label text="左右滑动翻页" width={240} y={16} align="center" fontSize={size.small} color={text.dim} />
          <image var="r_arrow" skin="uiRes/common1/btn_next.png" x={184} width={56} height={56} />
        </box>
        <box var="box_gain" {...page} visible={false}>
          <image skin="uiRes/equips/empty.png" centerX={0} y={100} />
          <label
            text="背包里还没有这个部位的装备，可以前往："
            centerX={0}
            y={270}
            fontSize={size.normal}
            color={text.normal}
          />
          <vbox var="html_box" centerX={0} y={326} space={5} align="center" />
        </box>
      </Window>
    </box>
  </view>
);
