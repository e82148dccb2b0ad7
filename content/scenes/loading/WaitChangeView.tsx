/*
 * Dims the screen behind a short waiting message.
 */
import { everywhere, screen } from '#content/kit/place';
import { WaitText } from '#content/kit/WaitText';

/**
 * The shade is centred, 115 + 520 + 115 = 750, and spans 520 to 860 behind the text.
 */
export default (
  <view {...screen}>
    <image var="bg" skin="uiRes/loadingPre/black.png" sizeGrid="2,2,2,2,0" alpha={0.6} {...everywhere} />
    <box var="main_box" {...screen}>
      <image skin="uiRes/loadingPre/shade.png" x={115} y={520} width={520} height={340} />
      <WaitText name="waiting_content" y={740} />
    </box>
  </view>
);
