import { timeAt } from '#src/config/timeZone';
import { GameUtil } from '#src/framework/game/GameUtil';
import { countingDown } from '#src/framework/time/countingDown';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Pt_goods_msg } from '#src/proto';

export type GoodsRow = Tables['cfg_marketItemgene'];

/** An offer on a shop's page. */
export interface GoodsEntry {
  /** Whether its purchase limit is used up until the next reset. */
  readonly bSoldOut: boolean;
  /** Seconds until the limit resets, which count down by themselves. */
  readonly nReSetTime?: number;
  readonly data: GoodsRow;
}

/**
 * Returns the seconds until an hour some days after the server's next midnight, plus a minute so that the server has reset
 * too.
 */
function secondsTo(hour: number, days: number, now: Date): number {
  const reset = DateUtil.serverClock(now.getTime()).setUTCHours(DateUtil.HOURS_PER_DAY * (1 + days) + hour, 1, 0, 0);
  return Math.ceil((timeAt(reset, DateUtil.zone) - now.getTime()) / 1000);
}

const toNextDay = (row: GoodsRow, now: Date): number => secondsTo(row.daily_reply ?? 0, 0, now);

function toNextWeek({ weekly_reply: [weekday, hour] = [0, 0] }: GoodsRow, now: Date): number {
  const today = DateUtil.serverClock(now.getTime()).getUTCDay();
  const days = weekday > today ? weekday - today - 1 : weekday + 6 - today;
  return secondsTo(hour, days, now);
}

/** Returns undefined for a row that is hidden because its lifetime limit is used up. */
function entryOf(data: GoodsRow, record: Pt_goods_msg | undefined, now: Date): GoodsEntry | undefined {
  const bought = record?.goods_value ?? 0;
  const entry = (limit: number, reset: number | undefined): GoodsEntry => {
    const bSoldOut = limit <= bought && reset !== undefined && reset > 0;
    return bSoldOut ? countingDown({ bSoldOut, nReSetTime: reset, data }, 'nReSetTime') : { bSoldOut, data };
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

/** Returns the offers to show, taking past purchases into account. */
export function getShopItemData(
  rows: readonly GoodsRow[],
  bought: readonly Pt_goods_msg[],
  now = new Date(DateUtil.serverTime),
): GoodsEntry[] {
  return rows
    .filter(({ buy_lv }) => !buy_lv || GameUtil.isGradleReachToNeed(...buy_lv))
    .flatMap((row) => {
      const record = bought.find(({ goods_id }) => goods_id === row.id);
      return entryOf(row, record, now) ?? [];
    });
}

/** Returns whether the goods are for sale. Some genes require a cleared stage. */
export function isKnown({ gene_commodity }: GoodsRow): boolean {
  const stage = gene_commodity && m.st.GetGeneItemData(gene_commodity[0]![0])?.instanceplot;
  return !stage || stage <= m.battle_m.getCurBattleId() - 1;
}

/** A gap within this many ids of the end stops the search. */
const LAST_GAP = 100;

/** Returns consecutive rows up to the first missing id. With `gaps`, missing ids are skipped. */
export function rowsFrom(first: number, end: number, gaps = false): GoodsRow[] {
  const rows: GoodsRow[] = [];
  for (let id = first; id < end; id++) {
    const row = m.st.getMakertGenensData(id);
    if (row) rows.push(row);
    else if (!gaps || id + LAST_GAP > end) break;
  }
  return rows;
}
