import type { Player } from '#server/game/Player';
import { openDayOf } from '#src/config/gameDay';
import { hasLevels } from './heroes/Hero';
import { hasWonStage } from './stageProgress';
import { isTaskDone } from './tasks/mainLine';

/** Whether a row of cfg_functionopen is unlocked for the player, by the same rules that the client shows. */
export function isFunctionOpen(player: Player, id: FuncId): boolean {
  const { game } = player;
  const { lvl_num, task_id, time, instanceplot } = game.tables.cfg_functionopen.row(id) ?? {};
  const openDay = openDayOf(game.openedAt * 1000, game.now());
  return (
    (!lvl_num || hasLevels(player, lvl_num)) &&
    (!task_id || isTaskDone(player, task_id)) &&
    (!time || openDay >= time) &&
    (!instanceplot || hasWonStage(player, instanceplot))
  );
}
