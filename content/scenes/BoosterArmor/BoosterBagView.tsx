/*
 * Lays out a paged grid of parts between two arrows, with the used space and a star filter above
 * and three buttons below. `PartPages` supplies the grid, here with seven rows. `FilterMenu` comes
 * last, so it opens over the rest of the page.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { FilterButton, FilterMenu } from '#content/kit/Filter';
import { frame } from '#content/kit/frames';
import { pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { PartPages } from './parts';

/**
 * The left arrow is the same picture mirrored by `scaleX`. The x values 24 and 656 are equally far
 * from the edges of the 680 width.
 */
const arrow = { skin: 'uiRes/common2/ty_btn_arrow_01.png', ...pivoted, y: 486, width: 40, height: 40 } as const;
/**
 * Gives the caption and the count the same height and text size, so they read as one line.
 */
const line = { height: 48, valign: 'middle', fontSize: size.normal } as const;

/** The parts that no hero wears. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[62, 945]}>
      <label text="容量" x={8} {...line} color={text.normal} />
      <label var="cur_good_num" x={68} {...line} bold color={text.bright} />
      <FilterButton name="btn_sort_star" x={480} width={200} />
      <image {...frame('inset')} y={58} width={680} height={892} alpha={0.6} />
      <box y={70} width={680} height={866} sink={0.25} grow={0.5} mouseThrough>
        <PartPages rows={7} y={0} />
      </box>
      <image var="l_arrow" {...arrow} x={24} scaleX={-1} mouseEnabled />
      <image var="r_arrow" {...arrow} x={656} mouseEnabled />
      <SecondaryButton var="btn_getWay" label="获取零件" y={964} />
      <SecondaryButton var="composeAllBtn" label="一键合成" x={240} y={964}>
        <Dot name="getRedDot" x={176} y={-6} />
      </SecondaryButton>
      <PrimaryButton var="insertAllBtn" label="一键镶嵌" x={480} y={964}>
        <Dot name="getRedDot" x={176} y={-6} />
      </PrimaryButton>
      <FilterMenu width={200} />
    </TabPage>
  </view>
);
