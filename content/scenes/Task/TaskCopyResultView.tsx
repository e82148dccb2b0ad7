import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/** The result of a task fight. */
export default (
  <view {...screen}>
    <PopUp title="任务完成" height={380}>
      <image skin="uiRes/battle/img_checkpoint_battle.png" centerX={0} y={20} />
      <label
        var="content_text"
        y={130}
        width={612}
        height={60}
        {...middle}
        fontSize={size.large}
        bold
        color={text.bright}
      />
      <PrimaryButton var="btn_sure" label="确 认" bottom={10} width={240} centerX={0} />
    </PopUp>
  </view>
);
