import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { Window } from '#content/kit/Window';
import { BossPages, WorldBossDetails, worldBoss } from './fieldParts';

/** The world boss list as shown in the safe zone. */
export default (
  <view {...screen}>
    <Mask var="black" beyond />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="首领名录" width={728} height={1074} closeVar="close_btn">
        <BossPages y={0} labels={['一级序列', '二级序列', '三级序列']} />
        <image {...frame('inset')} y={60} width={680} height={914} />
        <list
          var="bossList"
          runtime="Bus/Common/ComboListRunTime"
          x={10}
          y={70}
          width={660}
          height={894}
          repeatX={1}
          vScrollBarSkin=""
          itemRender={worldBoss}
        />
        <WorldBossDetails />
      </Window>
    </box>
  </view>
);
