/*
 * Draws the experience run's overlay above the battle, sharing the clock and ready count with the
 * tower. The rating panel and the run's figures are two boxes of equal size and position, so the
 * figures in _tip2 appear on the panel's lower strip yet can be shown or hidden apart from it.
 * Moving or resizing one box means doing the same to the other.
 */
import { DangerButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { SideButton } from '../BossCopy/hudParts';
import { besideHeroes, Clock, ReadyCount } from '../Dungeons/hud';

/**
 * Used by both stacked boxes and by the dividing line. The _bgEff box measures 400 by 236 at half
 * scale, so it covers exactly the 200 by 118 rating picture at the same corner.
 */
const width = 730;
/** Below the player's heroes. */
const top = 172;
/**
 * Common style of the three figures below the line at y 140; they end at 192, inside the 200-high
 * box. _cycle sets its color after the spread, so amber wins.
 */
const fact = { y: 148, height: 44, valign: 'middle', fontSize: size.normal, color: text.bright, ...heavy } as const;

/** The run overlay: current rating, rewards so far and remaining time. */
export default (
  <view {...screen} mouseThrough>
    <box var="_record" top={top} width={width} height={200} centerX={0} mouseThrough>
      <image {...frame('tip')} {...everywhere} alpha={0.82} />
      <box name="box_val" x={12} y={12} width={200} height={118}>
        <image var="_val" width={200} height={118} />
      </box>
      <box var="_bgEff" x={12} y={12} width={400} height={236} scaleX={0.5} scaleY={0.5} />
      <html var="_des" x={224} y={26} width={490} height={36} />
      <label text="当前评级经验" x={224} y={78} height={40} valign="middle" fontSize={size.small} color={text.dim} />
      <label
        var="_expNum"
        {...pivoted}
        x={452}
        y={98}
        width={150}
        height={44}
        valign="middle"
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <box var="expEndPoint" x={410} y={98} width={0} height={0} scaleX={0.4} scaleY={0.4} />
      <image {...frame('line')} y={140} width={width} />
    </box>
    <box var="_tip2" top={top} width={width} height={200} centerX={0} mouseThrough>
      <label var="_cycle" x={26} width={140} {...fact} color={text.amber} />
      <label var="_kill" x={180} width={230} {...fact} />
      <label var="_allExp" x={420} width={300} {...fact} />
    </box>
    <box var="_tip" {...everywhere} mouseThrough>
      <ReadyCount />
      <Clock {...besideHeroes} />
    </box>
    <label
      var="inspire"
      bottom={144}
      width={500}
      height={40}
      centerX={0}
      {...middle}
      fontSize={size.normal}
      color={text.green}
      {...heavy}
    />
    <SideButton var="btn_inspire" skin="uiRes/headicon/icon_hearten.png" label="鼓 舞" right={124} bottom={36} />
    <SideButton var="btn_chat" skin="uiRes/headicon/icon_chat.png" label="聊 天" right={12} bottom={36} />
    <DangerButton var="btn_exit" label="退 出" left={20} bottom={50} width={150} height={60} />
  </view>
);
