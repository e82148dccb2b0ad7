/*
 * Fills a player's belongings through the server's own code. Items go into the bag first, and the
 * handlers that serve requests then wear, insert, learn or activate them for each hero. Requests
 * that the rules refuse are passed over, so whole tables can be walked without checking conditions
 * first. What belongs to the player as a whole, such as prizes and a drone, follows after the
 * heroes.
 */
import { range, uniqBy } from 'es-toolkit';
import { bagOf, giveItems } from '#server/features/bag/index';
import { takeEntries } from '#server/features/bosses/neutral/entries';
import { dronesOf } from '#server/features/drones';
import { FIRST_HOLE } from '#server/features/energyStones/HeroStones';
import { stoneBagOf } from '#server/features/energyStones/StoneBag';
import { genesOf } from '#server/features/genes/Genes';
import { giveGenes } from '#server/features/genes/gains';
import { heroesOf } from '#server/features/heroes/Hero';
import { handlerOf } from '#server/game/handlers';
import { Deed, did, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Refusal } from '#server/game/Refusal';
import { isGradeBreak } from '#src/config/drones';
import { candidatesOf, PRIZE_SLOTS } from '#src/config/treasures';
import {
  defaultBody,
  EnergyStoneMsg,
  EquipMsg,
  FashionMsg,
  GeneMsg,
  type Messages,
  type Requests,
  SuitMsg,
  TalentMsg,
  TreasureMsg,
} from '#src/proto';

/** Gives the player and his heroes something of everything, so that no page stays empty or closed. */
export function giveBelongings(player: Player): void {
  const { tables } = player.game;
  /** Sends a request that may be refused. */
  const attempt = <Id extends keyof Requests>(id: Id, body: Requests[Id]): void => {
    try {
      handlerOf(id)!.run(player, defaultBody(`Cs_${id}` as keyof Messages, body));
    } catch (error) {
      // Only a refusal by the rules is expected. Any other error is thrown on, so that a broken
      // handler still fails the test.
      if (!(error instanceof Refusal)) throw error;
    }
  };
  const genes = genesOf(player);
  const team = heroesOf(player);
  // The first stone of each part, once per hero: a team of 3 gets 3 of each.
  giveItems(
    player,
    uniqBy([...tables.cfg_energystone.rows.values()], ({ part }) => part).map(({ id }) => [id, team.length]),
  );
  for (const { id } of team) {
    // Added anew for each hero, because the one before him may have put on the earlier pieces.
    bagOf(player).addApart(
      uniqBy([...tables.cfg_itemequip.rows.values()], ({ parts }) => parts).map((piece) => [piece.id, 1]),
    );
    attempt(EquipMsg.WearAllEquipsProto, { hid: id });
    // Walks a copy, since wearing a gene can change the bag during the loop.
    for (const gene of [...genes.bag]) attempt(GeneMsg.GeneWearProto, { hero_id: id, gene_id: gene.id, pos_id: 1 });
    for (const stone of [...stoneBagOf(player).stones])
      attempt(EnergyStoneMsg.insert, { hero_id: id, id: stone.id, hole_id: FIRST_HOLE });
    for (const talent of tables.cfg_talent.rows.values())
      attempt(TalentMsg.learn, { hero_id: id, talent_id: talent.talent_id });
    // Elite suits rest on general ones.
    for (const part of tables.cfg_itemequipsuitstage.rows.values())
      if (part.suit_lv === 0) attempt(SuitMsg.CS_EQUIP_SUIT_UPGRADE, { hero_id: id, parts: part.id });
    for (const fashion of [...tables.cfg_fashion.rows.values()].slice(1))
      attempt(FashionMsg.REQ_ACTIVE_FASHION, { hid: id, fid: fashion.id });
  }
  // Fusion uses up genes without a star.
  giveGenes(
    player,
    [...tables.cfg_gene.rows.values()].map(({ id }) => [id, 0, 1, 2]),
  );
  const location_list = range(PRIZE_SLOTS).map((place) => {
    // Slot 0 takes its first candidate, slot 1 its second, and so on. A slot without such a
    // candidate gets zeros.
    const [type_id = 0, number = 0] = candidatesOf(tables, 1, place)[place] ?? [];
    return { type_id, place, number };
  });
  attempt(TreasureMsg.choosePrizes, { top_prize: { layer: 1, location_list } });
  const [drone] = tables.cfg_uav.rows.values();
  const steps = [...tables.cfg_uavstrength.rows.values()].filter(({ uav_id }) => uav_id === drone!.id);
  // The step just before a grade break. The last step has no successor and cannot match.
  const step = steps.find((one, index) => steps[index + 1] && isGradeBreak(one, steps[index + 1]!));
  dronesOf(player).set(drone!.id, { row: drone!, step: step!, slot: 0 });
  takeEntries(player, Number.POSITIVE_INFINITY);
  // The last task of the first military rank. The next second counts it.
  did(player, Deed.train);
  second.happen(player.world);
}
