/** The head of a hero class in its frame. */
export default (
  <view width={104} height={104}>
    <image var="headIcon" x={12} y={12} width={80} height={80} />
    <image skin="uiRes/frame/frame_steel.png" width={104} height={104} />
  </view>
);
