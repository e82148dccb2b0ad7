/*
 * Shows a line if its speaker has a model in the tables and skips the step if not. The game stays
 * paused until the view calls back, which completes the step.
 */
import { type Parent, PLAYER, type StoryNode, type StoryNodeID } from '../graph';
import { Node_UI } from './Node_UI';

/** Shows a line of dialogue. */
export class Node_Dialog extends Node_UI {
  override async execute(node: StoryNode<StoryNodeID.DIALOG>): Promise<void> {
    const { mon_id, text, duration } = node.props;
    const ui = hasModel(mon_id) ? await m.story_m.showMain() : undefined;
    if (!ui) {
      this.skip(node);
      return;
    }
    // The story may have ended meanwhile.
    if (!ui.isShow()) return;
    const box = ui.showDialog(mon_id, text, () => this.complete(node));
    // After `duration` seconds the box receives a click, as if the player had made it.
    this.pauseStory(box, duration);
  }

  override complete(node: Parent): void {
    this.resumeStory();
    super.complete(node);
  }
}

/**
 * The player is looked up through the first role's hero row, not in the monster table.
 */
function hasModel(speaker: number): boolean {
  if (speaker !== PLAYER) return !!m.st.getModelItemByMonsterId(speaker);
  const leader = m.role_m.getRoleByIndex(0);
  if (!leader) ELog.e('Node_Dialog.execute -> 当前没有主角信息');
  return !!leader && !!m.st.GetHeroData(leader.role_id)?.model_id;
}
