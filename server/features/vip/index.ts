/** VIP grades: their gifts, and the items that raise the experience. */

import { omit } from 'es-toolkit';
import { set } from '#engine';
import { canPay, pay } from '#server/features/assets';
import { addNeed, bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { VipMsg } from '#src/proto';
import { climb, expToTop, privilegesOf, vipStateOf } from './grades';

export { vipOf } from './grades';

/** Row of cfg_general: the grade from which all cards are used at once. */
const USE_ALL_GRADE = 23;
const useAll = 1;

function vipMessage(player: Player) {
  const { grade, exp, gifts } = vipStateOf(player);
  return { level: grade, exp, gift_list: [...gifts] };
}

/**
 * Adds VIP experience, and gives `gains` together with the rewards of the grades passed. If `give` refuses, as it does by
 * default when the bag is full, nothing changes.
 */
export function raiseVip(player: Player, gained: number, gains: readonly Pair[] = [], give = giveItems): void {
  const { grade, exp, gains: more } = climb(player, gained);
  give(player, [...gains, ...more]);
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
  giveItems(player, [[item, count]]);
  pay(player, price);
  vip.gifts = [...vip.gifts, level];
  return { gift_list: [...vip.gifts] };
});

/** Returns the experience that an item adds, or 0. */
const worthOf = (player: Player, itemId: number): number =>
  privilegesOf(player)?.experience_item?.find(([item]) => item === itemId)?.[1] ?? 0;

/** Returns how many cards lead to the highest grade. Any more would be wasted. */
const mostUseful = (player: Player, worth: number): number => Math.ceil(expToTop(player) / worth);

addNeed((player, { id }) => {
  const worth = worthOf(player, id);
  return worth > 0 ? mostUseful(player, worth) : undefined;
});

handle(VipMsg.CS_USE_EXPdAN, (player, { type, goods_id }) => {
  const worth = worthOf(player, goods_id) || refuse(Code.noSuchItem);
  const most = mostUseful(player, worth) || refuse(Code.highestLevel);
  const { grade } = vipStateOf(player);
  if (type === useAll && grade < (player.game.st.generalCfg(USE_ALL_GRADE) ?? 0)) refuse(Code.levelTooLow);
  const count = type === useAll ? Math.min(bagOf(player).count(goods_id), most) : 1;
  const used: Pair[] = [[goods_id, count]];
  if (count === 0 || !bagOf(player).has(used)) refuse(Code.notEnoughMaterial);
  raiseVip(player, worth * count);
  takeItems(player, used);
  return omit(vipMessage(player), ['gift_list']);
});
