import { ComboList } from '#content/kit/ComboList';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { BossPages, TriesPanel, WorldBossDetails, worldBoss } from './fieldParts';

/** Bosses that all players share, in three tiers. */
export default (
  <view {...screen}>
    <TabPage>
      <TriesPanel caption="疲劳值：" value="plVal" valueX={120} note="每天5:00重置权限次数" />
      <BossPages y={104} labels={['一级序列', '二级序列', '三级序列']} />
      <ComboList name="bossList" row={worldBoss} top={164} rest="uiRes/imgs/img_hunt_world.jpg" />
      <WorldBossDetails />
    </TabPage>
  </view>
);
