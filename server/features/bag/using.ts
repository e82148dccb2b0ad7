import { omit } from 'es-toolkit';
import { demand, pay } from '#server/features/assets';
import { makeGenes } from '#server/features/genes/Genes';
import { giveExperience, raiseLevel } from '#server/features/heroes/experience';
import { hasLevels, heroMessage, heroOf } from '#server/features/heroes/Hero';
import { addHero } from '#server/features/heroes/team';
import { militaryRank } from '#server/features/military/rank';
import { earningsOf } from '#server/features/stageProgress';
import { handle } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import { BagMsg, HeroMsg, type Id } from '#src/proto';
import { type Gift, giftOf, giveGift } from './gifts';
import { bagOf, rowOf } from './stores';

type Item = Tables['cfg_item'];
/** Applies an item's effect. If it refuses, the item is not consumed. */
type Effect = (player: Player, item: Item, count: number) => void;

const effects = new Map<number, Effect>();

/** Registers the effect of using an item type (column `type` of cfg_item). */
export const onItemUse = (type: number, effect: Effect): void => void effects.set(type, effect);

/** Runs the checks common to all uses, applies the effect, then consumes the items. */
function use<Result>(player: Player, id: Id, count: number, act: (item: Item, count: number) => Result): Result {
  const bag = bagOf(player);
  const stack = bag.get(id);
  const item = rowOf(player, stack.kind);
  if (count < 1 || count > stack.count) refuse(Code.notEnoughMaterial);
  if (stack.until && stack.until <= player.game.seconds) refuse(Code.expired);
  if (item.userank && !hasLevels(player, item.userank)) refuse(Code.levelTooLow, item.userank[1]);
  const price: Pair[] = item.buy_price ? [[item.buy_price[0], item.buy_price[1] * count]] : [];
  demand(player, price);
  const result = act(item, count);
  pay(player, price);
  bag.take(id, count);
  return result;
}

function actByItself(player: Player, item: Item, count: number): void {
  const { type, add_exp, get_heroid } = item;
  const effect = effects.get(type);
  if (effect) {
    effect(player, item, count);
  } else if (get_heroid) {
    if (count > 1) refuse(Code.badRequest);
    player.push(HeroMsg.createRoleProto, {
      hero_msg: heroMessage(addHero(player, get_heroid)),
      military_lv: militaryRank(player),
    });
  } else if (add_exp) {
    // Minutes of idle income, so the items keep their worth.
    giveExperience(player, earningsOf(player, 60 * add_exp * count).exp);
  } else {
    refuse(Code.notOpen);
  }
}

/** The reply lists the gift's contents. */
handle(BagMsg.UseGoodsProto, (player, { id, use_num, select_id }) => {
  const { items, genes } = use(player, id, use_num, (item, count): Gift => {
    if (!item.dropid) {
      actByItself(player, item, count);
      return { items: [], genes: [] };
    }
    return giveGift(player, giftOf(player, item.dropid, count, select_id));
  });
  return {
    base_goods_list: sumPairs(items).map(([base_id, num]) => ({ base_id, num })),
    base_gene_list: genes.flatMap((entry) => makeGenes(player, entry)).map((gene) => omit(gene, ['id', 'num'])),
  };
});

/** Mount cards. */
handle(BagMsg.REQ_ACTIVE_RIDE_CARD, (player, { id, use_num }) =>
  use(player, id, use_num, (item, count) => {
    actByItself(player, item, count);
    return { ride_id: item.activation_id?.[0] };
  }),
);

handle(BagMsg.useItem, (player, { id, use_num }) =>
  use(player, id, use_num, (item, count) => actByItself(player, item, count)),
);

handle(BagMsg.useLevelItem, (player, { id, hero_id }) =>
  use(player, id, 1, ({ add_lv }) => {
    if (!add_lv) return refuse(Code.badRequest);
    raiseLevel(player, heroOf(player, hero_id), add_lv);
  }),
);
