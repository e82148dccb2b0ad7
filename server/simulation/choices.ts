/** Checks what the game chooses for the player: it must never make a hero weaker. */
import { wornBy } from '#server/features/equipment/worn';
import { heroPower } from '#server/features/heroes/attributes';
import { playersRequests } from '#server/madeUpRequests';
import { EquipMsg, type Requests } from '#src/proto';
import { messageType } from '#src/proto/package';
import type { SimulatedPlayer } from './SimulatedPlayer';

const powersOf = ({ player, heroes }: SimulatedPlayer): number[] => heroes.map((hero) => heroPower(player, hero));

/** Equips all heroes by one press each. Returns the presses that made one weaker. */
export function dressAll(me: SimulatedPlayer): string[] {
  return me.heroes.flatMap(({ id: hid }) => {
    const before = powersOf(me);
    me.ask(EquipMsg.WearAllEquipsProto, { hid });
    const after = powersOf(me);
    return after.some((power, index) => power < before[index]!) ? `hero ${hid}: ${before} became ${after}` : [];
  });
}

/** Returns the pieces that the melting window offers although a hero would be stronger with them. */
export function wronglyMelted(me: SimulatedPlayer): string[] {
  const pieces = me.ask(EquipMsg.EquipMeltUIsProto, {})?.item_list ?? [];
  return pieces.flatMap(({ id: eid, item_id }) =>
    me.heroes.flatMap((hero) => {
      const { parts = 0 } = me.game.st.getEquipItem(item_id) ?? {};
      const before = heroPower(me.player, hero);
      const worn = wornBy(me.player, hero).get(parts);
      if (!me.ask(EquipMsg.WearEquipProto, { hid: hero.id, eid })) return [];
      const after = heroPower(me.player, hero);
      if (worn) me.ask(EquipMsg.WearEquipProto, { hid: hero.id, eid: worn.id });
      else me.ask(EquipMsg.UnWearEquipProto, { hid: hero.id, pos: parts });
      return after > before ? `piece ${item_id} would raise hero ${hero.id} from ${before} to ${after}` : [];
    }),
  );
}

/** Sends every request that names nothing but a hero. Returns those that made one weaker. */
export function pressEverything(me: SimulatedPlayer): number[] {
  const isOnlyHero = (id: keyof Requests): boolean =>
    messageType(`Cs_${id}`).fieldsArray.every(({ name }) => /^(hid|hero_id|id)$/.test(name));
  return playersRequests()
    .filter(isOnlyHero)
    .filter((id) =>
      me.heroes.some((hero) => {
        const before = powersOf(me);
        me.send(id, { hid: hero.id, hero_id: hero.id, id: 0 } as never);
        return powersOf(me).some((power, index) => power < before[index]!);
      }),
    );
}
