/*
 * Shows the melting rules in a small centred panel over a mask.
 */
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, screen } from '#content/kit/place';

/**
 * `rule_box` starts empty and keeps a margin of 28 on all four sides: 460 - 56 = 404 and 200 - 56
 * = 144.
 */
export default (
  <view {...screen}>
    <Mask var="black" />
    <box name="main_box" {...screen} mouseThrough>
      <box centerX={0} centerY={0} width={460} height={200} mouseEnabled>
        <image {...frame('tip')} {...everywhere} />
        <box var="rule_box" x={28} y={28} width={404} height={144} />
      </box>
    </box>
  </view>
);
