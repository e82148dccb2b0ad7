/*
 * Presents a grid of genes to tick, a count of the ticked ones, the expected gain and the buttons
 * to cancel or confirm. The filter menu is the last child, so that it opens over the grid and the
 * buttons instead of under them, and it has the same width of 290 as the button that opens it.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { FilterButton, FilterMenu } from '#content/kit/Filter';
import { frame } from '#content/kit/frames';
import { GeneCell } from '#content/kit/GeneCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { CheckMark } from '#content/kit/toggles';
import { middle, outlined, size, text } from '#content/kit/type';
import { Nothing } from './parts';

/**
 * Five cells fill a row exactly, as 5 * 112 + 4 * 8 = 592, and four rows take 4 * 142 + 3 * 8 =
 * 592 of the list's 600. The tick is visible by default, so code must hide it on cells that are
 * not selected.
 */
const cell = (
  <box width={112} height={142}>
    <GeneCell name="gene" x={10} />
    <image name="tick" skin="uiRes/common1/check_on.png" x={74} y={0} width={38} height={38} />
    <label name="lv" y={110} width={112} height={28} {...middle} fontSize={size.small} {...outlined} />
  </box>
);

/** Decomposes many genes at once. */
export default (
  <view {...screen}>
    <PopUp title="批量分解" height={1000}>
      <FilterButton name="btn_filter" width={290} />
      <hbox right={4} height={48} space={6} align="middle">
        <label text="已选择：" fontSize={size.normal} color={text.normal} />
        <label var="num" text="0/0" fontSize={size.large} bold color={text.amber} />
      </hbox>
      <image {...frame('inset')} y={60} width={612} height={624} alpha={0.6} />
      <list
        var="list_gene"
        x={10}
        y={72}
        width={592}
        height={600}
        repeatX={5}
        spaceX={8}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={cell}
      />
      <Nothing name="none_tips" text="没有可分解的基因" y={250} />
      <html var="txt_gain" x={56} y={700} width={500} height={48} />
      <CheckMark name="check_auto" label="自动分解多余的低星基因" x={130} y={760} width={350} />
      <SecondaryButton var="btn_cancel" label="取 消" x={46} y={824} width={240} height={78} />
      <PrimaryButton var="btn_resolve" label="分 解" x={326} y={824} width={240} height={78} />
      <FilterMenu width={290} />
    </PopUp>
  </view>
);
