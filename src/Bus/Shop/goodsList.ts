import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_goods_msg } from '#src/proto';

export type GoodsRow = Tables['cfg_marketItemgene'];

/** Something on a shop's page. */
export interface GoodsEntry {
  /** Its limit is used up, and comes back. */
  readonly bSoldOut: boolean;
  /** Seconds until then. */
  readonly nReSetTime?: number;
  readonly data: GoodsRow;
}

const HOUR = 3600;
const DAY = 24 * HOUR;

/** Seconds to the next local midnight, and a minute more so that the server is there, too. */
const toMidnight = (now: Date): number =>
  60 - now.getSeconds() + 60 * (60 - now.getMinutes()) + HOUR * (23 - now.getHours());

const toNextDay = (row: GoodsRow, now: Date): number => toMidnight(now) + HOUR * (row.daily_reply ?? 0);

function toNextWeek({ weekly_reply: [weekday, hour] = [0, 0] }: GoodsRow, now: Date): number {
  const today = now.getDay();
  const days = weekday > today ? weekday - today - 1 : weekday + 6 - today;
  return DAY * days + toMidnight(now) + HOUR * hour;
}

/** Nothing when the row is left out: a lifetime's limit doesn't come back. */
function entryOf(data: GoodsRow, record: Pt_goods_msg | undefined, now: Date): GoodsEntry | undefined {
  const bought = record?.goods_value ?? 0;
  const entry = (limit: number, reset: number | undefined): GoodsEntry => {
    const bSoldOut = limit <= bought && reset !== undefined && reset > 0;
    return bSoldOut ? { bSoldOut, nReSetTime: reset, data } : { bSoldOut, data };
  };
  const { permanent_purchase, buy, buy_time = 0, daily_purchase, weekly_purchase } = data;
  if (permanent_purchase && record) return permanent_purchase > bought ? { bSoldOut: false, data } : undefined;
  if (buy) {
    const passed = record ? Math.floor(now.getTime() / 1000) - record.timestamp : 0;
    return entry(buy, buy_time - passed);
  }
  if (daily_purchase) return entry(daily_purchase, record && toNextDay(data, now));
  if (weekly_purchase) return entry(weekly_purchase, record && toNextWeek(data, now));
  return { bSoldOut: false, data };
}

/** What the player sees of the rows, after what was bought already. */
export function getShopItemData(
  rows: readonly GoodsRow[],
  bought: readonly Pt_goods_msg[],
  now = new Date(),
): GoodsEntry[] {
  return rows
    .filter(({ buy_lv }) => !buy_lv || GameUtil.isGradleReachToNeed(...buy_lv))
    .flatMap((row) => {
      const record = bought.find(({ goods_id }) => goods_id === row.id);
      return entryOf(row, record, now) ?? [];
    });
}

/** So close to the end no gap is looked behind. */
const LAST_GAP = 100;

/** Rows one after the other, up to the first id that is missing, or with `gaps` past those. */
export function rowsFrom(first: number, end: number, gaps = false): GoodsRow[] {
  const rows: GoodsRow[] = [];
  for (let id = first; id < end; id++) {
    const row = m.st.getMakertGenensData(id);
    if (row) rows.push(row);
    else if (!gaps || id + LAST_GAP > end) break;
  }
  return rows;
}
