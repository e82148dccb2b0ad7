/** Main-line stages. The server fights a stage when it begins, and pays once the player has watched the victory. */

import { fight, isWon } from '#server/fights/fight';
import { monsterFighters, oneByOne, playerFighters } from '#server/fights/fighters';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { StageMsg } from '#src/proto';
import { giveAssets } from './assets';
import { isFunctionOpen } from './functions';
import { updateIncome } from './hangUp';
import { requireLevels } from './heroes/Hero';
import { giveOrMail } from './mails';
import { clearedStages, currentStage, enterNextChapter, isChapterWon, winStage } from './stageProgress';

/**
 * Id of the function that must be open before stages can be shown or fought.
 */
const FIELD = 380101;

/** The stage that the player has won but not been rewarded for yet. */
const beaten = keptState('stages.beaten', (_: Player): { stage?: Tables['cfg_instanceplot'] } => ({}));

/** Without a stage the client stays in the city. */
handle(StageMsg.GetCurBattleIdProto, (player) => ({
  customs_id: isFunctionOpen(player, FIELD) ? (currentStage(player)?.id ?? 0) : 0,
  state: isChapterWon(player) ? 1 : 0,
}));

handle(StageMsg.StartBattleProto, (player, { map_pos_index }) => {
  const { game } = player;
  const stage = currentStage(player);
  // Once the chapter is won, `currentStage` gives the stage already beaten, so without the last
  // check it could be fought and paid again.
  if (!isFunctionOpen(player, FIELD) || !stage?.boss || isChapterWon(player)) refuse(Code.notOpen);
  if (stage.open_lv) requireLevels(player, stage.open_lv);
  const heroes = [...playerFighters(player), ...monsterFighters(game, oneByOne(stage.boss))];
  // Keeps the position within the map's points: with 3 points, 9 becomes 2. A stage that names no
  // number has one point, index 0.
  const pointIndex = Math.min(map_pos_index, (stage.point_num ?? 1) - 1);
  const report = fight({ game, mapId: stage.map ?? 0, pointIndex, heroes });
  // A defeat also clears an earlier victory that hasn't been claimed.
  beaten(player).stage = isWon(report) ? stage : undefined;
  player.push(StageMsg.lastBattleEnded, { results: report.war_res });
  return { customs_id: stage.id, war_command: report };
});

handle(StageMsg.StopBattleProto, (player, { customs_id, war_res }) => {
  const { stage } = beaten(player);
  // The client's own result isn't enough: the server must have recorded a victory for this very
  // stage.
  if (!stage || stage.id !== customs_id || !isWon({ war_res })) refuse(Code.badRequest);
  const chest = player.game.tables.cfg_stageChest.row(stage.stage_chest ?? 0);
  const items = [...(stage.item_firstawd ?? []), ...(chest?.awards ?? [])];
  giveOrMail(player, { items }, '关卡奖励', `${stage.name}的奖励随信寄上。`);
  giveAssets(player, stage.gold_firstawd ?? []);
  // Clearing the record is what makes a repeated request fail instead of paying twice.
  beaten(player).stage = undefined;
  winStage(player);
  // Comes after `winStage`, because the income depends on the current stage, which has just moved
  // on unless the chapter ended.
  updateIncome(player);
  did(player, Deed.stage);
  return { customs_id: currentStage(player)?.id ?? 0 };
});

handle(StageMsg.nextChapter, (player) => {
  if (!enterNextChapter(player))
    refuse(clearedStages(player) > 0 && isChapterWon(player) ? Code.highestLevel : Code.notOpen);
  updateIncome(player);
  return { customs_id: currentStage(player)?.id ?? 0 };
});
