/*
 * Lays out a question heading with a multi-line text field on an input background below it.
 */
import { frame } from '#content/kit/frames';
import { everywhere } from '#content/kit/place';
import { margin, Question, width } from '#content/kit/Question';
import { size, text } from '#content/kit/type';

/**
 * Placed at y 70, the field ends at 240 and leaves 20 below it in the view. The text input is
 * inset by 18 at the sides and 14 above and below, hence the 36 and 28 taken off.
 */
const field = { width: width - 2 * margin, height: 170 };

/** A free-text question. */
export default (
  <view width={width} height={260}>
    <Question />
    <box var="box_input" x={margin} y={70} {...field}>
      <image {...frame('input')} {...everywhere} />
      <textinput
        var="input_text"
        x={18}
        y={14}
        width={field.width - 36}
        height={field.height - 28}
        multiline
        wordWrap
        leading={8}
        valign="top"
        fontSize={size.normal}
        color={text.bright}
      />
    </box>
  </view>
);
