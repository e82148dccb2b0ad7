/** A position's skill, lit once it is unlocked. */
export default (
  <view width={460} height={60}>
    <image var="img_head" skin="uiRes/common1/radio.png" y={6} width={14} height={14} />
    <image var="img_headGray" skin="uiRes/common1/radio_on.png" y={6} width={14} height={14} />
    <html var="txt_html" x={20} width={440} height={60} />
  </view>
);
