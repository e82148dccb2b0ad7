import { FighterBars } from '#content/kit/FighterBars';
import { heavy, text } from '#content/kit/type';

/** Shown above an elite monster. The origin is its head. */
export default (
  <view>
    <FighterBars y={-22}>
      <image skin="uiRes/unpack-imgs/elite_frame.png" x={-16} y={-3.5} width={108} height={24} />
    </FighterBars>
    <label var="fName" x={-110} y={-54} width={220} align="center" fontSize={22} color={text.amber} {...heavy} />
  </view>
);
