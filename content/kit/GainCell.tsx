import { CellName } from './CellName';
import { Stars } from './Stars';
import { outlined, size, text } from './type';

/** Something that was gained: an item, or a gene with its stars and the head of its class. */
export const gainCell = (
  <box width={110} height={134}>
    <image name="frame" width={102} height={102} x={4} />
    <image name="skin" width={80} height={80} x={15} y={11} />
    <image name="chip" skin="uiRes/popup/chip.png" x={2} y={-2} visible={false} />
    <image name="role_skin" width={36} height={36} x={72} y={-4} />
    <Stars x={16} y={82} visible={false} />
    <label name="num" right={10} y={74} fontSize={size.small} bold color={text.bright} {...outlined} />
    <CellName x={-5} y={106} width={120} />
  </box>
);

/** A part of the booster armour with the marks of its two suits. */
export const boosterCell = (
  <box width={110} height={134}>
    <image name="itemQuality" width={102} height={102} x={4} />
    <image name="itemIcon" width={80} height={80} x={15} y={11} />
    <image name="add_img" skin="uiRes/headicon/icon_add.png" x={23} y={19} visible={false} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={31} y={26} visible={false} />
    <image name="skill_1" width={32} height={32} x={4} />
    <image name="skill_2" width={32} height={32} x={74} />
    <Stars x={16} y={82} visible={false} />
  </box>
);
