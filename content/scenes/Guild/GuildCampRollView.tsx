import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/** Offers the dice roll, or shows the feast's rewards. */
export default (
  <view {...screen}>
    <PopUp title="摇点抽奖" height={540}>
      <image var="feast" skin="uiRes/guildCamp/feast.png" x={4} y={8} />
      <image var="dice" skin="uiRes/guildCamp/dice.png" centerX={0} y={20} width={200} height={200} />
      <label
        var="des"
        x={36}
        y={244}
        width={540}
        height={96}
        {...middle}
        wordWrap
        leading={10}
        fontSize={size.normal}
        color={text.bright}
      />
      <PrimaryButton var="btn_yes" label="确 认" centerX={0} y={360} width={240} height={76} />
    </PopUp>
  </view>
);
