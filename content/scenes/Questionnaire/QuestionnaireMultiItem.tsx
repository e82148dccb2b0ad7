/*
 * Lays out a question heading with a list of tickable options below it.
 */
import { margin, Question, width } from '#content/kit/Question';
import { size, text } from '#content/kit/type';

/**
 * The mark lies exactly over the empty check box and starts hidden, so ticking only means showing
 * it. The list's declared height of 62 has room for one option.
 */
const option = (
  <box width={width - 2 * margin} height={62} mouseEnabled>
    <image skin="uiRes/common1/check.png" width={40} height={40} />
    <image name="mark" skin="uiRes/common1/check_on.png" width={40} height={40} visible={false} />
    <label name="txt_answer" x={52} height={40} valign="middle" fontSize={size.normal} color={text.normal} />
  </box>
);

/** A multiple-choice question. */
export default (
  <view width={width} height={200}>
    <Question />
    <list var="list_options" x={margin} y={70} width={width - 2 * margin} height={62} repeatX={1} itemRender={option} />
  </view>
);
