import { func } from '#content/features/tasks/ids';
import { currentStage, isChapterWon } from '#server/features/stageProgress';
import { StageMsg } from '#src/proto';
import { seconds } from '../seconds';
import { whenOpen } from './Move';

/** Fights the next stage, and returns whether it was won. */
export const winStage = whenOpen(func.field, (me) => {
  if (isChapterWon(me.player) && !me.tap(StageMsg.nextChapter, {}, seconds.novelty)) return false;
  const hasStory = currentStage(me.player)?.story_id !== undefined;
  const started = me.tap(StageMsg.StartBattleProto, { map_pos_index: 0 }, seconds.screen);
  if (!started) return false;
  if (hasStory) me.wait(seconds.story);
  const { customs_id, war_command } = started;
  return me.watch(war_command) && !!me.tap(StageMsg.StopBattleProto, { customs_id, war_res: 1 }, seconds.screen);
});
