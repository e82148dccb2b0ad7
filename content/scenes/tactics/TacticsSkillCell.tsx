import { frame } from '../../kit/frames';

/** What a position teaches: lit once it is reached. */
export default (
  <view width={460} height={60}>
    <image var="img_head" {...frame('plate')} x={0} y={8} width={12} height={12} />
    <image var="img_headGray" {...frame('plate')} x={0} y={8} width={12} height={12} />
    <html var="txt_html" x={20} width={440} height={60} />
  </view>
);
