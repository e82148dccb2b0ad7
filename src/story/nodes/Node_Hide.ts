/*
 * Shows or hides the characters of several ids, then completes the step.
 */
import { type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';
import { setActive } from './Node_Model';

/**
 * The `op` value that shows; other values hide.
 */
const SHOW = 0;

export class Node_Hide extends Node_Base {
  override execute(node: StoryNode<StoryNodeID.HIDEMODEL>): void {
    const { id: ids, op } = node.props;
    const models = m.story_m.getNode(StoryNodeID.MODEL);
    // Ids without characters add nothing to the list.
    for (const entity of ids.flatMap((id) => models.getIEntities(id) ?? [])) setActive(entity, op === SHOW);
    this.complete(node);
  }
}
