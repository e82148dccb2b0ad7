import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { EmptyPage } from '#content/kit/EmptyNote';
import { FilterButton, FilterMenu } from '#content/kit/Filter';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { geneRow } from './parts';

/** The genes that no hero has absorbed. */
export default (
  <scene {...screen}>
    <TabPage>
      <hbox x={4} y={0} height={48} space={6} align="middle">
        <label text="背包容量:" fontSize={size.normal} color={text.normal} />
        <label var="num" text="0/0" fontSize={size.large} bold color={text.amber} />
      </hbox>
      <FilterButton name="btn_star" x={234} width={190} />
      <FilterButton name="btn_level" x={434} width={246} />
      <image {...frame('inset')} left={0} right={0} top={62} bottom={100} alpha={0.6} />
      <list
        var="list_gene"
        x={10}
        top={72}
        bottom={108}
        width={660}
        repeatX={1}
        spaceY={2}
        vScrollBarSkin=""
        itemRender={geneRow(660)}
      />
      <EmptyPage name="none_tips" sign="gene" text="暂未拥有基因组" />
      <SecondaryButton var="btn_repository" label="基因仓库" x={60} bottom={4} width={250} height={78} />
      <PrimaryButton var="btn_decompose" label="批量分解" x={370} bottom={4} width={250} height={78} />
      <FilterMenu width={246} />
    </TabPage>
  </scene>
);
