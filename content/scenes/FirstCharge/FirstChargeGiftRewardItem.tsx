import { CellName } from '#content/kit/CellName';
import { GeneCell } from '#content/kit/GeneCell';

/** A gene of the gift. */
export default (
  <view width={122} height={142}>
    <GeneCell name="gene" width={92} x={15} />
    <CellName y={114} width={122} />
  </view>
);
