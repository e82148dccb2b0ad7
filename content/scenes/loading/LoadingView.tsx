/*
 * Shows loading progress over a full-screen picture, with the text, bar and advice in a strip tied
 * to the bottom edge.
 */
import { Advice } from '#content/kit/Advice';
import { everywhere, screen } from '#content/kit/place';
import { WaitText } from '#content/kit/WaitText';

/**
 * The minWidth keeps the picture at least as wide as the design screen. The starting text of 0%
 * stands until code updates it.
 */
export default (
  <view {...screen}>
    <image var="bg" skin="uiRes/loadingPre/Img_loading_3.jpg" minWidth={screen.width} {...everywhere} centerX={0} />
    <box var="main_box" {...screen} top={0} bottom={0}>
      <box left={0} right={0} bottom={0} height={248}>
        <WaitText name="txt_tips" text="加载中... 0%" y={0} />
        <image skin="uiRes/loadingPre/bar_frame.png" sizeGrid="8,16,8,16,0" width={620} centerX={0} y={38} />
        <image var="img_bar" skin="uiRes/loadingPre/Img_loading_bar.png" centerX={0} y={48} />
        <Advice y={120} />
      </box>
    </box>
  </view>
);
