/*
 * Draws the boss health display near the top of the screen: head, name, layered health bar and a
 * count. The boxes around it let clicks pass through to the scene below, while `headBox` takes
 * clicks itself.
 */
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { StackedBar } from '#content/kit/StackedBar';
import { heavy, size, text } from '#content/kit/type';

/**
 * Order matters here. The head is declared last, so its 104 pixels cover the left ends of the
 * plate, which starts at 60, and of the bar, which starts at 92. The name starts at 116 to stay
 * clear of it. `countL` lies on the right end of the bar, so it must follow it.
 */
export default (
  <view {...screen} mouseThrough>
    <box var="box" top={137} centerX={0} width={580} height={104} mouseThrough>
      <box y={22} width={580} height={104} mouseThrough>
        <image {...frame('plate')} x={60} y={8} width={520} height={40} />
        <label
          var="nameL"
          x={116}
          y={8}
          height={40}
          valign="middle"
          fontSize={size.normal}
          color={text.bright}
          {...heavy}
        />
        <StackedBar name="hpBar" x={92} y={50} width={480} height={36} />
        <label
          var="countL"
          x={480}
          y={50}
          width={80}
          height={36}
          align="right"
          valign="middle"
          fontSize={size.large}
          color={text.amber}
          {...heavy}
        />
        <box var="headBox" width={104} height={104} mouseEnabled>
          <image skin="uiRes/headicon/ty_quality_red.png" width={104} height={104} />
          <image var="headIcon" width={86} height={86} x={9} y={9} />
        </box>
      </box>
    </box>
  </view>
);
