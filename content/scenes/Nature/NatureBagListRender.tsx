import { outlined, size } from '#content/kit/type';
import { emptyCell, Framed } from './parts';

/** A cell of the talent stone bag. */
export default (
  <view width={92} height={92}>
    {emptyCell(92)}
    <Framed x={0} y={0} side={92} />
    <label var="txt_num" y={64} width={84} height={24} align="right" fontSize={size.small} bold {...outlined} />
  </view>
);
