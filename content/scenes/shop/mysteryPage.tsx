/*
 * Provides a page builder for shops that differ in banner and cell class, and the layout of one
 * item. `mysteryPage` takes `render` out of its settings and hands the rest to `Banner`, then
 * gives `render` to each list cell as its runtime class. The page's cells and `mysteryGoods` both
 * take their size from `goodsSize`. The refresh button has two looks: its free label, and
 * `box_cost` on top, which starts hidden and ignores the mouse so that taps still reach the
 * button.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { stretch } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';
import { Banner, price, SoldOut } from './parts';

/**
 * All fields except `render` are spread into `Banner`, so a field added here goes there too unless
 * it is taken out first.
 */
interface PageSettings {
  /**
   * Part of the banner's file name: `water` loads `uiRes/shop/banner_water.png`.
   */
  readonly picture: string;
  readonly title: string;
  /**
   * Second, smaller line of the banner.
   */
  readonly words: string;
  /** Runtime class of a cell. */
  readonly render: string;
}

/**
 * Keeps the list's cells and the item layout equal. If they differed, items would overlap or leave
 * gaps. Two columns and the gap of 16 fill 680.
 */
const goodsSize = { width: 332, height: 172 };

/** A shop for one rare currency, whose goods change every day. */
export const mysteryPage = ({ render, ...banner }: PageSettings) => (
  <view {...screen}>
    <TabPage>
      <Banner {...banner} />
      <box var="box_help" x={612} y={12} width={52} height={52} mouseEnabled>
        <image skin="uiRes/common1/btn_help.png" x={4} y={4} width={44} height={44} />
      </box>
      <list
        var="shopList"
        top={168}
        bottom={128}
        width={680}
        repeatX={2}
        spaceX={16}
        spaceY={12}
        vScrollBarSkin=""
        cellGrowth={1.5}
        itemRender={<box runtime={render} {...goodsSize} layoutHeight={goodsSize.height} />}
      />
      <label
        var="txt_time"
        x={20}
        bottom={40}
        width={400}
        height={40}
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <box x={420} bottom={14} width={240} height={90} mouseThrough>
        <PrimaryButton var="btn_fresh" label="免费刷新" width={240} height={84}>
          <box var="box_cost" width={240} height={84} mouseEnabled={false} visible={false}>
            <Centred width={240} height={80}>
              <label text="刷新" {...price} />
              <image var="img_gold" width={34} height={34} />
              <label var="txt_freshCost" {...price} />
            </Centred>
          </box>
        </PrimaryButton>
      </box>
    </TabPage>
  </view>
);

/** An item of a mystery shop. */
export const mysteryGoods = (
  <view {...goodsSize}>
    {stretch(
      <>
        <image {...frame('row')} {...goodsSize} />
        <image var="img_bg" skin="uiRes/headicon/ty_quality_white.png" x={16} y={18} width={110} height={110} />
        <image var="img_icon" x={26} y={28} width={90} height={90} />
        <label
          var="txt_title"
          x={138}
          y={24}
          width={184}
          height={60}
          valign="middle"
          overflow="shrink"
          fontSize={size.normal}
          bold
          color={text.bright}
          {...outlined}
        />
        <box var="box_price" x={136} y={104} width={184} height={48}>
          <image {...frame('btn_amber')} width={184} height={48} />
          <Centred width={184} height={46}>
            <image var="img_gold" width={32} height={32} />
            <label var="txt_price" {...price} />
          </Centred>
        </box>
        <image var="img_soldout_mask" {...frame('mask')} {...goodsSize} alpha={0.45} visible={false} />
        <SoldOut var="img_soldOut" x={153} y={99} />
      </>,
      [10, 98],
    )}
  </view>
);
