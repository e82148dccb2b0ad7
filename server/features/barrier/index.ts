/** The barrier: single heroes climb it layer by layer, and keep their wounds until the week is over. */

import { sell } from '#server/features/bag/index';
import { isRival } from '#server/features/duels/rivals';
import { isFunctionOpen } from '#server/features/functions';
import { heroesOf, highestLevel } from '#server/features/heroes/Hero';
import { addBoard, rankingOf } from '#server/features/rankings/boards';
import { fight, isWon } from '#server/fights/fight';
import { monsterFighters, oneByOne } from '#server/fights/fighters';
import { handle } from '#server/game/handlers';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { WHOLE } from '#src/config/units';
import { AssistMsg, type Id } from '#src/proto';
import { drawAwards, giveAwards } from './awards';
import {
  awardRow,
  bonusesOf,
  challenger,
  endFor,
  fightersOf,
  healthAfter,
  layerRow,
  nameFighters,
  type Run,
  runOf,
  windowOf,
} from './Run';

/** Row of cfg_functionopen. */
const FUNCTION = 382901;
/** Only the barrier's own page shows this board. */
const BOARD = 392901;
const MOST_TOLD = 50;
const TEAM_SIZE = 5;
/** A new window starts this many layers below the previous window's best. */
const BACK = 5;

function openRun(player: Player): Run {
  if (!isFunctionOpen(player, FUNCTION) || player.game.now() >= endFor(player)) refuse(Code.notOpen);
  return runOf(player);
}

const isCleared = (player: Player, { reached }: Run): boolean => reached > 0 && !layerRow(player, reached + 1);

/** Records that `layer` has been won. */
function advance(player: Player, run: Run, layer: number): void {
  run.reached = layer;
  run.layer = layerRow(player, layer + 1) ? layer + 1 : layer;
}

handle(AssistMsg.barrierSeason, (player) => {
  const run = runOf(player);
  return {
    id: run.layer,
    date_begin: run.from / 1000,
    date_end: endFor(player) / 1000,
    hero_blood: fightersOf(player, run),
    hero_battle: run.chosen,
    clearance: isCleared(player, run),
    att_list: bonusesOf(player, run).map(([att_id, att_value]) => ({ att_id, att_value })),
  };
});

/** A player who got far in the previous window skips the first layers and gets their rewards. */
handle(AssistMsg.chooseBarrierHeroes, (player, { hid }) => {
  const run = openRun(player);
  const skipped = Math.max(0, run.reachedBefore - BACK);
  const layers = Array.from({ length: skipped }, (_, index) => index + 1);
  nameFighters(player, run, hid);
  // A fight of last week would be taken for this week's first.
  takeAward(player, run);
  const awards = drawAwards(player, run, layers);
  giveAwards(player, run, awards);
  if (skipped > 0) {
    advance(player, run, skipped);
    player.push(AssistMsg.barrierSwept, { id: skipped, award_config_id: awards });
  }
  return { hero_blood: fightersOf(player, run) };
});

// ── Fights ──

function takeAward(player: Player, run: Run): number {
  const { fought } = run;
  if (!fought) return 0;
  if (fought.award) giveAwards(player, run, [fought.award]);
  run.fought = undefined;
  return fought.award;
}

function fightLayer(player: Player, run: Run, layer: number, hid: Id): void {
  const { game } = player;
  const fighter = run.fighters.find(({ hero }) => hero.id === hid);
  const row = layerRow(player, layer);
  if (!fighter || !row || layer !== run.layer || isCleared(player, run)) refuse(Code.badRequest);
  if (fighter.health <= 0) refuse(Code.heroFallen);
  const heroes = [challenger(player, run, fighter), ...monsterFighters(game, oneByOne(row.monster_id))];
  const report = fight({ game, mapId: row.map_id, heroes });
  run.chosen = hid;
  fighter.health = healthAfter(report);
  const [award = 0] = isWon(report) ? drawAwards(player, run, [layer]) : [];
  if (isWon(report)) advance(player, run, layer);
  run.fought = { layer, hid, report, award };
  did(player, Deed.barrier);
}

/** A repeated request returns the same fight. */
handle(AssistMsg.fightBarrier, (player, { instance_id, hid }) => {
  const run = openRun(player);
  if (run.fought?.layer !== instance_id || run.fought.hid !== hid) {
    // The previous fight may have been interrupted before its reward was claimed.
    takeAward(player, run);
    fightLayer(player, run, instance_id, hid);
  }
  return { war_command: run.fought?.report };
});

login.on((player) => {
  const { fought, fighters } = runOf(player);
  // Only a page that still plays it needs a defeat of last week, and asks for it by itself.
  if (!fought || (!fought.award && fighters.length === 0)) return;
  player.push(AssistMsg.barrierBattle, { instance_id: fought.layer, war_command: fought.report });
});

handle(AssistMsg.barrierResult, (player) => {
  const run = runOf(player);
  const { report } = run.fought ?? refuse(Code.badRequest);
  return { success: Number(isWon(report)), award_config_id: takeAward(player, run) };
});

/** Leaving before the end forfeits the reward. */
handle(AssistMsg.leaveBarrier, (player) => {
  runOf(player).fought = undefined;
});

// ── Buffs ──

handle(AssistMsg.barrierBuffs, (player) => ({
  item_list: Array.from(runOf(player).buffs, ([id, counts]) => ({ id, ...counts })),
}));

handle(AssistMsg.useBarrierBuff, (player, { id }) => {
  const run = openRun(player);
  const { percent } = awardRow(player, id) ?? {};
  const held = run.buffs.get(id);
  if (!percent || !held?.num) refuse(Code.noSuchItem);
  if (run.fighters.every(({ health }) => health === 1)) refuse(Code.allHealthy);
  held.num--;
  held.use_num++;
  for (const fighter of run.fighters) fighter.health = Math.min(1, fighter.health + percent / WHOLE);
  return { hero_blood: fightersOf(player, run) };
});

// ── Offers ──

handle(AssistMsg.barrierShop, (player) => ({ shop_list: runOf(player).offers }));

handle(AssistMsg.buyBarrierGoods, (player, { id }) => {
  const { offers } = openRun(player);
  const { sell_item, sell_price } = awardRow(player, id) ?? {};
  if (!offers.includes(id) || !sell_item || !sell_price) refuse(Code.soldOut);
  sell(player, sell_item, [sell_price]);
  offers.splice(offers.indexOf(id), 1);
});

// ── The ranking ──

/** Bots climb too, gradually over the week and as far as their level allows. */
function reachedBy(player: Player): number {
  if (!isRival(player)) return runOf(player).reached;
  if (heroesOf(player).length < TEAM_SIZE) return 0;
  const { game } = player;
  const { from, until } = windowOf(game.now());
  const passed = Math.min(1, (game.now() - from) / (until - from));
  const layers = game.tables.cfg_instanceSingleRole.rows.size;
  return Math.floor(layers * Math.sqrt(passed) * ((highestLevel(player) - 50) / 60));
}
addBoard(BOARD, reachedBy);

handle(AssistMsg.barrierRanking, (player) => {
  const ranking = rankingOf(player.world, BOARD).map(({ player: climber, score }, index) => ({
    rank_id: index + 1,
    hero_id: climber.headIcon,
    nickname: climber.nickname,
    role_rank: score,
    role_id: climber.id,
  }));
  // The player's own place is always included.
  return { rank_list: ranking.filter(({ rank_id, role_id }) => rank_id <= MOST_TOLD || role_id === player.id) };
});
