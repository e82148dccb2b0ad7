/*
 * Removes the characters found under the listed ids from the scene, logs an id that has none, and
 * completes the step.
 */
import { destroyFigure } from '#src/ecs/control/destroyFigure';
import { type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

export class Node_Destroy extends Node_Base {
  override execute(node: StoryNode<StoryNodeID.DESTROY>): void {
    const models = m.story_m.getNode(StoryNodeID.MODEL);
    for (const id of node.props.mon_id) {
      const entities = models.getIEntities(id);
      if (!entities?.length) ELog.e('没有找到销毁id: ', id);
      for (const entity of entities ?? []) {
        // The camera lets go of the entity before it is destroyed.
        m.story_m.getNode(StoryNodeID.CAMERA).unBindFollow(entity);
        destroyFigure(entity);
      }
      // Otherwise later lookups of this id would still find the destroyed entities.
      models.deleteIEntities(id);
    }
    this.complete(node);
  }
}
