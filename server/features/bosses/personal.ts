/** Bosses that a player fights alone. The fight takes its time, then the player claims what the boss has dropped. */

import { takeItems } from '#server/features/bag/index';
import { isFunctionOpen } from '#server/features/functions';
import { requireLevels } from '#server/features/heroes/Hero';
import { ownsClass } from '#server/features/heroes/lineUp';
import { giveOrMail } from '#server/features/mails';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { PersonalBossMsg } from '#src/proto';
import { dropsMessage, giveDrops } from './drops';

type Boss = Tables['cfg_instanceBossPerson'];

const PERSONAL_BOSSES = 380905;
/**
 * The values of `enter_type`, by which the client offers a fight or a sweep.
 */
const entry = { fight: 1, sweep: 2 };
const DEFAULT_SECONDS = 30;
/** The client's clock may be this many seconds ahead. */
const TOLERANCE = 2;

interface Bounties {
  /** Bosses that were beaten once can be swept without a fight. */
  readonly beaten: Set<number>;
  /**
   * The fight under way, at most one per player. Nothing but its starting second is recorded;
   * progress is worked out from the clock when needed.
   */
  running?: { readonly boss: Boss; readonly since: number };
}

const bountiesOf = keptState('bosses.personal.bounties', (_: Player): Bounties => ({ beaten: new Set() }));

const bossOf = ({ game }: Player, id: number): Boss =>
  game.tables.cfg_instanceBossPerson.row(id) ?? refuse(Code.badRequest);

const secondsOf = ({ time = DEFAULT_SECONDS }: Boss): number => time;

/**
 * Only the first item of `expend` is the ticket, and a row without any is free. Taking and
 * returning both go through here, so a player gets back exactly what was paid.
 */
const ticketOf = ({ expend = [] }: Boss) => expend.slice(0, 1);

/** Checks that the player may fight the boss, and takes the entry ticket. */
function admit(player: Player, boss: Boss): void {
  // The ticket is taken last, so a player who fails a condition keeps it.
  const { classify, lv } = boss;
  if (!isFunctionOpen(player, PERSONAL_BOSSES)) refuse(Code.notOpen);
  if (!ownsClass(player, classify)) refuse(Code.noSuchRole);
  if (lv) requireLevels(player, lv);
  takeItems(player, ticketOf(boss));
}

function returnTicket(player: Player, boss: Boss): void {
  const text = `${boss.name}的挑战道具随信退还。`;
  giveOrMail(player, { items: ticketOf(boss) }, '首领挑战', text);
}

/**
 * Shared by claims and sweeps, so both count as the same deed.
 */
function reward(player: Player, boss: Boss) {
  did(player, Deed.personalBoss);
  return dropsMessage(player, giveDrops(player, boss));
}

/**
 * The elapsed time stops at the full length: 35 seconds into a fight of 20, `war_rate_time` is 20.
 */
function timeOf(player: Player, { boss, since }: NonNullable<Bounties['running']>) {
  const war_time = secondsOf(boss);
  return { boss_id: boss.id, war_time, war_rate_time: Math.min(war_time, player.game.seconds - since) };
}

handle(PersonalBossMsg.list, (player, { type_id }) => {
  const { beaten } = bountiesOf(player);
  const rows = [...player.game.tables.cfg_instanceBossPerson.rows.values()];
  // The bosses of one class, in the order of their ids, whatever order the table has.
  const chain = rows.filter(({ classify }) => classify === type_id).sort((a, b) => a.id - b.id);
  return { boss_msg: chain.map(({ id }) => ({ boss_id: id, enter_type: beaten.has(id) ? entry.sweep : entry.fight })) };
});

handle(PersonalBossMsg.challenge, (player, { boss_id }) => {
  const bounties = bountiesOf(player);
  const { running } = bounties;
  // Resuming a running fight is free.
  if (running?.boss.id === boss_id) return timeOf(player, running);
  const boss = bossOf(player, boss_id);
  // Admission comes before the old ticket is returned. If the new boss is refused, the running
  // fight goes on untouched. After a swap the old fight's progress is gone, and going back to it
  // starts from zero.
  admit(player, boss);
  if (running) returnTicket(player, running.boss);
  bounties.running = { boss, since: player.game.seconds };
  return timeOf(player, bounties.running);
});

handle(PersonalBossMsg.claimRewards, (player, { boss_id }) => {
  const bounties = bountiesOf(player);
  const { running, beaten } = bounties;
  if (running?.boss.id !== boss_id) refuse(Code.badRequest);
  const { boss, since } = running;
  // With a length of 20 and a tolerance of 2, a claim is accepted from second 18 on and refused at
  // 17.
  if (player.game.seconds - since < secondsOf(boss) - TOLERANCE) refuse(Code.tooSoon);
  // Cleared before the reward is given, so a repeated claim finds no running fight and is refused.
  bounties.running = undefined;
  beaten.add(boss.id);
  return reward(player, boss);
});

// A sweep skips the waiting but not the admission, so it costs a ticket each time. A running fight
// is left as it is.
handle(PersonalBossMsg.sweep, (player, { boss_id }) => {
  if (!bountiesOf(player).beaten.has(boss_id)) refuse(Code.notOpen);
  const boss = bossOf(player, boss_id);
  admit(player, boss);
  return reward(player, boss);
});

// Time spent offline counts towards the fight, so it may already be complete when the player
// returns.
login.on((player) => {
  const { running } = bountiesOf(player);
  if (running) player.push(PersonalBossMsg.resumed, timeOf(player, running));
});
