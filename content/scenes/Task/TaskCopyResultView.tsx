import { PrimaryButton } from '../../kit/buttons';
import { PopUp } from '../../kit/PopUp';
import { screen } from '../../kit/place';
import { middle, size, text } from '../../kit/type';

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
      <PrimaryButton var="btn_sure" label="确 认" y={210} width={240} centerX={0} />
    </PopUp>
  </view>
);
