import { margin, Question, width } from '#content/kit/Question';
import { size, text } from '#content/kit/type';

/** A single-choice question. */
export default (
  <view width={width} height={200}>
    <Question />
    <radiogroup
      var="radios"
      x={margin}
      y={70}
      skin="uiRes/common1/radio.png"
      selectedSkin="uiRes/common1/radio_on.png"
      direction="vertical"
      itemHeight={36}
      space={26}
      labelSize={size.normal}
      labelColors={`${text.normal},${text.normal},${text.amber}`}
    />
  </view>
);
