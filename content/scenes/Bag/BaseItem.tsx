import { everywhere } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/** One item with its count. Its size is that of the node that shows it. */
export default (
  <view width={100} height={100}>
    <image var="img_rare" skin="uiRes/headicon/ty_quality_white.png" sizeGrid="20,20,20,20,0" {...everywhere} />
    <image var="img_icon" left={9} right={9} top={9} bottom={9} />
    <image var="img_numBg" skin="uiRes/common2/lab_font_bg.png" left={22} right={8} bottom={8} height={24} />
    <label
      var="txt_num"
      right={12}
      bottom={7}
      align="right"
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
  </view>
);
