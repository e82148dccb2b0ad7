/** The lair climb: a ladder of single stages. The server fights a stage once and pays when the player has watched it. */

import { sum } from 'es-toolkit';
import { fight, isWon } from '#server/fights/fight';
import { monsterFighters, oneByOne, playerFighters, withPassives } from '#server/fights/fighters';
import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { Deed } from '#src/config/deeds';
import { FIRST_LAIR_STAGE, stageAfter, sweepPrice, sweepsPerDay } from '#src/config/lair';
import { LairMsg, type Pt_war_command } from '#src/proto';
import { pay } from './assets';
import { giveDrops } from './bosses/drops';
import { killExperienceRatio } from './buffs';
import { isRival } from './duels/rivals';
import { isFunctionOpen } from './functions';
import { giveExperience } from './heroes/experience';
import { highestLevel } from './heroes/Hero';
import { giveOrMail } from './mails';
import { addBoard, rankingOf } from './rankings/boards';

type Stage = Tables['cfg_instanceZombie'];

/** Rows of cfg_functionopen and cfg_ranking. */
const [FUNCTION, BOARD] = [382010, 103];
const RANKING_LENGTH = 50;
/** A bot has cleared one stage for this many levels of its best hero. */
const LEVELS_PER_STAGE = 3;

interface Climb {
  /** The id of the best stage cleared, or 0. */
  best: number;
  /** The stage that was entered last, with its report once it has been fought. */
  entry?: { readonly stage: Stage; report?: Pt_war_command } | undefined;
}

const climbOf = keptState('lair.climb', (_: Player): Climb => ({ best: 0 }));
const sweepsOf = dailyCount('lair.sweeps');

const stageOf = ({ game }: Player, id: number): Stage | undefined => game.tables.cfg_instanceZombie.row(id);
const entryOf = (player: Player) => climbOf(player).entry ?? refuse(Code.badRequest);

function fightOut(player: Player, stage: Stage): Pt_war_command {
  const { game } = player;
  // The boss leads its side, and a side's leader comes last.
  const monsters = monsterFighters(game, oneByOne(stage.afk_monster).reverse());
  const heroes = [
    ...playerFighters(player).map((hero) => withPassives(hero, stage.player_variation)),
    ...monsters.map((monster) => withPassives(monster, stage.mon_variation)),
  ];
  return fight({ game, mapId: stage.map_afk, heroes, maxSeconds: stage.challenge_time });
}

/** Gives a stage's drops and experience, and returns the experience. */
function payFor(player: Player, stage: Stage): number {
  const each = oneByOne(stage.afk_monster).map((id) => player.game.st.getMonster(id)?.monsterexp ?? 0);
  const experience = Math.floor(sum(each) * killExperienceRatio(player));
  giveDrops(player, { name: stage.name, award: stage.award_drop_id ?? [] });
  giveExperience(player, experience);
  did(player, Deed.lair);
  return experience;
}

handle(LairMsg.progress, (player) => ({
  top_instance_id: climbOf(player).best,
  challenge_total: sweepsOf(player).count,
}));

// Confirming a result sends no exit, so a new entry replaces the old one.
handle(LairMsg.enter, (player, { instance_tier: stageId }) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  const climb = climbOf(player);
  const stage = stageOf(player, stageId);
  if (!stage || stageId !== stageAfter(climb.best)) return refuse(Code.badRequest);
  climb.entry = { stage };
});

handle(LairMsg.fight, (player) => {
  const entry = entryOf(player);
  entry.report ??= fightOut(player, entry.stage);
  return { war_command: entry.report };
});

handle(LairMsg.claimReward, (player) => {
  const { stage, report } = entryOf(player);
  if (!isWon(report)) refuse(Code.badRequest);
  const climb = climbOf(player);
  climb.entry = undefined;
  climb.best = stage.id;
  if (stage.item_unlock) {
    giveOrMail(player, { items: [[stage.item_unlock, 1]] }, '丧尸巢穴', '通关解锁的物品随信寄上。');
  }
  return { total_exp: payFor(player, stage) };
});

handle(LairMsg.leave, (player) => {
  climbOf(player).entry = undefined;
});

handle(LairMsg.sweep, (player) => {
  const { best } = climbOf(player);
  // Count, price and rewards are those that the page shows: those of the next stage.
  const shown = stageOf(player, stageAfter(best)) ?? stageOf(player, best);
  if (!best || !shown?.mop_able) return refuse(Code.nothingToSweep);
  const sweeps = sweepsOf(player);
  if (sweeps.count >= sweepsPerDay(shown)) refuse(Code.noSweepsLeft);
  pay(player, [sweepPrice(shown, sweeps.count)]);
  sweeps.count++;
  return { total_exp: payFor(player, shown) };
});

function bestOf(player: Player): number {
  if (!isRival(player)) return climbOf(player).best;
  const stages = player.game.tables.cfg_instanceZombie.rows.size;
  const cleared = Math.min(stages, Math.floor(highestLevel(player) / LEVELS_PER_STAGE));
  return cleared > 0 ? FIRST_LAIR_STAGE + cleared - 1 : 0;
}

addBoard(BOARD, bestOf);

handle(LairMsg.ranking, (player) => {
  const ranking = rankingOf(player.world, BOARD);
  return {
    rank_list: ranking.slice(0, RANKING_LENGTH).map(({ player: climber, score }, index) => ({
      rank_id: index + 1,
      name: climber.nickname,
      config_id: score,
      hero_id: climber.headIcon,
      role_id: climber.id,
    })),
    rank_id: ranking.findIndex((placed) => placed.player === player) + 1,
    max_id: climbOf(player).best,
  };
});
