import { CellName } from './CellName';
import { Stars } from './Stars';
import { outlined, size, text } from './type';

/** A reward cell: an item, or a gene with its stars and class icon. */
export const gainCell = (
  <box width={110} height={134}>
    <image name="frame" width={102} height={102} x={4} />
    <image name="skin" width={80} height={80} x={15} y={11} />
    <image name="chip" skin="uiRes/popup/chip.png" width={22} height={22} x={77} y={7} visible={false} />
    <image name="role_skin" width={36} height={36} x={72} y={-4} />
    <Stars x={16} y={82} visible={false} />
    <label name="num" right={10} y={74} fontSize={size.small} bold color={text.bright} {...outlined} />
    <CellName x={-5} y={106} width={120} />
  </box>
);
