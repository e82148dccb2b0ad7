/*
 * Puts a button on the story's view, either over a character or at a fixed position, and completes
 * the step when it is clicked. Without a view the step completes at once, so the story goes on.
 */
import { nodeOf } from '#src/ecs/LECSNode';
import { type Parent, type StoryNode, StoryNodeID } from '../graph';
import { StoryUI_SelectRole } from '../StoryUI_SelectRole';
import { Node_UI } from './Node_UI';

/** Waits for a click on a button. */
export class Node_Mouse extends Node_UI {
  override async execute(node: StoryNode<StoryNodeID.MOUSE>): Promise<void> {
    const { icon_name, position, w = 0, h = 0, monsterid = 0, duration = 0 } = node.props;
    const ui = await m.story_m.showMain();
    if (!ui) {
      this.complete(node);
      return;
    }
    // The story may have ended meanwhile.
    if (!ui.isShow()) return;
    const [x, y] = position;
    const model = monsterid ? nodeOf(m.story_m.getNode(StoryNodeID.MODEL).getIEntities(monsterid)?.[0]) : undefined;
    const middle = model && ui.placeOf(model.Pos);
    // The button is centred on the character: a middle of 300, 200 with size 100 by 40 gives the
    // corner 250, 180.
    const area = middle ? { x: middle.x - w / 2, y: middle.y - h / 2, w, h } : { x, y, w, h };
    const button = ui.showBtn(icon_name, area, () => this.complete(node), monsterid > 0);
    button.name = icon_name ?? `${monsterid}`;
    // Without a duration the game keeps running and no automatic click comes.
    if (duration > 0) this.pauseStory(button, duration);
  }

  override complete(node: Parent): void {
    m.uiMgr.hideUI(StoryUI_SelectRole);
    this.resumeStory();
    super.complete(node);
  }
}
