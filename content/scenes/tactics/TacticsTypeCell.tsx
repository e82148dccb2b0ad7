import { frame } from '#content/kit/frames';
import { outlined, size, text } from '#content/kit/type';

/** A tactic, either the displayed one or a list entry. */
export default (
  <view width={640} height={110} mouseEnabled>
    <image var="img_selectFrame" {...frame('row')} width={640} height={104} />
    <image var="img_icon" x={20} y={8} width={88} height={88} />
    <image var="img_lock" skin="uiRes/common2/ty_icon_lock.png" x={74} y={56} width={40} height={40} />
    <label var="txt_name" x={136} width={300} height={104} valign="middle" fontSize={size.large} bold {...outlined} />
    <label
      var="txt_lv"
      x={440}
      width={120}
      height={104}
      align="right"
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.amber}
    />
    <image var="img_dot" skin="uiRes/common1/dot.png" x={96} y={4} visible={false} />
  </view>
);
