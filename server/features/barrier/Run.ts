/** A player's progress in one event window of the barrier. */

import { attributesOf } from '#server/features/heroes/attributes';
import type { Hero } from '#server/features/heroes/Hero';
import { ownedHero, positionOf } from '#server/features/heroes/lineUp';
import { heldTask } from '#server/features/tasks/mainLine';
import { heroFighter, withBonuses } from '#server/fights/fighters';
import { keptClass, keptState } from '#server/game/keptState';
import { Deed } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { daysLater, periodStart } from '#server/game/periods';
import { Code, refuse } from '#server/game/Refusal';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import type { Pair } from '#src/config/rows/Row';
import type { Id, Pt_BarrierHero, Pt_WarHeroAtt, Pt_war_command } from '#src/proto';

const [DAWN, MONDAY] = [5, 1];
const HOUR = 3_600_000;
/** The barrier is closed in the last hours of the week. */
const OPEN = (7 * 24 - 5) * HOUR;
const TEAM_SIZE = 5;

export interface Fighter {
  readonly hero: Hero;
  /** Share of the hit points that is left. */
  health: number;
}

interface Fought {
  readonly layer: number;
  readonly hid: Id;
  readonly report: Pt_war_command;
  /** Row of cfg_instanceSingleAward, 0 after a defeat. */
  readonly award: number;
}

export class Run {
  /** The fighters in team order. Empty until the player has chosen them. */
  fighters: readonly Fighter[] = [];
  chosen: Id = 0;
  /** Row of cfg_instanceSingleRole: the next layer, or the last one once all are won. */
  layer = 1;
  /** The last layer that was won. */
  reached = 0;
  readonly buffs = new Map<number, { num: number; use_num: number }>();
  readonly offers: number[] = [];
  /** The last fight, while its reward is unclaimed. */
  fought: Fought | undefined;

  constructor(
    readonly from: number,
    /** The last layer won in the previous window. */
    readonly reachedBefore: number,
  ) {}
}

keptClass('Run', Run);

/** Returns the start and end of this week's window, in milliseconds. */
export function windowOf(now: number): { readonly from: number; readonly until: number } {
  const from = periodStart(now, DAWN, MONDAY);
  return { from, until: from + OPEN };
}

/** Returns when the barrier closes. It stays open until the next window while the main task needs it. */
export function endFor(player: Player): number {
  const { from, until } = windowOf(player.game.now());
  return heldTask(player)?.target1_type === Deed.barrier ? daysLater(from, 7) : until;
}

const stateOfPlayer = keptState('barrier.run', (_: Player): { run?: Run } => ({}));

export function runOf(player: Player): Run {
  const state = stateOfPlayer(player);
  const { from } = windowOf(player.game.now());
  const last = state.run;
  if (last?.from === from) return last;
  state.run = new Run(from, last?.reached ?? 0);
  // A page that still plays the last fight asks for its result in the next window.
  if (last?.fought) state.run.fought = last.fought;
  return state.run;
}

export const layerRow = ({ game }: Player, layer: number) => game.tables.cfg_instanceSingleRole.row(layer);
export const awardRow = ({ game }: Player, award: number) => game.tables.cfg_instanceSingleAward.row(award);

// ── Fighters ──

/** Whether a hero was chosen for this week's barrier, and it is still open. */
export const isInBarrier = (player: Player, id: Id): boolean =>
  player.game.now() < endFor(player) && runOf(player).fighters.some(({ hero }) => hero.id === id);

export function nameFighters(player: Player, run: Run, ids: readonly Id[]): void {
  if (run.fighters.length > 0 || ids.length !== TEAM_SIZE || new Set(ids).size !== TEAM_SIZE) refuse(Code.badRequest);
  run.fighters = ids.map((id) => ({ hero: ownedHero(player, id), health: 1 }));
}

const fullHealth = (player: Player, hero: Hero): number => Math.floor(attributesOf(player, hero).get(att.hp) ?? 1);

export const fightersOf = (player: Player, { fighters }: Run): Pt_BarrierHero[] =>
  fighters.map(({ hero, health }) => {
    const blood_max = fullHealth(player, hero);
    return { hid: hero.id, blood: Math.ceil(health * blood_max), blood_max, grade: positionOf(player, hero).level };
  });

/** Returns the attribute bonuses from this window's buffs. */
export const bonusesOf = (player: Player, run: Run): Pair[] =>
  Array.from(run.buffs, ([id, { use_num }]): Pair | undefined => {
    const bonus = awardRow(player, id)?.attribute;
    return bonus && [bonus[0], bonus[1] * use_num];
  }).filter((bonus) => bonus !== undefined);

/** Returns the hero for its next fight, with buffs and wounds applied. */
export function challenger(player: Player, run: Run, { hero, health }: Fighter): Pt_WarHeroAtt {
  const buffed = withBonuses(heroFighter(player, hero), bonusesOf(player, run));
  const { att_list } = buffed.heroatt;
  const full = Number(att_list.find(({ att_id }) => att_id === att.hp)?.att_value ?? 0);
  for (const attribute of att_list) if (attribute.att_id === att.now_hp) attribute.att_value = Math.ceil(health * full);
  return buffed;
}

/** Returns the hero's health at the end of a report. The lone hero is unit 1. */
export function healthAfter({ bs, war_heros }: Pt_war_command): number {
  const attributes = war_heros[0]?.heroatt.att_list ?? [];
  const amountOf = (id: number): number => Number(attributes.find(({ att_id }) => att_id === id)?.att_value ?? 0);
  if (bs.some(({ ds }) => ds.includes(1))) return 0;
  const logs = bs.flatMap(({ pcs }) => pcs.flatMap(({ fight_log }) => fight_log?.skill_logs ?? []));
  const last = logs.findLast(({ tar_id, self_id }) => tar_id === 1 || self_id === 1);
  const left = last ? Number(last.tar_id === 1 ? last.tar_nhp : last.self_nhp) : amountOf(att.now_hp);
  return Math.min(1, Math.max(0, left / amountOf(att.hp)));
}
