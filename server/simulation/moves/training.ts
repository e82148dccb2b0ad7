/** The smaller ways to grow, each of which turns one kind of material into attributes. */

import { range } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import { bagOf } from '#server/features/bag/index';
import { stoneBagOf } from '#server/features/energyStones/StoneBag';
import {
  BagMsg,
  BloodlineMsg,
  DroneMsg,
  EnergyStoneMsg,
  FashionMsg,
  RideMsg,
  SoulMachineMsg,
  TacticsMsg,
} from '#src/proto';
import { whenOpen } from './Move';

/**
 * The end of range is excluded, so these are holes 1 to 6.
 */
const HOLES = range(1, 7);

export const raiseBloodline = whenOpen(func.bloodlines, (me) =>
  (me.ask(BloodlineMsg.REQ_BLOODS, {})?.blood_list ?? []).some((id) => me.tap(BloodlineMsg.REQ_UP, { id })),
);

/**
 * Tries the last six stones of the bag, each in every hole of every hero, and stops at the first
 * that the server accepts. With four heroes, a call that fails can take 6 * 4 * 6 = 144 taps.
 */
export const insertStone = whenOpen(func.energyStones, (me) =>
  stoneBagOf(me.player)
    .stones.slice(-HOLES.length)
    .some(({ id }) =>
      me.heroes.some((hero) =>
        HOLES.some((hole_id) => me.tap(EnergyStoneMsg.insert, { id, hero_id: hero.id, hole_id })),
      ),
    ),
);

export const openHole = whenOpen(func.energyStones, (me) =>
  me.heroes.some(({ id }) => HOLES.some((hole_id) => me.tap(EnergyStoneMsg.openHole, { hero_id: id, hole_id }))),
);

/**
 * Items without an activation_id are passed over before anything is sent, so no time is spent on
 * them.
 */
export const activateMount = whenOpen(func.mounts, (me) =>
  bagOf(me.player).all.some(
    ({ id, kind }) =>
      me.game.st.GetItemData(kind)?.activation_id && me.tap(BagMsg.REQ_ACTIVE_RIDE_CARD, { id, use_num: 1 }),
  ),
);

export const masterMounts = whenOpen(func.mountMastery, (me) => !!me.tap(RideMsg.REQ_UPGRADE_RIDE, {}));

export const refitMount = whenOpen(func.mountRefit, (me) =>
  (me.ask(RideMsg.REQ_RIDE_REWEN_INFO, {})?.hero_ride ?? []).some(({ hid, refit_msg }) =>
    refit_msg.some(({ part }) => me.tap(RideMsg.REQ_RENEW_RIDE, { hid, part })),
  ),
);

export const analyseMachine = whenOpen(func.soulMachines, (me) =>
  (me.ask(SoulMachineMsg.CS_SOUL_EQUIP_FETCH, {})?.soul_machine_info ?? []).some(({ strengthen_id }) => {
    // Two lookups lead from the strengthening step to its machine and on to the materials. If
    // either row is missing, the list is empty and the next machine gets its turn.
    const { soulmachine_id = 0 } = me.game.st.getSoulMachineStrengItem(strengthen_id) ?? {};
    const { materials = [] } = me.game.st.getSoulMachineItem(soulmachine_id) ?? {};
    return materials.some(([item = 0]) =>
      me.hold(SoulMachineMsg.CS_SOUL_EQUIP_UP, { strengthen_id, item_id: [item], num: 1 }),
    );
  }),
);

export const learnTactic = whenOpen(func.tactics, (me) => {
  const known = me.ask(TacticsMsg.CS_TACTICS_INFO, {})?.tactics.map(({ tactics_id }) => tactics_id) ?? [];
  return me.rows('cfg_tactics').some(({ id, lv }) => {
    // A higher level replaces the one whose id is one lower, so that one must be known. Id 103 at
    // level 3 is skipped without 102, and otherwise sends 102 as the old id. Level 1 sends 0.
    if (lv > 1 && !known.includes(id - 1)) return false;
    return me.tap(TacticsMsg.CS_TATICS_UPGRADE, { old_tactics_id: lv > 1 ? id - 1 : 0, new_tactics_id: id });
  });
});

export const activateDrone = whenOpen(func.drones, (me) =>
  me.rows('cfg_uav').some(({ id }) => me.tap(DroneMsg.REQ_MAIN_ACTIVE, { id })),
);

export const ride = whenOpen(func.mounts, (me) => {
  // Comes before the request for the list, so that a mount activated just now can be ridden at
  // once. Its result doesn't matter, since older mounts may do.
  activateMount(me);
  const mounts = me.ask(RideMsg.REQ_RIDE_INFO, {})?.ride_msg ?? [];
  return mounts.some(({ ride_id }) => me.tap(RideMsg.REQ_RIDE, { ride_id }));
});

export const activateFashion = whenOpen(func.wardrobe, (me) => {
  // Takes the first entry of the list. The defaults keep the destructuring from throwing when
  // there is no answer or no entry.
  const [{ hid, fashion_msg = [] } = {}] = me.ask(FashionMsg.REQ_FASHION_LIST, {})?.fashion_list ?? [];
  return me
    .rows('cfg_fashion')
    .some(
      ({ id }) => fashion_msg.every(({ fid }) => fid !== id) && me.tap(FashionMsg.REQ_ACTIVE_FASHION, { hid, fid: id }),
    );
});
