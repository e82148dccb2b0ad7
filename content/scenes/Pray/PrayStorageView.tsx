/*
 * Lays out the storage page: a paged grid of cells with an arrow on each side and dots below, then
 * a capacity readout and a button to take everything out. goodsList starts hidden and has the same
 * x and size as list_panel, which is the visible page area, so both must keep using the shared
 * page settings.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PageDots } from '#content/kit/PageDots';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';

/**
 * Ties the cell to the page size: seven rows with six gaps give 7 × 102 + 6 × 18 = 822, the full
 * page height, and five across take 5 × 102 + 4 × 13 = 562 of 610. A larger cell would no longer
 * fit seven rows.
 */
const side = 102;
/** A page holds seven rows of five. */
const page = { width: 610, height: 822 };
/**
 * Shared by both arrows, which differ only in skin and x. The right one starts at 630, just past
 * the last column, which ends at 59 + 562 = 621.
 */
const arrow = { y: 396, width: 48, height: 48, sink: 0.5 };

/**
 * The chip sits at 102 - 27 = 75, so with its width of 20 it ends 7 from the right edge, the same
 * as its gap from the top. tab_id and id are never drawn as declared; they can only carry text
 * along with the cell.
 */
const cell = (
  <box width={side} height={side}>
    <image name="frame" skin="uiRes/common1/cel_01.png" sizeGrid="5,5,5,5,0" width={side} height={side} />
    <image name="skin" width={98} height={98} centerX={0} centerY={0} />
    <image name="chip" skin="uiRes/common1/chip.png" width={20} height={20} x={side - 27} y={7} visible={false} />
    <label name="num" right={8} bottom={6} align="right" fontSize={22} bold color={text.bright} {...outlined} />
    <label name="tab_id" visible={false} />
    <label name="id" visible={false} />
  </box>
);

/** Wishing well rewards that the player has not collected yet. */
export default (
  <view {...screen}>
    <TabPage>
      <box left={0} right={0} top={0} bottom={96} layoutHeight={942} mouseThrough>
        <image {...frame('inset')} {...everywhere} alpha={0.6} />
        <box centerX={0} centerY={0} width={680} height={892} grow={0.7} mouseThrough>
          <list
            var="goodsList"
            x={59}
            {...page}
            spaceX={13}
            spaceY={18}
            repeatX={5}
            repeatY={7}
            visible={false}
            itemRender={cell}
          />
          <panel var="list_panel" grow={1} x={59} {...page} hScrollBarSkin="" mouseEnabled />
          <image var="l_arrow" skin="uiRes/common1/btn_back.png" x={2} {...arrow} />
          <image var="r_arrow" skin="uiRes/common1/btn_next.png" x={630} {...arrow} />
          <PageDots y={852} />
        </box>
      </box>
      <hbox x={8} bottom={18} height={40} space={6} align="middle">
        <label text="仓库容量：" fontSize={size.normal} color={text.normal} />
        <label var="cur_good_num" text="0/0" fontSize={size.large} bold color={text.amber} />
      </hbox>
      <PrimaryButton var="getAllBtn" label="全部取出" right={0} bottom={2}>
        <image name="getRedDot" skin="uiRes/common1/dot.png" right={-6} top={-6} visible={false} />
      </PrimaryButton>
    </TabPage>
  </view>
);
