/*
 * Draws a boss's name, level, health and respawn countdown around the point 0, 0, so negative y
 * values lie above the head. The health bar and the countdown cover nearly the same area, at y -34
 * and -36, so code has to show one at a time. The defeated label sits higher, at -104, and stays
 * clear of the name at -70.
 */
import { heavy, size, text } from '#content/kit/type';

const picture = (name: string) => `uiRes/unpack-imgs/${name}.png`;

/** Shown above a boss on a map. The origin is its head. */
export default (
  <view>
    <box x={-150} y={-70} width={300} height={32}>
      <hbox centerX={0} space={8} align="bottom">
        <label var="bossName" fontSize={size.normal} color={text.amber} {...heavy} />
        <label var="bossLv" fontSize={size.small} color={text.bright} {...heavy} />
      </hbox>
    </box>
    <box var="hpBox" x={-100} y={-34} width={200} height={28}>
      <image skin={picture('boss_frame')} width={200} height={28} />
      <image var="hp_bar" skin={picture('enemy_hp_bar')} x={18} y={9} width={164} height={10} />
    </box>
    <label
      var="liveStateLabel"
      text="已击败"
      x={-100}
      y={-104}
      width={200}
      align="center"
      fontSize={size.normal}
      color={text.red}
      {...heavy}
    />
    <box var="countDownBox" x={-125} y={-36} width={250} height={30}>
      <label text="复活倒计时:" width={138} align="right" fontSize={size.small} color={text.bright} {...heavy} />
      <label var="countdownLabel" x={144} fontSize={size.small} color={text.amber} {...heavy} />
    </box>
  </view>
);
