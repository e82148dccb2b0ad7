import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { MainButton } from '#src/config/buttonIds';
import type { Id, Pt_GoodsMsg } from '#src/proto';
import { PARTS } from './equipParts';
import { scoreNow } from './scoreNow';

type Piece = Pick<Pt_GoodsMsg, 'id' | 'base_id' | 'score' | 'valid_time'>;

/** Finds better equipment in the bag and shows the red dots for it. */
export class BetterEquip {
  /** Whether each hero has better equipment available. */
  readonly role_betterEq = new Map<Id, boolean>();
  ifEquipEntryTips = false;

  /** Returns the best piece that beats what the hero wears in that part, or 0 if there is none. */
  readonly hadBetterEquip = (part: number, hid: Id | undefined): Id => {
    const hero = m.role_m.getRoleById(hid);
    return (hero && m.bag_m.getBagEquipsByPart(part)?.find((piece) => isBetter(piece, part, hero))?.id) ?? 0;
  };

  /** Whether a hero of the line-up would be stronger with a piece from the bag. */
  readonly isWanted = (piece: Piece): boolean => {
    const { parts } = m.st.getEquipItem(piece.base_id) ?? {};
    return parts !== undefined && m.role_m.getLineUp().some((hero) => isBetter(piece, parts, hero));
  };

  readonly updateEquipRedDot = (): void => {
    for (const hid of m.role_m.getLineUpIds()) this.role_betterEq.set(hid, this.hasBetterFor(hid));
    this.ifEquipEntryTips = m.role_m.getLineUpIds().some((hid) => this.role_betterEq.get(hid));
    this.updateRelateRedDot();
  };

  readonly onBagChange = ([itemIds]: readonly [readonly number[]]): void => {
    if (itemIds.some((id) => m.st.getEquipItem(id))) this.updateEquipRedDot();
  };

  readonly updateRelateRedDot = (): void => {
    m.main_m.updateBtnById(MainButton.roles);
    m.common_tab.refreshRoleList();
    m.common_tab.refreshETabViewBtns();
  };

  readonly getIfDot = (hid: Id): boolean => this.role_betterEq.get(hid) ?? false;

  private hasBetterFor(hid: Id): boolean {
    for (let part = 1; part <= PARTS; part++) if (this.hadBetterEquip(part, hid)) return true;
    return false;
  }
}

function isBetter(piece: Piece, part: number, { grade, equips }: RoleRecord): boolean {
  const worn = equips?.find(({ pos }) => pos === part);
  const level = m.st.getEquipItem(piece.base_id)?.equip_lvl ?? 0;
  return level <= grade && scoreNow(piece) > (worn ? scoreNow(worn) : 0) && !m.bag_m.isOverTime(piece.id);
}
