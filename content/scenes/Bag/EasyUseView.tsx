import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/** The quick-use prompt for a newly received item. It sits between the task bar and the buttons on the right. */
export default (
  <view {...screen} mouseThrough>
    <box name="main_box" {...screen} mouseThrough>
      <box x={404} y={776} width={172} height={212} mouseEnabled>
        <image {...frame('tip')} {...everywhere} />
        <label
          var="g_name"
          x={10}
          y={112}
          width={152}
          height={32}
          {...middle}
          overflow="shrink"
          fontSize={size.small}
          bold
          {...outlined}
        />
        <image var="g_frame" x={38} y={14} width={96} height={96} />
        <image var="g_skin" x={47} y={23} width={78} height={78} />
        <label var="g_num" right={46} y={80} fontSize={size.small} bold color={text.bright} {...outlined} />
        <PrimaryButton var="use_sure" label="使用" x={16} y={146} width={140} height={56} />
        <button var="close_sure" skin="uiRes/common1/btn_close.png" x={122} y={-20} width={54} height={54} />
      </box>
    </box>
  </view>
);
