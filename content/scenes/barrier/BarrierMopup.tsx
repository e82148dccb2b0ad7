import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { awardCell } from './parts';

/** Rewards of the layers that were swept without a fight. */
export default (
  <view {...screen}>
    <PopUp title="扫荡奖励" height={800}>
      <image {...frame('inset')} width={612} height={592} alpha={0.6} />
      <list
        var="list_reward"
        x={14}
        y={14}
        width={584}
        height={564}
        repeatX={5}
        spaceX={8}
        spaceY={4}
        vScrollBarSkin=""
        itemRender={awardCell({ ground: true })}
      />
      <PrimaryButton var="btn_do" label="确定" y={612} width={270} height={76} centerX={0} />
    </PopUp>
  </view>
);
