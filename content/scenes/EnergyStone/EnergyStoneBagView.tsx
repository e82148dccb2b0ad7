/*
 * Lays out the bag page as a scrolling panel for the stones, a row of page dots under it, and a
 * count and a bulk button along the bottom edge. The main box stops 96 above the bottom, which
 * keeps that strip free for the count and button.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';

/**
 * The width is shared with the box around the panel. At 796 high, the panel ends 44 above the dots
 * at y 840.
 */
const page = { width: 647, height: 796 };
/**
 * Six dots fill the 258 wide list exactly: 6 × 28 + 5 × 18 = 258.
 */
const dot = { width: 28, height: 28 };

const indicator = (
  <box {...dot}>
    <image skin="uiRes/common1/radio.png" {...dot} />
    <image name="btn" skin="uiRes/common1/radio_on.png" {...dot} />
  </box>
);

/** The stones that no hero wears. */
export default (
  <view {...screen}>
    <TabPage>
      <box left={0} right={0} top={0} bottom={96} layoutHeight={942} mouseThrough>
        <image {...frame('inset')} {...everywhere} alpha={0.6} />
        <box centerX={4} centerY={0} width={page.width} height={880} grow={0.8} mouseThrough>
          <panel var="list_panel" grow={1} {...page} hScrollBarSkin="" mouseEnabled />
          <list
            var="page_list"
            sink={1}
            centerX={-4}
            y={840}
            width={258}
            height={dot.height}
            spaceX={18}
            repeatY={1}
            itemRender={indicator}
          />
        </box>
      </box>
      <label var="bag_num" x={8} bottom={18} height={40} valign="middle" fontSize={size.normal} color={text.normal} />
      <SecondaryButton var="btn_Decom" label="批量分解" right={0} bottom={2} width={220} />
    </TabPage>
  </view>
);
