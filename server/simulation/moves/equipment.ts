import { sortBy } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import { bagOf } from '#server/features/bag/index';
import { wornBy } from '#server/features/equipment/worn';
import { EquipPart } from '#src/config/itemKinds';
import { ArmorMsg, EquipMsg, SuitMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { type Move, whenOpen } from './Move';

export const wear: Move = (me) => me.heroes.some(({ id }) => me.tap(EquipMsg.WearAllEquipsProto, { hid: id }));

/** Strengthens the slot with the lowest level, since it is the cheapest. */
export const strengthen = whenOpen(func.strengthening, (me) => {
  const places = me.heroes.flatMap(({ id: hid }) => {
    const { equip_list = [], pos_strong = [] } = me.ask(EquipMsg.wornPieces, { hid }) ?? {};
    return equip_list.map(({ pos }) => {
      const reached = pos_strong.find((place) => place.pos === pos)?.strong_id ?? 0;
      return { hid, pos, level: me.game.tables.cfg_itemequipstrengthen?.row(reached)?.lv ?? 0 };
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
  return !!me.tap(EquipMsg.SyntheticEquip, { tar_item_id: id, item_id_list, compose_num: 1 });
}

export const composeEquipment: Move = (me) =>
  me.rows('cfg_compound').some((recipe) => recipe.equipments?.length && composeBy(me, recipe));

export const composeAnything: Move = (me) => me.rows('cfg_compound').some((recipe) => composeBy(me, recipe));

export const refineMecha = whenOpen(func.mecha, (me) =>
  me.heroes.some((hero) => {
    const mecha = wornBy(me.player, hero).get(EquipPart.Mecha);
    return mecha && me.hold(EquipMsg.CS_MECHA_REFINE, { id: mecha.id });
  }),
);

export const upgradeSuit: Move = (me) =>
  (me.ask(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, {})?.list ?? []).some(({ hero_id, parts }) =>
    parts.some((step) => me.tap(SuitMsg.CS_EQUIP_SUIT_UPGRADE, { hero_id, parts: step })),
  );

export const installParts = whenOpen(
  func.boosterArmor,
  (me) => !!(me.tap(ArmorMsg.REQ_ONEKEY_INSTALL, {}) ?? me.tap(ArmorMsg.REQ_ONEKEY_COMPOSE, {})),
);
