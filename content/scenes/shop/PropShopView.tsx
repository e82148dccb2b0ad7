import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { Banner, goodsCell } from './parts';

/** The general item shop. */
export default (
  <view {...screen}>
    <TabPage>
      <Banner picture="prop" title="道具商店" words="缺什么，就带什么走" />
      <list
        var="geneList"
        x={0}
        top={166}
        bottom={0}
        width={680}
        repeatX={2}
        spaceX={16}
        spaceY={12}
        vScrollBarSkin=""
        itemRender={goodsCell()}
      />
    </TabPage>
  </view>
);
