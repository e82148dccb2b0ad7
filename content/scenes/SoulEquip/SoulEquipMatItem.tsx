import { Dot } from '#content/kit/Dot';
import { middle, outlined, size, text } from '#content/kit/type';

/** A material that a soul machine can be fed with. */
export default (
  <view width={110} height={138}>
    <image var="img_bg" skin="uiRes/headicon/ty_quality_white.png" x={5} width={100} height={100} mouseEnabled />
    <image var="img_icon" x={13} y={8} width={84} height={84} />
    <image
      var="img_focusBox"
      skin="uiRes/common2/ty_clip_select_01.png"
      sizeGrid="10,10,10,10,1"
      x={1}
      y={-4}
      width={108}
      height={108}
      visible={false}
    />
    <label
      var="txt_num"
      y={106}
      width={110}
      height={30}
      {...middle}
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    <Dot var="img_dot" x={82} y={-8} />
  </view>
);
