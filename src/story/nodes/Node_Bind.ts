/*
 * Hangs one character's model on a bind point of another's and completes immediately, even if
 * either character is missing. Of several characters with the same id, the first is used.
 */
import { EAFCompType, MovementSystem } from '#src/ecs/core';
import { EntityCreator } from '#src/ecs/EntityCreator';
import { nodeOf } from '#src/ecs/LECSNode';
import { type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

/** Makes one character hold or carry another. */
export class Node_Bind extends Node_Base {
  override execute(node: StoryNode<StoryNodeID.BIND>): void {
    this.bind(node.props);
    this.complete(node);
  }

  private bind(props: StoryNode<StoryNodeID.BIND>['props']): void {
    const { targetID, followID, bindingName, offsetPos, offsetEular } = props;
    const models = m.story_m.getNode(StoryNodeID.MODEL);
    const carrier = nodeOf(models.getIEntities(targetID)?.[0]);
    const [follower] = models.getIEntities(followID) ?? [];
    const model = nodeOf(follower);
    if (!carrier) ELog.e('没有找到目标对象: ', targetID);
    else if (!follower || !model) ELog.e('没有找到跟随对象: ', followID);
    if (!carrier || !follower || !model) return;

    // A follower that has no motion component gets the movement components, with zero values,
    // before its movement is stopped.
    if (!follower[EAFCompType.Motion]) {
      for (const comp of EntityCreator.getMovementComps(0, 0, { x: 0, y: 0 }, 0))
        m.ecsCtrl.world.addComp(follower, comp);
    }
    // From now on the world does not position the follower.
    MovementSystem.stopTarMove(follower, true);
    const point = carrier.getBindNodeSp(bindingName);
    if (point) point.addChild(model.sp);
    else ELog.e(`没有找到绑点:${bindingName}, 绑定对象：${carrier.sp.name}`);
    const [x, y, z] = offsetPos;
    const [pitch, yaw, roll] = offsetEular;
    // Converts from the editor's mirrored axes: an offset of [1, 2, 3] becomes (-1, 2, 3), and
    // angles of [10, 30, 0] become (-10, 150, 0).
    model.setLocalPos(-x, y, z);
    model.sp.transform.setLocalEuler(-pitch, 180 - yaw, roll);
  }
}
