import { set } from '#engine';
import { rareTalentBgSrc } from '#src/config/quality';
import { natureItemUI } from '#src/ui/scenes/Nature/natureItemUI';
import { holdsStone, type NatureNode, TalentType } from './NatureNode';

/** Name colours by quality. */
const nameColors = ['#E5E5E5', '#E5E5E5', '#4797F9', '#7B68EE', '#FFA500', '#FD3F3F'];
/** Size of one grid cell of the tree. */
export const CELL = { width: 222, height: 212 };

interface Place {
  m_x: number;
  m_y: number;
  pos(x: number, y: number): unknown;
}

/** Moves a cell to its grid position in the tree. Columns and rows count from 1. */
export function putAt(cell: Place, column: number, row: number): void {
  set(cell, { m_x: column, m_y: row });
  cell.pos(CELL.width * (column - 1), CELL.height * (row - 1));
}

/** A talent in the tree. */
export class NatureItem extends natureItemUI {
  m_x = 0;
  m_y = 0;
  private node: NatureNode | undefined;

  setPos(column: number, row: number): void {
    putAt(this, column, row);
  }

  updateData(node: NatureNode): void {
    this.node = node;
    const { talent_name, quality = 1, frame = 1 } = node.nature;
    this._name.text = talent_name;
    this._name.color = nameColors[quality] ?? '';
    this.img.skin = rareTalentBgSrc[frame] ?? '';
    this.updateLv();
  }

  /** Shows the current hero's level in this talent. */
  updateLv(): void {
    const { nature } = this.node ?? {};
    if (!nature) return;
    const { talent_id, inlaid = 0 } = nature;
    const record = m.nature_m.getTalentTreeInfo(talent_id);
    const next = m.nature_m.nextLevel(talent_id);
    this._lv.text = next ? `(${record?.talent_lv ?? 0}/${m.st.getTalentMaxLv(talent_id)})` : '(满级)';
    const isOpen = record !== undefined && record.talent_lv >= inlaid;
    this.icon.skin = this.pictureOf(nature);
    this.add.visible = holdsStone(nature) && isOpen && !record.base_id;
    this.lock.visible = holdsStone(nature) && !isOpen;
    this.dot.visible = m.nature_m.lacksGem(nature) || (next !== undefined && m.nature_m.canLearn(talent_id, next));
  }

  /** An inlaid stone or a chosen effect replaces the talent's own icon. */
  private pictureOf({ talent_id, talent_type, icon }: Tables['cfg_talent']): string {
    const { trigger_effect } = m.nature_m.getTalentTreeInfo(talent_id) ?? {};
    if (talent_type === TalentType.effect && trigger_effect) return m.st.getSkillItem(trigger_effect)?.icon ?? icon;
    return m.nature_m.getTalentGem(talent_id)?.src ?? icon;
  }
}
