/*
 * Lays out the death dialog: who killed the player, a fatigue line, and a choice between reviving
 * in the safe zone or on the spot. The killer, the fatigue, the countdown and the price are empty
 * labels to be filled through their `var` names.
 */
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Spans the full 612 of the inset, so the three centred lines share one axis.
 */
const line = { width: 612, ...middle } as const;
/**
 * Shared by both choices, which differ in `x`: 12 to 292 and 320 to 600. They end at 316, and
 * `countL` follows at 326 under the safe zone button, with the same left edge and width.
 */
const button = { y: 232, width: 280, height: 84 };

/**
 * `btn_here` builds its caption from children, since it needs an icon and a price beside the text:
 * 30 to 160, 168 to 208 and 212 to 272 of its 280. In `costL`, `align` comes after the spread so
 * that it wins and the price stays next to the icon.
 */
export default (
  <view {...screen}>
    <Mask beyond />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="你已阵亡" height={464} closeVar="btn_close">
        <image {...frame('inset')} width={612} height={196} alpha={0.6} />
        <label text="击败你的是" y={18} height={36} {...line} fontSize={size.normal} color={text.normal} />
        <label var="killerL" y={58} height={48} {...line} fontSize={size.title} bold color={text.red} />
        <label var="fatigueL" y={122} height={40} {...line} fontSize={size.normal} color={text.amber} />
        <SecondaryButton var="btn_safe" label="安全区复活" x={12} {...button} />
        <label
          var="countL"
          x={12}
          y={326}
          width={280}
          height={32}
          {...middle}
          fontSize={size.normal}
          color={text.dim}
        />
        <PrimaryButton var="btn_here" x={320} {...button}>
          <label text="原地复活" x={30} width={130} height={80} {...captions.primary} />
          <image var="costIcon" x={168} y={22} width={40} height={40} />
          <label var="costL" x={212} width={60} height={80} {...captions.primary} align="left" />
        </PrimaryButton>
      </Window>
    </box>
  </view>
);
