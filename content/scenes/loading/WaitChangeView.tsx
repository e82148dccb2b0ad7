import { screen } from '../../kit/place';
import { size, text } from '../../kit/type';

export default (
  <view {...screen}>
    <image var="bg" skin="uiRes/loadingPre/black.png" sizeGrid="2,2,2,2,0" alpha={0.6} {...screen} />
    <box var="main_box" {...screen}>
      <image skin="uiRes/loadingPre/shade.png" x={115} y={520} width={520} height={340} />
      <label
        var="waiting_content"
        fontSize={size.normal}
        color={text.bright}
        stroke={3}
        strokeColor="#0a1018"
        width={600}
        align="center"
        centerX={0}
        y={740}
      />
    </box>
  </view>
);
