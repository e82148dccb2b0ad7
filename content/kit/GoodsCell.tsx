import type { Children } from '#content/jsx/jsx-runtime';
import { outlined, text } from './type';

const size = 92;

/**
 * A stack of items. Its data fills `frame`, `skin` and `num`, and `chip` marks a fragment. Pass extra marks as
 * children.
 */
export const GoodsCell = ({ children }: { children?: Children }) => (
  <box width={size} height={size}>
    <image name="frame" skin="uiRes/common1/cel_01.png" sizeGrid="16,16,16,16,0" width={size} height={size} />
    <image name="skin" width={88} height={88} centerX={0} centerY={0} />
    <image name="chip" skin="uiRes/common1/chip.png" width={20} height={20} x={size - 27} y={7} visible={false} />
    <label name="num" right={8} bottom={6} align="right" fontSize={22} bold color={text.bright} {...outlined} />
    {children}
  </box>
);
