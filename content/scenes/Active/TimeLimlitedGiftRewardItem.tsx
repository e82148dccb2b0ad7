import { outlined, size, text } from '#content/kit/type';

/** A reward in a gift pack. */
export default (
  <view width={102} height={102}>
    <image var="img_frame" width={102} height={102} mouseEnabled />
    <image var="img_icon" x={9} y={9} width={84} height={84} />
    <label var="txt_num" right={10} bottom={8} fontSize={size.small} bold color={text.bright} {...outlined} />
  </view>
);
