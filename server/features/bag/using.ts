import { demand, pay } from '#server/features/assets';
import { fixedContent, openDrops } from '#server/features/drops';
import { experienceOf, giveExperience, raiseLevel } from '#server/features/heroes/experience';
import { heroMessage, heroOf, requireLevels } from '#server/features/heroes/Hero';
import { addHero } from '#server/features/heroes/team';
import { militaryRank } from '#server/features/military/rank';
import { earningsOf } from '#server/features/stageProgress';
import { handle } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { BagMsg, HeroMsg, type Id } from '#src/proto';
import { Delivery } from './Delivery';
import { type Gift, giftMessage } from './gifts';
import { demandUse } from './needs';
import { bagOf, rowOf } from './stores';

type Item = Tables['cfg_item'];
/** Applies an item's effect. If it refuses, the item is not consumed. */
type Effect = (player: Player, item: Item, count: number) => void;

const effects = new Map<number, Effect>();

/** Registers the effect of using an item type (column `type` of cfg_item). */
export const onItemUse = (type: number, effect: Effect): void => void effects.set(type, effect);

/** Runs the checks common to all uses. `consume` takes the pieces and their price, and frees `freed` slots. */
function prepareUse(player: Player, id: Id, count: number) {
  const bag = bagOf(player);
  const stack = bag.get(id);
  const item = rowOf(player, stack.kind);
  if (count < 1 || count > stack.count) refuse(Code.notEnoughMaterial);
  if (stack.until && stack.until <= player.game.seconds) refuse(Code.expired);
  if (item.userank) requireLevels(player, item.userank);
  const price: Pair[] = item.buy_price ? [[item.buy_price[0], item.buy_price[1] * count]] : [];
  demand(player, price);
  const consume = (): void => {
    pay(player, price);
    bag.take(id, count);
  };
  return { item, consume, freed: Number(count === stack.count) };
}

/** Applies the effect, then consumes the items. */
function use<Result>(player: Player, id: Id, count: number, act: (item: Item, count: number) => Result): Result {
  const { item, consume } = prepareUse(player, id, count);
  const result = act(item, count);
  consume();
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
    demandUse(player, item.id);
    // Minutes of idle income, so the items keep their worth.
    giveExperience(player, earningsOf(player, 60 * add_exp * count).exp);
  } else {
    refuse(Code.notOpen);
  }
}

/** A box with fixed contents stays closed unless they fit. What chance draws from the others comes by mail instead. */
function openBoxes(player: Player, id: Id, count: number, chosen: number): Gift {
  const { item, consume, freed } = prepareUse(player, id, count);
  const { dropid = 0, name } = item;
  const content = fixedContent(player, dropid, count, chosen);
  if (!content) {
    consume();
    return openDrops(player, [dropid], '开箱所得', `${name}里的物品随信寄上。`, count);
  }
  if (content.items.length + content.genes.length === 0) refuse(Code.badRequest);
  const delivery = new Delivery(player, content, freed).demandRoom();
  consume();
  return delivery.give();
}

/** The reply lists the contents of boxes. */
handle(BagMsg.UseGoodsProto, (player, { id, use_num, select_id }) => {
  if (rowOf(player, bagOf(player).get(id).kind).dropid) {
    return giftMessage(player, openBoxes(player, id, use_num, select_id));
  }
  use(player, id, use_num, (item, count) => actByItself(player, item, count));
  return {};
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
    const hero = heroOf(player, hero_id);
    raiseLevel(player, hero, add_lv);
    player.push(HeroMsg.OnlyOneHeroExpProto, {
      hero_info: { hid: hero.id, grade: hero.level },
      hero_exp: experienceOf(player),
    });
  }),
);
