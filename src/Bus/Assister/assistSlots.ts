/*
 * Holds the rules that the assist pages and their module share: which heroes are spare, and what
 * it takes to open a locked slot. canUnlock tests the conditions silently for the red dots.
 * offerUnlock refuses at once if heroes or level fall short, but tests the price after the player
 * confirms.
 */
import { text } from '#src/Bus/Common/text';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { shortageTextId, TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';

export const POSITIONS = 5;
export const SLOTS = 30;
/** Values of a slot that holds no hero. */
export const [LOCKED, EMPTY] = [-1, 0];

type UnlockRow = Tables['cfg_assist_fight_unlock'];

/**
 * Table rows count from 1 and slots from 0, so slot 4 reads row 5.
 */
const unlockRow = (slot: number): UnlockRow | undefined => m.st.table.cfg_assist_fight_unlock.row(slot + 1);

/** The heroes from the sixth on. */
export const spareHeroes = (): RoleRecord[] => m.role_m.getRolesArr().slice(POSITIONS);

const lacksItems = ({ item_cost = [] }: UnlockRow): boolean =>
  item_cost.some(([id, count]) => m.bag_m.getBagNumByItemId(id) < count);

function lacksMoney({ money_cost = [] }: UnlockRow): boolean {
  // A price is a pair of currency and amount, and the first pair is the one that counts. Without
  // it the slot costs no money.
  const [price] = money_cost;
  return price !== undefined && m.YMain.getMoney(price[0]) < price[1];
}

export function canUnlock(slot: number): boolean {
  const row = unlockRow(slot);
  return row !== undefined && m.role_m.check(...row.lv) && !lacksItems(row) && !lacksMoney(row);
}

/** Returns the language id of the message about missing materials or money, or undefined if nothing is missing. */
function lackOf(row: UnlockRow): number | undefined {
  if (lacksItems(row)) return LanguageId.COM_LACKMATERIAL;
  if (!lacksMoney(row)) return undefined;
  return shortageTextId(row.money_cost?.[0]?.[0] ?? 0);
}

function priceText(row: UnlockRow): string {
  const [price] = row.money_cost ?? [];
  if (!price) return '';
  const currency = price[0] === TopCoinType.diamond ? '[钻石]' : '[金币]';
  return currency + (lacksMoney(row) ? `[color='#FD3F3F']x ${price[1]}[-]` : `x ${price[1]}`);
}

/** Asks whether to pay for a locked slot. */
export function offerUnlock(slot: number): void {
  const row = unlockRow(slot);
  if (!row) return;
  const [count, level] = row.lv;
  if (!m.role_m.check(count, level)) {
    showRefusal(`英雄数量>=${count}且等级大于${level}`);
    return;
  }
  const confirm = (): void => {
    // Items and money are looked up at the moment of confirming, so whatever changed while the
    // dialog was open is taken into account.
    const lack = lackOf(row);
    if (lack) showRefusal(text(lack));
    else void m.assister_m.sendUnlock(slot);
  };
  void m.common_tips.showTipsDialog({
    title: '解锁',
    content: RichTextUtil.convertAll(`${row.item_cost ? '是否确认' : '是否确认消耗'}${priceText(row)}解锁此助战位?`),
    materials: row.item_cost,
    sureBtn: { cb: confirm },
    cancelBtn: {},
  });
}
