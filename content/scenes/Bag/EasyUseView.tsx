import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/** An item that has just come and can be used at once. */
export default (
  <view {...screen} mouseThrough>
    <box name="main_box" {...screen} mouseThrough>
      <box x={474} y={742} width={230} height={282} mouseEnabled>
        <image {...frame('panel')} {...everywhere} />
        <label
          var="g_name"
          x={20}
          y={16}
          width={164}
          height={40}
          {...middle}
          overflow="shrink"
          fontSize={size.normal}
          bold
          {...outlined}
        />
        <image var="g_frame" x={60} y={62} width={110} height={110} />
        <image var="g_skin" x={70} y={72} width={90} height={90} />
        <label var="g_num" right={68} y={138} fontSize={size.small} bold color={text.bright} {...outlined} />
        <PrimaryButton var="use_sure" label="使用" x={35} y={190} width={160} height={64} />
        <button var="close_sure" skin="uiRes/common1/btn_close.png" x={182} y={-18} width={60} height={60} />
      </box>
    </box>
  </view>
);
