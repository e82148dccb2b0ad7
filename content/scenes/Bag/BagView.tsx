/*
 * Lays out a tab page with a grid of goods, a row of page dots, a count of used space and a melt
 * button. `goodsList` starts hidden, and `list_panel` takes the same `page` size, so a change to
 * `page` resizes both.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { GoodsCell } from '#content/kit/GoodsCell';
import { everywhere } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, size, text } from '#content/kit/type';

/** A page holds seven rows of five. */
const page = { width: 610, height: 800 };
/**
 * Six gaps of 26 leave 644 of the 800 height, 92 for each of seven rows. Four gaps of 37 leave 462
 * of the 610 width, just over 92 for each of five columns.
 */
const gap = { spaceX: 37, spaceY: 26 };
/**
 * Six dots with five gaps of 18 fill the 258 width of `page_list` exactly.
 */
const dot = { width: 28, height: 28 };

/**
 * The expiry mark starts hidden. Its text holds a line break, so the two characters stand one
 * above the other.
 */
const cell = (
  <GoodsCell>
    <box name="lab_bg" visible={false}>
      <image skin="uiRes/equipbuild/tab_suit_a.png" />
      <label
        text={'过\n期'}
        width={30}
        height={52}
        {...middle}
        fontSize={size.small}
        leading={-2}
        color={text.bright}
      />
    </box>
  </GoodsCell>
);

/**
 * `_selected` comes second and has the same size, so while visible it covers the plain dot.
 */
const indicator = (
  <box {...dot}>
    <image skin="uiRes/common1/radio.png" {...dot} />
    <image name="_selected" skin="uiRes/common1/radio_on.png" {...dot} />
  </box>
);

/** The pages of the bag and of the storage. */
export default (
  <view width={750} height={1334}>
    <TabPage>
      <box left={0} right={0} top={0} bottom={96} layoutHeight={942} mouseThrough>
        <image {...frame('inset')} {...everywhere} alpha={0.6} />
        <box centerX={0} centerY={0} width={page.width} height={882} grow={0.8} mouseThrough>
          <list
            var="goodsList"
            {...page}
            {...gap}
            repeatX={5}
            repeatY={7}
            enlargesCells
            visible={false}
            itemRender={cell}
          />
          <panel var="list_panel" grow={1} {...page} hScrollBarSkin="" mouseEnabled />
          <list
            var="page_list"
            sink={1}
            centerX={0}
            y={838}
            width={258}
            height={dot.height}
            spaceX={18}
            repeatY={1}
            itemRender={indicator}
          />
        </box>
      </box>
      <hbox x={8} bottom={18} height={40} space={6} align="middle">
        <label text="背包容量：" fontSize={size.normal} color={text.normal} />
        <label var="cur_good_num" text="0/0" fontSize={size.large} bold color={text.amber} />
      </hbox>
      <SecondaryButton var="melt" label="装备回收" right={0} bottom={2} />
    </TabPage>
  </view>
);
