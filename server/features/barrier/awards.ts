/** The rewards of the barrier's layers: items, buffs and offers. */

import { stillNeeded } from '#server/features/bag/index';
import { pick } from '#server/features/finds';
import { giveOrMail } from '#server/features/mails';
import type { Player } from '#server/game/Player';
import { sumPairs } from '#server/game/sumPairs';
import { awardRow, layerRow, type Run } from './Run';

/** Column `type` of cfg_instanceSingleAward. */
const kind = { items: 1, buff: 2, offer: 3 };
/** Value of column `buff_type` for buffs that take effect immediately. */
const ATTRIBUTE = 1;

const buffOf = ({ buffs }: Run, id: number) => {
  const buff = buffs.get(id) ?? { num: 0, use_num: 0 };
  buffs.set(id, buff);
  return buff;
};

/** Draws a reward for each layer. Excludes buffs that have reached their limit and offers of no use to the player. */
export function drawAwards(player: Player, run: Run, layers: readonly number[]): number[] {
  const drawn: number[] = [];
  for (const layer of layers) {
    const rows = (layerRow(player, layer)?.award ?? []).flatMap((id) => awardRow(player, id) ?? []);
    const weights = rows.map(({ id, rate = 0, num_limit, sell_item }) => {
      if (sell_item && stillNeeded(player, sell_item[0]) === 0) return 0;
      const used = (run.buffs.get(id)?.use_num ?? 0) + drawn.filter((other) => other === id).length;
      return num_limit && used >= num_limit ? 0 : rate;
    });
    const row = rows[pick(weights, player.game.random())];
    if (row) drawn.push(row.id);
  }
  return drawn;
}

export function giveAwards(player: Player, run: Run, awards: readonly number[]): void {
  const rows = awards.flatMap((id) => awardRow(player, id) ?? []);
  const items = sumPairs(rows.flatMap(({ type, item_award = [] }) => (type === kind.items ? item_award : [])));
  giveOrMail(player, { items }, '突破屏障', '突破屏障的奖励随信寄上。');
  for (const { id, type, buff_type } of rows) {
    if (type === kind.offer) run.offers.push(id);
    if (type === kind.buff) buffOf(run, id)[buff_type === ATTRIBUTE ? 'use_num' : 'num']++;
  }
}
