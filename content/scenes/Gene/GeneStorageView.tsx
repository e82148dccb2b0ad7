import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { FilterButton, FilterMenu } from '#content/kit/Filter';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Nothing, tickCell } from './parts';

/** The gene storage. */
export default (
  <view {...screen}>
    <PopUp title="基因仓库" height={1000}>
      <hbox x={4} height={48} space={6} align="middle">
        <label text="容量:" fontSize={size.normal} color={text.normal} />
        <label var="num" text="0/0" fontSize={size.normal} bold color={text.amber} />
      </hbox>
      <FilterButton name="btn_star" x={168} width={190} />
      <FilterButton name="btn_level" x={366} width={246} />
      <image {...frame('inset')} y={60} width={612} height={740} alpha={0.6} />
      <list
        var="list_gene"
        x={4}
        y={68}
        width={604}
        height={724}
        repeatX={2}
        spaceX={8}
        spaceY={4}
        vScrollBarSkin=""
        itemRender={tickCell}
      />
      <Nothing name="none_tips" text="仓库中没有符合条件的基因" y={300} />
      <SecondaryButton var="btn_state" label="批量取出" y={820} width={240} height={78} centerX={0} />
      <SecondaryButton var="btn_repository" label="取 消" x={46} y={820} width={240} height={78} />
      <PrimaryButton var="btn_decompose" label="取 出" x={326} y={820} width={240} height={78} />
      <FilterMenu width={246} />
    </PopUp>
  </view>
);
