/*
 * Gives the trial's scenes the same reward row, with room for five cells: 5 × 104 + 4 × 12 = 568.
 */
import { outlined, size } from '#content/kit/type';

/**
 * The item's picture is 18 smaller than its frame, which leaves a border of 9 all round.
 */
const award = (
  <box name="goodsItem" width={104} height={104}>
    <image name="frame" width={104} height={104} />
    <image name="skin" width={86} height={86} centerX={0} centerY={0} />
    <label name="num" right={10} bottom={8} fontSize={size.small} bold {...outlined} />
  </box>
);

/** A centred row of rewards. */
export const AwardList = ({ y }: { y: number }) => (
  <list var="awardList" y={y} centerX={0} width={568} height={104} repeatY={1} spaceX={12} itemRender={award} />
);
