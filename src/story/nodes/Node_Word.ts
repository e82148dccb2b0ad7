/*
 * Completes the step once the view's showWord has settled, or without a caption if there is no
 * view.
 */
import type { StoryNode, StoryNodeID } from '../graph';
import { Node_UI } from './Node_UI';

/** Shows a caption. */
export class Node_Word extends Node_UI {
  override async execute(node: StoryNode<StoryNodeID.WORD>): Promise<void> {
    const ui = await m.story_m.showMain();
    await ui?.showWord(node.props);
    this.complete(node);
  }
}
