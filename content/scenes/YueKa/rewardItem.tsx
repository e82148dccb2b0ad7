import { everywhere } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/** A reward of a card. */
export default (
  <view width={86} height={86}>
    <image var="img_rare" skin="uiRes/headicon/ty_quality_white.png" width={86} height={86} />
    <image var="img_icon" x={8} y={8} width={70} height={70} />
    <image var="img_numBg" skin="uiRes/common2/lab_font_bg.png" right={6} bottom={6} width={62} height={22} />
    <label
      var="txt_num"
      right={10}
      bottom={5}
      align="right"
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    <box var="box_vip" x={0} y={0} width={80} height={24} visible={false}>
      <image skin="uiRes/shop/flag_rare.png" width={80} height={24} />
      <label
        text="V4专属"
        width={70}
        height={22}
        {...middle}
        fontSize={size.small}
        bold
        color={text.bright}
        {...outlined}
      />
    </box>
    <box var="box_done" {...everywhere} visible={false}>
      <image skin="uiRes/common1/mask.png" sizeGrid="2,2,2,2,0" {...everywhere} alpha={0.55} />
      <image skin="uiRes/common1/check_on.png" width={44} height={44} centerX={0} centerY={0} />
    </box>
  </view>
);
