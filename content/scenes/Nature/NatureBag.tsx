/*
 * Lays out the talent stone bag as pages that move sideways, with a row of page dots below and
 * filters above. `panel_list` holds whole pages, and each page holds its own inner list of stone
 * cells. The `PageList` script receives both outer lists by their `var` names, so renaming either
 * one means changing the script's props too. The filters come after the bag area so that they draw
 * above it.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { DropDown } from '#content/kit/DropDown';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { FilterName } from './parts';

/**
 * The stone grid fills this width exactly: five cells of 92 and four gaps of 45 make 640. Seven
 * rows of 92 with six gaps of 18 take 752 of the 760 height.
 */
const page = { width: 640, height: 760 };
/**
 * Six dots of 28 with five gaps of 18 make the 258 width of `page_list`, so a new dot size or
 * count needs a new width there.
 */
const dot = { width: 28, height: 28 };

/**
 * One cell of `panel_list`, which is a full page. The inner list is found by `name`, because a
 * `var` would be shared by all repeated pages.
 */
const stones = (
  <box {...page} layoutHeight={page.height}>
    <list
      name="list"
      width={page.width}
      top={0}
      bottom={0}
      layoutHeight={page.height}
      spreadsRows
      enlargesCells
      repeatX={5}
      repeatY={7}
      spaceX={45}
      spaceY={18}
      itemRender={<box runtime="Bus/Nature/view/NatureBagRender" width={92} height={92} layoutHeight={92} />}
    />
  </box>
);

/**
 * Both pictures have the same place and size, so `_selected` covers the plain dot while it is
 * visible.
 */
const indicator = (
  <box {...dot}>
    <image skin="uiRes/common1/radio.png" {...dot} />
    <image name="_selected" skin="uiRes/common1/radio_on.png" {...dot} />
  </box>
);

/** The talent stones that no hero wears. */
export default (
  <scene {...screen}>
    <TabPage>
      <box left={0} right={0} top={74} bottom={96} mouseThrough>
        <image {...frame('inset')} {...everywhere} alpha={0.6} />
        <box centerX={0} top={24} bottom={24} width={page.width} mouseThrough>
          <list
            var="panel_list"
            width={page.width}
            top={0}
            bottom={60}
            cellGrowth={1.5}
            repeatX={6}
            repeatY={1}
            hScrollBarSkin=""
            itemRender={stones}
            scripts={[{ runtime: 'Bus/Common/PageList', props: { list: '@panel_list', pageList: '@page_list' } }]}
          />
          <list
            var="page_list"
            centerX={0}
            bottom={8}
            width={258}
            height={dot.height}
            spaceX={18}
            repeatX={6}
            repeatY={1}
            itemRender={indicator}
          />
        </box>
      </box>
      <FilterName label="类型" x={8} />
      <DropDown name="combox_type" x={70} width={200} rows={3} />
      <FilterName label="序列" x={330} />
      <DropDown name="combox_career" x={392} width={280} rows={6} />
      <label var="bag_num" x={8} bottom={18} height={40} valign="middle" fontSize={size.normal} color={text.normal} />
      <SecondaryButton var="btn_Decom" label="分 解" right={0} bottom={2} width={220} />
    </TabPage>
  </scene>
);
