import type { Parent, StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';
import { Node_UI } from './Node_UI';

/** Fades to black and back. */
export class Node_Transition extends Node_UI {
  override async execute(node: StoryNode<StoryNodeID.TRANSITION>): Promise<void> {
    const ui = await m.story_m.showMain();
    const fade = ui?.transition_ui(node.props);
    if (node.props.stopUntilFadeOut) await fade;
    this.complete(node);
  }

  /** Keeps the view open, because the fade may still be running. */
  override complete(node: Parent): void {
    Node_Base.prototype.complete.call(this, node);
  }
}
