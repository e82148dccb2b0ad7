import { DangerButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { besideHeroes, Clock, ReadyCount } from '../Dungeons/hud';

/** Below the player's heroes. */
const top = 172;

/** The lair's fight overlay: stage, timer and next unlock. */
export default (
  <view {...screen} mouseThrough>
    <box top={top} width={520} height={56} centerX={0}>
      <image {...frame('plate')} {...everywhere} />
      <label var="_title" width={520} height={56} {...middle} fontSize={size.large} color={text.amber} {...heavy} />
    </box>
    <Clock {...besideHeroes} />
    <ReadyCount />
    <box var="box_reward" right={20} bottom={42} width={500} height={76}>
      <image {...frame('tip')} {...everywhere} alpha={0.82} />
      <image var="unlock_icon" x={14} y={8} width={60} height={60} />
      <html var="div_pass" x={86} y={26} width={404} height={30} />
    </box>
    <DangerButton var="btn_exit" label="退出" left={20} bottom={50} width={150} height={60} />
  </view>
);
