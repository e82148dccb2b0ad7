/** VIP grades: their gifts, and the items that raise the experience. */

import { omit } from 'es-toolkit';
import { set } from '#engine';
import { canPay, pay } from '#server/features/assets';
import { bagOf, giveGains, takeItems } from '#server/features/bag/index';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { VipMsg } from '#src/proto';
import { climb, vipStateOf } from './grades';

export { vipOf } from './grades';

/** Row of cfg_general: the grade from which all cards are used at once. */
const USE_ALL_GRADE = 23;
const useAll = 1;

function vipMessage(player: Player) {
  const { grade, exp, gifts } = vipStateOf(player);
  return { level: grade, exp, gift_list: [...gifts] };
}

/**
 * Adds VIP experience, and gives `gains` together with the rewards of the grades passed. Refuses and changes nothing
 * unless everything fits in the bag.
 */
export function raiseVip(player: Player, gained: number, gains: readonly Pair[] = []): void {
  const { grade, exp, gains: more } = climb(player, gained);
  giveGains(player, [...gains, ...more]);
  if (gained === 0) return;
  set(vipStateOf(player), { grade, exp });
  player.push(VipMsg.CS_GET_VIPINFO, vipMessage(player));
  did(player, Deed.vipExperience);
}

handle(VipMsg.CS_GET_VIPINFO, vipMessage);

handle(VipMsg.CS_GET_VIP_GIFT, (player, { level }) => {
  const vip = vipStateOf(player);
  const gift = player.game.st.getVipLVData(level)?.gift_item ?? refuse(Code.badRequest);
  if (level > vip.grade) refuse(Code.levelTooLow, level);
  if (vip.gifts.includes(level)) refuse(Code.alreadyClaimed);
  const [item, count, diamonds] = gift;
  const price: Pair[] = [[1, diamonds]];
  if (!canPay(player, price)) refuse(Code.notEnoughDiamonds);
  giveGains(player, [[item, count]]);
  pay(player, price);
  vip.gifts = [...vip.gifts, level];
  return { gift_list: [...vip.gifts] };
});

handle(VipMsg.CS_USE_EXPdAN, (player, { type, goods_id }) => {
  const { st } = player.game;
  const { grade } = vipStateOf(player);
  const { experience_item = [] } = st.getVipLVData(grade) ?? {};
  const [, worth] = experience_item.find(([item]) => item === goods_id) ?? refuse(Code.noSuchItem);
  if (!st.getVipLVData(grade + 1)) refuse(Code.highestLevel);
  if (type === useAll && grade < (st.generalCfg(USE_ALL_GRADE) ?? 0)) refuse(Code.levelTooLow);
  const count = type === useAll ? bagOf(player).count(goods_id) : 1;
  const used: Pair[] = [[goods_id, count]];
  if (count === 0 || !bagOf(player).has(used)) refuse(Code.notEnoughMaterial);
  raiseVip(player, worth * count);
  takeItems(player, used);
  return omit(vipMessage(player), ['gift_list']);
});
