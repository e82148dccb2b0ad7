import { frame } from '../../kit/frames';
import { screen } from '../../kit/place';
import { TabPage } from '../../kit/TabPage';
import { size, text } from '../../kit/type';
import { BossPages, WorldBossDetails, worldBoss } from './fieldParts';

const line = { height: 40, valign: 'middle', fontSize: size.normal } as const;

/** Bosses that all players share, in three tiers. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={680} height={88} alpha={0.7} />
      <label text="疲劳值：" x={24} y={8} {...line} color={text.normal} />
      <label var="plVal" x={120} y={8} {...line} bold color={text.bright} />
      <label
        text="每天5:00重置权限次数"
        x={24}
        y={46}
        height={32}
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <button
        var="btn_vip"
        skin="uiRes/main-view/icon_sys_guibin.png"
        stateNum={1}
        x={520}
        y={4}
        width={80}
        height={80}
      />
      <box var="rule_tips" x={608} y={16} width={56} height={56} mouseEnabled>
        <image skin="uiRes/common1/btn_help.png" width={56} height={56} />
      </box>
      <BossPages y={104} labels={['一级序列', '二级序列', '三级序列']} />
      <image {...frame('inset')} top={164} bottom={0} width={680} />
      <list
        var="bossList"
        runtime="Bus/Common/ComboListRunTime"
        x={10}
        top={174}
        bottom={10}
        width={660}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={worldBoss}
      />
      <WorldBossDetails />
    </TabPage>
  </view>
);
