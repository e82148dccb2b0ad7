/*
 * Draws the tower fight's overlay on top of the battle: a panel with level and rewards under the
 * heroes, announcements in the middle and buttons along the bottom. The containers that cover the
 * screen let touches through, so the battle below stays reachable. The ready count, clock, level
 * notice and last-level notice all sit in _tip and start hidden, so each needs both itself and
 * _tip visible. The two notices share one spot, so showing both would overlap them. The clock ends
 * at y 164, just above the panel at 172.
 */
import { DangerButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { FightButtons } from '../BossCopy/hudParts';
import { besideHeroes, Clock, Digits, ReadyCount } from './hud';

/**
 * The panel's columns are packed closely into this width: _name ends at 174 before _des at 180,
 * _des ends at 470 before the rewards at 484, and _bonus ends at 724. Widening a column means
 * moving its neighbours. The same holds for the level number, whose two digits end at 132 with the
 * next character at 136.
 */
const width = 730;
/** Below the player's heroes. */
const top = 172;

/** The tower overlay: current level, rewards so far and the time limit. */
export default (
  <view {...screen} mouseThrough>
    <box name="record" top={top} width={width} height={142} centerX={0} mouseThrough>
      <image {...frame('tip')} {...everywhere} alpha={0.82} />
      <label
        text="第"
        x={24}
        y={24}
        height={52}
        valign="middle"
        fontSize={size.normal}
        color={text.normal}
        {...heavy}
      />
      <Digits name="_val" x={50} y={24} />
      <label
        text="关"
        x={136}
        y={24}
        height={52}
        valign="middle"
        fontSize={size.normal}
        color={text.normal}
        {...heavy}
      />
      <label var="_name" x={24} y={96} width={150} fontSize={size.small} color={text.amber} {...heavy} />
      <html var="_des" x={180} y={26} width={290} height={90} />
      <label
        var="_exp"
        x={484}
        y={22}
        height={34}
        valign="middle"
        fontSize={size.normal}
        color={text.bright}
        {...heavy}
      />
      <label
        var="_expNum"
        {...pivoted}
        x={670}
        y={39}
        width={100}
        height={40}
        valign="middle"
        overflow="shrink"
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <html var="_bonus" x={484} y={80} width={240} height={34} />
    </box>
    <box var="_tip" {...everywhere} mouseThrough>
      <ReadyCount />
      <Clock {...besideHeroes} />
      <box var="_barrier" width={300} height={100} centerX={0} centerY={150} visible={false}>
        <image {...frame('plate')} width={300} height={100} />
        <label text="第" x={56} height={100} valign="middle" fontSize={size.title} color={text.bright} {...heavy} />
        <Digits name="_barrierNum" x={108} y={24} />
        <label text="关" x={206} height={100} valign="middle" fontSize={size.title} color={text.bright} {...heavy} />
      </box>
      <box var="_reward" width={420} height={100} centerX={0} centerY={150} visible={false}>
        <image {...frame('plate')} width={420} height={100} />
        <label
          text="楼顶首领 · 最后一关"
          width={420}
          height={100}
          {...middle}
          fontSize={size.title}
          color={text.amber}
          {...heavy}
        />
      </box>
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
    <FightButtons name="list_help" right={267} bottom={36} />
    <DangerButton var="btn_exit" left={20} bottom={50} width={150} height={60} />
    <SecondaryButton var="btn_victoryRay" right={20} bottom={50} width={170} height={60} labelSize={size.normal} />
  </view>
);
