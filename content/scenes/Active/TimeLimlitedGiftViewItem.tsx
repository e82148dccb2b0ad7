import { frame } from '#content/kit/frames';

/** One of several packs that are on sale together. */
export default (
  <view width={75} height={75}>
    <image {...frame('tab')} width={75} height={75} />
    <image var="img_select" {...frame('tab_on')} width={75} height={75} visible={false} />
    <image var="img_icon" x={10} y={9} width={55} height={55} />
  </view>
);
