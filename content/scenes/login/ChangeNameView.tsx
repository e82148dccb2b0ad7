/*
 * Asks for a new nickname, typed in or taken from the random button. The pop-up receives the var
 * names for its close button and mask, so code can reach those too.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { size, text } from '#content/kit/type';

/**
 * Field and random button form one centred group: 66 to 546 in a content width of 612.
 */
export default (
  <view {...screen}>
    <PopUp title="修改昵称" height={360} closeVar="closeBtn" maskVar="black">
      <label
        text="请输入1至5个字的新昵称"
        y={24}
        width={612}
        align="center"
        fontSize={size.normal}
        color={text.normal}
      />
      <TextField var="name_input" prompt="请输入您的昵称" x={66} y={78} width={340} align="center" />
      <SecondaryButton var="change_btn" label="随机" x={418} y={78} width={128} height={66} />
      <PrimaryButton var="name_sure" label="确定" width={240} height={80} centerX={0} y={176} />
    </PopUp>
  </view>
);
