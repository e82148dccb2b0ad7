/*
 * Fills a 420 px high PopUp with a centred two-line hint and a confirm button, which code reaches
 * as sure. The line break in the hint is part of the string.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

export default (
  <view {...screen}>
    <PopUp title="提示" height={420}>
      <label
        text={'弹窗从中心弹出。\n点击空白处或右上角关闭。'}
        y={70}
        width={612}
        align="center"
        leading={14}
        fontSize={size.normal}
        color={text.normal}
      />
      <PrimaryButton var="sure" label="确定" x={206} y={220} />
    </PopUp>
  </view>
);
