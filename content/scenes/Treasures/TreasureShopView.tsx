/*
 * Lays out a shop page with a merchant banner on top and a three-column list of goods below. The
 * remaining time comes from the shared TimeLeft, whose text code reaches as txt_time. Code fills
 * each cell through the names in the goods template.
 */
import { Centred } from '#content/kit/Centred';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { everywhere, screen } from '#content/kit/place';
import { stretch } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';
import { TimeLeft } from './parts';

/**
 * Three cells and two 10 px gaps fill the page exactly: 3 * 220 + 2 * 10 = 680.
 */
const width = 220;

/**
 * The numbers passed to stretch lie in the gaps between rows: 46 between title and item, 154
 * between item and limit, and 186 where the price plate starts. Moving a row means moving its
 * number too. The soldOut box comes last so that it covers everything else in the cell, and it
 * starts hidden.
 */
const goods = (
  <box width={width} height={248} layoutHeight={248}>
    {stretch(
      <>
        <image {...frame('tip')} {...everywhere} />
        <label
          name="title"
          y={12}
          width={width}
          height={32}
          {...middle}
          fontSize={size.normal}
          bold
          color={text.bright}
        />
        <ItemCell x={58} y={48} size={104} />
        <label name="limit" y={156} width={width} height={28} {...middle} fontSize={size.small} color={text.normal} />
        <image {...frame('btn_amber')} x={18} y={186} width={184} height={52} />
        <Centred x={18} y={186} width={184} height={50}>
          <image name="coin" width={34} height={34} />
          <label name="price" fontSize={size.normal} bold />
        </Centred>
        <box name="soldOut" {...everywhere} visible={false}>
          <image {...frame('mask')} {...everywhere} alpha={0.66} />
          <label
            text="已售罄"
            y={70}
            width={width}
            height={60}
            {...middle}
            fontSize={size.title}
            color={text.red}
            {...heavy}
          />
        </box>
      </>,
      [46, 154, 186],
    )}
  </box>
);

/**
 * The banner is 260 px high and the list starts at 274. The list is also tied to the bottom, so it
 * takes whatever height the page has left.
 */
export default (
  <view {...screen}>
    <TabPage>
      <image skin="uiRes/imgs/img_merchant_bg.png" width={680} height={260} />
      <image skin="hero_pics/npc_shangren.png" x={424} y={4} width={220} height={256} />
      <label text="流浪商人" x={30} y={26} fontSize={48} {...golden} />
      <label
        text="“路过就是缘分，卖完这车我就走。”"
        x={24}
        y={104}
        fontSize={size.normal}
        color={text.bright}
        {...outlined}
      />
      <TimeLeft x={32} y={172} />
      <list
        var="list_goods"
        top={274}
        bottom={0}
        width={680}
        repeatX={3}
        spaceX={10}
        spaceY={10}
        cellGrowth={1.4}
        vScrollBarSkin=""
        itemRender={goods}
      />
    </TabPage>
  </view>
);
