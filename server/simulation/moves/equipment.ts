import { countBy, sortBy } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import { bagOf } from '#server/features/bag/index';
import { wornBy } from '#server/features/equipment/worn';
import { EquipPart } from '#src/config/itemKinds';
import type { Pair } from '#src/config/rows/Row';
import { ArmorMsg, EquipMsg, ShopMsg, SuitMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { type Move, whenOpen } from './Move';

export const wear: Move = (me) => me.heroes.some(({ id }) => me.tap(EquipMsg.WearAllEquipsProto, { hid: id }));

/** Strengthens the slot with the lowest level, since it is the cheapest. */
export const strengthen = whenOpen(func.strengthening, (me) => {
  const places = me.heroes.flatMap(({ id: hid }) => {
    const { equip_list = [], pos_strong = [] } = me.ask(EquipMsg.wornPieces, { hid }) ?? {};
    return equip_list.map(({ pos }) => {
      const reached = pos_strong.find((place) => place.pos === pos)?.strong_id ?? 0;
      return { hid, pos, level: me.game.tables.cfg_itemequipstrengthen.row(reached)?.lv ?? 0 };
    });
  });
  return sortBy(places, ['level']).some(({ hid, pos }) => me.hold(EquipMsg.strengthen, { hid, pos }));
});

export const melt: Move = (me) => {
  const item_list = me.ask(EquipMsg.EquipMeltUIsProto, {})?.item_list ?? [];
  return item_list.length > 0 && !!me.tap(EquipMsg.EquipMeltProto, { item_list });
};

function composeBy(me: SimulatedPlayer, { id, equipments = [] }: Tables['cfg_compound']): boolean {
  const item_id_list = equipments.map(([kind = 0]) => kind);
  if (item_id_list.some((kind) => bagOf(me.player).count(kind) === 0)) return false;
  return !!me.tap(EquipMsg.SyntheticEquip, { tar_item_id: id, item_id_list, compose_num: 1, agreed: true });
}

export const composeEquipment: Move = (me) =>
  me.rows('cfg_compound').some((recipe) => recipe.equipments?.length && composeBy(me, recipe));

export const composeAnything: Move = (me) => me.rows('cfg_compound').some((recipe) => composeBy(me, recipe));

const offerOf = (me: SimulatedPlayer, kind: number) =>
  me.rows('cfg_marketItemgene').find(({ item }) => item?.[0]?.[0] === kind);

/** Buys one of the things that the player needs and lacks in the prop shop. */
const buyOne = (me: SimulatedPlayer, needed: readonly Pair[]): boolean =>
  needed.some(([kind, count]) => {
    const offer = bagOf(me.player).count(kind) < count && offerOf(me, kind);
    return offer && me.tap(ShopMsg.CS_SHOP_BUY_CARGO, { id: offer.id, value: 1 });
  });

const ingredients = ({ equipments = [], props = [] }: Tables['cfg_compound']): Pair[] => [
  ...Object.entries(countBy(equipments, ([kind]) => `${kind}`)).map(([kind, count]) => [Number(kind), count] as const),
  ...props,
];

/** Makes a move that uses a recipe of a function. If none is possible, it buys the materials of one. */
export const craft = (functionId: number): Move =>
  whenOpen(functionId, (me) => {
    const ids = me.rows('cfg_compoundAll').flatMap(({ open_id, group_id }) => (open_id === functionId ? group_id : []));
    const recipes = me.rows('cfg_compound').filter(({ id }) => ids.includes(id));
    const materials = recipes.map(ingredients).find((needed) => needed.every(([kind]) => offerOf(me, kind))) ?? [];
    do if (recipes.some((recipe) => composeBy(me, recipe))) return true;
    while (buyOne(me, materials));
    return false;
  });

export const refineMecha = whenOpen(func.mecha, (me) =>
  me.heroes.some((hero) => {
    const mecha = wornBy(me.player, hero).get(EquipPart.Mecha);
    return mecha && me.hold(EquipMsg.CS_MECHA_REFINE, { id: mecha.id });
  }),
);

export const upgradeSuit = whenOpen(func.suits, (me) =>
  (me.ask(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, {})?.list ?? []).some(({ hero_id, parts }) =>
    parts.some((step) => me.tap(SuitMsg.CS_EQUIP_SUIT_UPGRADE, { hero_id, parts: step })),
  ),
);

/** Activates a part of a suit, and buys the materials if the player has spent them. */
export const activateSuit: Move = (me) => {
  const [{ suit_item = [] } = {}] = me.rows('cfg_itemequipsuitstage');
  do if (upgradeSuit(me)) return true;
  while (buyOne(me, suit_item));
  return false;
};

export const installParts = whenOpen(
  func.boosterArmor,
  (me) => !!(me.tap(ArmorMsg.REQ_ONEKEY_INSTALL, {}) ?? me.tap(ArmorMsg.REQ_ONEKEY_COMPOSE, {})),
);
