/** Fights that tasks ask for. */

import { giveAssets } from '#server/features/assets';
import { giveOrMail } from '#server/features/mails';
import { fight, isWon } from '#server/fights/fight';
import { monsterFighters, oneByOne, playerFighters } from '#server/fights/fighters';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { TaskMsg } from '#src/proto';
import { heldTask } from './mainLine';

/** The fight that the player has won but not been rewarded for yet. */
const beaten = keptState('tasks.battles.beaten', (_: Player): { row?: Tables['cfg_instanceMission'] } => ({}));

handle(TaskMsg.fight, (player, { mis_instance_id }) => {
  const { game } = player;
  const row = game.tables.cfg_instanceMission.row(mis_instance_id);
  // The second value of the task's first parameter names its fight. If it is 7, only fight 7 can
  // be started, and only while that task is held.
  if (!row || heldTask(player)?.target1_type_parameter?.[0]?.[1] !== row.id) refuse(Code.noSuchTask);
  const heroes = [...playerFighters(player), ...monsterFighters(game, oneByOne(row.monster))];
  const report = fight({ game, mapId: row.map_id, heroes });
  // Only the latest result is kept. A defeat also wipes out an earlier victory whose reward was
  // not collected.
  beaten(player).row = isWon(report) ? row : undefined;
  return { war_command: report };
});

handle(TaskMsg.settleFight, (player, { task_id }) => {
  const { row } = beaten(player);
  // Settling needs a victory on record and the id of the task held at this moment.
  if (!row || heldTask(player)?.mis_id !== task_id) refuse(Code.taskNotDone);
  giveOrMail(player, { items: row.drop_award ?? [] }, '战斗奖励', '任务战斗的奖励随信寄上。');
  giveAssets(player, row.gold_award ?? []);
  // Forgetting the victory makes a second request fail, so one win pays once. The deed is counted
  // here and not when the fight is won.
  beaten(player).row = undefined;
  did(player, Deed.battle);
});
