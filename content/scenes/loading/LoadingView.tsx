import { Advice } from '#content/kit/Advice';
import { screen } from '#content/kit/place';
import { WaitText } from '#content/kit/WaitText';

export default (
  <view {...screen}>
    <image var="bg" skin="uiRes/loadingPre/Img_loading_3.jpg" {...screen} />
    <box var="main_box" {...screen}>
      <WaitText name="txt_tips" text="加载中... 0%" y={1086} />
      <image skin="uiRes/loadingPre/bar_frame.png" sizeGrid="8,16,8,16,0" width={620} centerX={0} y={1124} />
      <image var="img_bar" skin="uiRes/loadingPre/Img_loading_bar.png" centerX={0} y={1134} />
      <Advice y={1206} />
    </box>
  </view>
);
