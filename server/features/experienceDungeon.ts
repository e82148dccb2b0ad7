/** The experience dungeon. The client fights and reports its earnings, which are capped at the possible maximum. */

import { set } from '#engine';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { ExpDungeonMsg } from '#src/proto';
import { Currency, canPay, pay } from './assets';
import { killExperienceRatio } from './buffs';
import { buyInspire, dailyChallenges, inspireCost } from './challenges';
import { isFunctionOpen } from './functions';
import { giveExperience } from './heroes/experience';
import { requireLevels } from './heroes/Hero';

type Layer = Tables['cfg_instanceBrushMonster'];

/** Rows of cfg_instance, cfg_functionopen and cfg_inspire. */
const [COPY, FUNCTION, INSPIRE] = [13, 381804, 7];
/** Upper bound of a team's kill rate. */
const KILLS_PER_SECOND = 4;
/** Seconds of slack, since the client's fight begins and ends late. */
const TOLERANCE = 10;

interface Run {
  readonly layer: Layer;
  readonly since: number;
  /** Number of challenges that the run costs. */
  readonly times: number;
  /** The page that fights. */
  readonly page?: string | undefined;
  diamond_inspire: number;
  gold_inspire: number;
}

interface Record {
  run?: Run | undefined;
  /** In seconds; 0 before the first entry. */
  enteredAt: number;
  /** The most experience of a run, counted as if it had cost one challenge. */
  bestRun: number;
  /** Experience of the last run, which can be bought once more. 0 after that purchase. */
  extra: number;
}

const recordOf = keptState('experienceDungeon.record', (_: Player): Record => ({ enteredAt: 0, bestRun: 0, extra: 0 }));
export type DungeonRecord = ReturnType<typeof recordOf>;
const challenges = dailyChallenges(COPY);
const rowOf = ({ game }: Player) => game.tables.cfg_instance.row(COPY);

/** Returns the most experience that the run can have earned so far. */
function mostOf(player: Player, { layer, since }: Run): number {
  const { game } = player;
  const richest = Math.max(...layer.afk_monster.map(([, id = 0]) => game.st.getMonster(id)?.monsterexp ?? 0));
  const seconds = Math.min(game.seconds - since, layer.challenge_time + TOLERANCE);
  return Math.floor(seconds * KILLS_PER_SECOND * richest * killExperienceRatio(player));
}

handle(ExpDungeonMsg.challenges, (player) => ({
  ...challenges.counts(player),
  ...challenges.purchases(player),
  enter_time: recordOf(player).enteredAt,
}));

handle(ExpDungeonMsg.enter, (player, { id, in_num }) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  const { game } = player;
  const layer = game.tables.cfg_instanceBrushMonster.row(id) ?? refuse(Code.badRequest);
  if (layer.open_lv) requireLevels(player, layer.open_lv);
  if (in_num < 1 || in_num > challenges.mostAtOnce(player)) refuse(Code.badRequest);
  if (in_num > challenges.left(player)) refuse(Code.noTriesLeft);
  const record = recordOf(player);
  if (record.enteredAt && game.seconds - record.enteredAt < (rowOf(player)?.challenge_cd ?? 0)) refuse(Code.tooSoon);
  const page = player.client?.page;
  const run = { layer, since: game.seconds, times: in_num, page, diamond_inspire: 0, gold_inspire: 0 };
  set(record, { run, enteredAt: game.seconds, extra: 0 });
  challenges.take(player, in_num);
  return { diamond_inspire: 0, gold_inspire: 0, enter_time: game.seconds };
});

handle(ExpDungeonMsg.finish, (player, { client_exp }) => {
  const record = recordOf(player);
  const run = record.run ?? refuse(Code.expired);
  const earned = Math.min(client_exp, mostOf(player, run));
  const total_exp = earned * run.times;
  // The client compares it with the total.
  const old_max_exp = record.bestRun * run.times;
  set(record, { run: undefined, bestRun: Math.max(record.bestRun, earned), extra: total_exp });
  giveExperience(player, total_exp);
  did(player, Deed.expDungeon, run.times);
  return { total_exp, old_max_exp };
});

handle(ExpDungeonMsg.inspire, (player, { inspire_type }) =>
  buyInspire(player, INSPIRE, recordOf(player).run ?? refuse(Code.badRequest), inspire_type),
);

handle(ExpDungeonMsg.buyChallenge, (player) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  return challenges.buy(player);
});

/** Gives back the challenge and the inspires of a run that has not been reported. */
function refundRun(player: Player, cause: string): void {
  const record = recordOf(player);
  const { run } = record;
  if (!run) return;
  set(record, { run: undefined, enteredAt: 0 });
  challenges.refund(player, run.times, cause, inspireCost(player, INSPIRE, run));
}

// After a reconnect the page fights on, but a reloaded one has lost the fight.
login.on((player) => {
  if (recordOf(player).run?.page !== player.client?.page) refundRun(player, '页面关闭中断了你的经验副本');
});

/** A page leaves without a report only if its fight could not begin. */
handle(ExpDungeonMsg.leave, (player) => refundRun(player, '经验副本未能开始'));

handle(ExpDungeonMsg.buyExtraExp, (player) => {
  const record = recordOf(player);
  if (record.extra === 0) refuse(Code.alreadyClaimed);
  const price = [[Currency.diamond, rowOf(player)?.award_buy?.[1] ?? 0]] as const;
  if (!canPay(player, price)) refuse(Code.tooFewDiamonds);
  pay(player, price);
  giveExperience(player, record.extra);
  record.extra = 0;
});
