import { Advice } from '../../kit/Advice';
import { screen } from '../../kit/place';
import { size, text } from '../../kit/type';

export default (
  <view {...screen}>
    <image var="bg" skin="uiRes/loadingPre/Img_loading_3.jpg" {...screen} />
    <box var="main_box" {...screen}>
      <label
        var="txt_tips"
        text="加载中... 0%"
        fontSize={size.normal}
        color={text.bright}
        stroke={3}
        strokeColor="#0a1018"
        width={600}
        align="center"
        centerX={0}
        y={1086}
      />
      <image skin="uiRes/loadingPre/bar_frame.png" sizeGrid="8,16,8,16,0" width={620} centerX={0} y={1124} />
      <image var="img_bar" skin="uiRes/loadingPre/Img_loading_bar.png" centerX={0} y={1134} />
      <Advice y={1206} />
    </box>
  </view>
);
