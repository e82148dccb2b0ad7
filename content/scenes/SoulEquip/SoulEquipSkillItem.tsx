import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/** A skill that a soul machine teaches. */
export default (
  <view width={100} height={132}>
    <image var="img_bg" {...frame('inset')} width={100} height={100} mouseEnabled />
    <image var="img_icon" x={7} y={7} width={86} height={86} />
    <label
      var="txt_lv"
      y={102}
      width={100}
      height={30}
      {...middle}
      fontSize={size.small}
      bold
      color={text.amber}
      {...outlined}
    />
  </view>
);
