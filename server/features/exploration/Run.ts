/** A player's run of the day: the stage, its cards, the energy and the heroes' wounds. */

import { closestTo, opponentsOf } from '#server/features/duels/rivals';
import { tellEnding } from '#server/features/farewells';
import { pick } from '#server/features/finds';
import { heroesOf } from '#server/features/heroes/Hero';
import { fightingHeroes, ownedHero, positionOf } from '#server/features/heroes/lineUp';
import { mailUnclaimed } from '#server/features/mails';
import { isWon } from '#server/fights/fight';
import { dailyState } from '#server/game/dailyCount';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { EXPLORATION_COPY, SkarnvelChoiceType } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { ExploreMsg, type Id, type Pt_war_command } from '#src/proto';

export interface Card {
  /** Row of cfg_instanceRougelikeChoice. */
  readonly id: number;
  /** The id of the player whose team stands on a player card. */
  readonly rival?: Id;
  /** The share of HP that each enemy has left, in the order of the fighters. */
  health: number[];
  cures: number;
}

/** A card that is paid for and waits for the player's pick: a wish, a reward or how to continue. */
export interface Pending {
  readonly card: number;
  readonly report?: Pt_war_command;
  isBribed?: boolean;
}

const newRun = () => ({
  /** Row of cfg_instanceRougelike. It is one past the last row when the run is finished. */
  stage: 1,
  cards: [] as Card[],
  /** Every card that this stage has dealt. Requests name a card by its id, so none may come twice. */
  dealt: [] as number[],
  energySpent: 0,
  /** The share of HP by position, under the id of its own hero. A position without an entry is unhurt. */
  health: new Map<Id, number>(),
  wishes: [] as { choice_id: number; select_buff: number }[],
  goods: [] as Pair[],
  helpsUsed: 0,
  isEntered: false,
  pending: undefined as Pending | undefined,
});

export type Run = ReturnType<typeof newRun>;

export const hasEarnedAward = ({ report, isBribed }: Pending): boolean => isWon(report) || Boolean(isBribed);

/** A player who had no time to pick an award gets the first one. */
function mailPendingAward(player: Player, { pending }: Run): void {
  if (!pending || !hasEarnedAward(pending)) return;
  mailUnclaimed(player, '废土探索', cardRow(player, pending.card).victory_award?.slice(0, 1) ?? []);
  tellEnding(player, '新的一天开始了。昨天在废土探索中没有领取的奖励，已随信寄上。');
}

export const runOf = dailyState('exploration.run', newRun, mailPendingAward);

/** A rival card shows one of this many players whose power is closest. */
const RIVAL_CHOICE = 4;
/** A team that has fallen goes on to the next stage with this share of its HP. */
const LAST_RESERVE = 0.3;

export const cardRow = ({ game }: Player, id: number) =>
  game.tables.cfg_instanceRougelikeChoice.row(id) ?? refuse(Code.badRequest);

const stageRow = (player: Player) => player.game.tables.cfg_instanceRougelike.row(runOf(player).stage);

export const isFinished = (player: Player): boolean => !stageRow(player);

// ── Energy ──

export const energyOf = (player: Player): number =>
  (player.game.tables.cfg_instance.row(EXPLORATION_COPY)?.tired_limit ?? 0) - runOf(player).energySpent;

export const pushEnergy = (player: Player): void => player.push(ExploreMsg.energyChanged, { energy: energyOf(player) });

export function demandEnergy(player: Player, amount = 0): void {
  if (energyOf(player) < amount) refuse(Code.notEnoughEnergy);
}

export function spendEnergy(player: Player, amount = 0): void {
  demandEnergy(player, amount);
  runOf(player).energySpent += amount;
  pushEnergy(player);
}

// ── Cards ──

/** Deals the stage's cards, unless it has them already. */
export function deal(player: Player): void {
  const run = runOf(player);
  const row = stageRow(player);
  if (!row || run.dealt.length > 0) return;
  run.cards = (row.choice_fixed ?? []).map((id) => newCard(player, id));
  while (run.cards.length < (row.choice_num ?? 0)) {
    const card = drawCard(player);
    if (!card) return;
    run.cards.push(card);
  }
}

/** Returns a random card that the stage has not dealt yet, if one is left. */
export function drawCard(player: Player): Card | undefined {
  const { dealt } = runOf(player);
  const left = (stageRow(player)?.choice_random ?? []).filter(([id]) => !dealt.includes(id));
  const weights = left.map(([, weight]) => weight);
  const drawn = left[pick(weights, player.game.random())];
  return drawn && newCard(player, drawn[0]);
}

function newCard(player: Player, id: number): Card {
  runOf(player).dealt.push(id);
  const { group, inherit_attribute } = cardRow(player, id);
  if (group !== SkarnvelChoiceType.PVP) return { id, health: [], cures: 0 };
  const rivals = closestTo(player, opponentsOf(player), RIVAL_CHOICE);
  const rival = rivals[Math.floor(player.game.random() * rivals.length)]!;
  const share = (inherit_attribute?.[0]?.[1] ?? WHOLE) / WHOLE;
  return { id, rival: rival.id, health: fightingHeroes(rival).map(() => share), cures: 0 };
}

export const cardOf = (player: Player, id: number): Card =>
  runOf(player).cards.find((card) => card.id === id) ?? refuse(Code.cardGone);

export function finishStage(player: Player): void {
  const run = runOf(player);
  run.stage++;
  run.cards = [];
  run.dealt = [];
  run.pending = undefined;
  if (heroesOf(player).every(({ id }) => run.health.get(id) === 0)) heal(player, () => LAST_RESERVE);
  did(player, Deed.explore);
}

/** Where the run keeps the HP of a fighting hero. An assistant takes over the wounds of the position, and leaves them. */
export const placeOf = (player: Player, hero: Id): Id => positionOf(player, ownedHero(player, hero)).id;

/** Changes every position's share of HP. The fallen get up again. */
export function heal(player: Player, change: (share: number) => number): void {
  const { health } = runOf(player);
  for (const [id, share] of health) health.set(id, Math.min(1, change(share)));
}
