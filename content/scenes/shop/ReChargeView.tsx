/*
 * Shows recharge products in two columns below a banner. Each `product` card stacks a picture, the
 * gain, a bonus flag, a list of gifts and the price. The list is anchored to the page's top and
 * bottom, so a taller screen shows more of it. Nodes for the different bonus cases are all
 * present, and code picks between them.
 */
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { stretch } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { Banner, FlagWords, itemCell } from './parts';

/**
 * Two cards and the gap of 16 add up to the page width: 2 * 332 + 16 = 680.
 */
const cell = { width: 332, height: 282 };

/**
 * `first` and `again` share one place and the first is visible at the start, so changing the case
 * means switching both, or the flags overlap. `caption` exists in `bonus` and in `gifts` and must
 * be looked up from its own box. Gift cells of 62 are small enough for `itemCell` to wrap the item
 * in a box, and three of them take 202 of the list's 210. The price is a plain label over an amber
 * image, not a button node.
 */
const product = (
  <box {...cell} layoutHeight={cell.height}>
    {stretch(
      <>
        <image {...frame('row')} {...cell} />
        <image name="src" x={91} y={34} width={150} height={130} />
        <label
          name="tips"
          y={10}
          width={332}
          height={36}
          {...middle}
          fontSize={size.normal}
          bold
          color={text.amber}
          {...outlined}
        />
        <label
          name="gain"
          x={200}
          y={120}
          width={118}
          height={34}
          align="right"
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.bright}
          {...outlined}
        />
        <box name="bonus" x={6} y={46} width={110} height={70}>
          <image name="first" skin="uiRes/shop/flag_first.png" />
          <image name="again" skin="uiRes/shop/flag_extra.png" visible={false} />
          <FlagWords name="caption" />
          <label
            name="num"
            x={4}
            y={36}
            width={100}
            height={30}
            valign="middle"
            fontSize={size.small}
            bold
            color={text.green}
            {...outlined}
          />
        </box>
        <box name="gifts" x={12} y={164} width={200} height={66}>
          <label
            name="caption"
            width={92}
            height={62}
            valign="middle"
            overflow="shrink"
            fontSize={size.small}
            color={text.normal}
          />
          <list name="items" x={96} width={210} height={62} repeatY={1} spaceX={8} itemRender={itemCell(62)} />
        </box>
        <image {...frame('btn_amber')} x={66} y={230} width={200} height={46} />
        <label
          name="price"
          x={66}
          y={230}
          width={200}
          height={44}
          {...middle}
          fontSize={size.normal}
          bold
          color={text.onAmber}
        />
      </>,
      [44, 162, 228],
    )}
  </box>
);

/** Diamonds for real money. */
export default (
  <view {...screen}>
    <TabPage>
      <Banner picture="recharge" title="钻石充值" words="每一档首次购买都有惊喜" />
      <list
        var="list_goods"
        top={166}
        bottom={0}
        width={680}
        repeatX={2}
        spaceX={16}
        spaceY={10}
        cellGrowth={1.4}
        vScrollBarSkin=""
        itemRender={product}
      />
    </TabPage>
  </view>
);
