import { DangerButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/** The fight overlay: time limit and exit button. */
export default (
  <view {...screen} mouseThrough>
    <box var="clock_box" bottom={56} width={340} height={48} centerX={0}>
      <image {...frame('plate')} width={340} height={48} />
      <label text="副本倒计时:" x={40} height={48} width={160} {...middle} fontSize={size.normal} color={text.normal} />
      <label
        var="timerText"
        text="00:59"
        x={204}
        height={48}
        width={96}
        {...middle}
        fontSize={size.large}
        bold
        color={text.amber}
      />
    </box>
    <DangerButton var="btn_exit" label="退 出" bottom={50} left={20} width={150} height={60} />
  </view>
);
