import { BoosterPartItem } from '#content/kit/BoosterPartItem';
import { EmptyNote } from '#content/kit/EmptyNote';
import { FilterButton, FilterMenu } from '#content/kit/Filter';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';

/** The catalogue of all parts. */
export default (
  <view {...screen}>
    <PopUp name="main_box" title="零件图鉴" height={960}>
      <FilterButton name="btn_sort_star" width={296} />
      <FilterButton name="btn_sort_level" x={316} width={296} />
      <image {...frame('inset')} y={60} width={612} height={810} alpha={0.6} />
      <list
        var="partList"
        x={21}
        y={74}
        width={570}
        height={784}
        repeatX={3}
        spaceX={75}
        spaceY={6}
        vScrollBarSkin=""
        itemRender={<BoosterPartItem side={132} named />}
      />
      <EmptyNote var="txt_none" sign="armorParts" text="没有符合条件的零件" y={160} width={612} height={560} />
      <FilterMenu width={296} />
    </PopUp>
  </view>
);
