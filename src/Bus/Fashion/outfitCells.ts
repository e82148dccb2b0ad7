import { type DisplayNode, Label, type List } from '#engine';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { showNode, showSkin, showText } from '#src/ui/children';
import type { AttributeEntry } from './Outfits';

// What the pages and the popup share.

const ENOUGH = '#7bcc25';
const TOO_FEW = '#cc3a1d';

export const frameOf = (itemId: number | undefined): string => rareFrameSrc[m.st.GetItemData(itemId)?.rare ?? 1] ?? '';

/** Everything is paid piece by piece, so the cells tell of one. */
export function bindCosts(list: List): void {
  untypedCellsOf<Pair>(list, {
    draw: (cell, [itemId]) => {
      const item = itemId ? m.st.GetItemData(itemId) : undefined;
      const held = item ? m.bag_m.getNumByTabId(itemId) : 0;
      for (const name of ['frame', 'skin', 'num', 'name']) showNode(cell, name, item !== undefined);
      showNode(cell, 'lock', !itemId);
      showNode(cell, 'add', false);
      showSkin(cell, 'frame', frameOf(itemId));
      showSkin(cell, 'skin', item?.src ?? '');
      showText(cell, 'name', item?.name ?? '');
      showText(cell, 'num', `${held}/1`);
      const count = cell.getChildByName('num');
      if (count instanceof Label) count.color = held >= 1 ? ENOUGH : TOO_FEW;
    },
    tap: ([itemId]) => {
      if (m.st.GetItemData(itemId)) void GameUtil.openItemsTip(itemId);
    },
  });
}

export interface SkillLook {
  readonly id: number;
  readonly lv: number;
  readonly skin: string;
}

export const showSkillTip = ({ id, lv }: Pick<SkillLook, 'id' | 'lv'>): void =>
  void GameUtil.openSkillTip(id, true, { descParams: [1, lv] });

export function drawSkill(cell: DisplayNode, { skin, lv }: SkillLook): void {
  showSkin(cell, 'skin', skin);
  showText(cell, 'num', `Lv.${lv}`);
}

/** Name and value of an attribute; nothing where there is none. */
export function attributeText(
  { att_id, att_value }: AttributeEntry,
  before = '',
): readonly [name: string, value: string] {
  const row = m.st.getAttrDataById(att_id);
  if (!row) return ['', ''];
  return [`${row.display_name}: `, before + (FormatUtil.returnValOfType(att_value, row.display_rule) ?? '')];
}
