/*
 * Opens a bubble for each matching character that has a suitable head-up view, and starts the
 * node's children once, after the last bubble reports back.
 */
import { EAFCompType } from '#src/ecs/core';
import { RoleHUDUIView } from '#src/ecs/hud/RoleHUDUIView';
import { type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

/** Shows speech bubbles over characters' heads. */
export class Node_Bubble extends Node_Base {
  override execute(node: StoryNode<StoryNodeID.BUBBLE>): void {
    const { mon_id, text, duration } = node.props;
    const targets = m.story_m.getNode(StoryNodeID.MODEL).getIEntities(mon_id) ?? [];
    const views = targets.map((entity) => entity[EAFCompType.RoleHUDComp]?.uiCtrl);
    const speaking = views.filter((view) => view instanceof RoleHUDUIView);
    // With three characters and two views, the error is logged but both views still speak.
    if (speaking.length < views.length || speaking.length === 0) ELog.e('没有找到目标对象: ', mon_id);
    if (speaking.length === 0) {
      this.complete(node);
      return;
    }
    // Holds the full count before any bubble opens, so an early callback cannot complete the node
    // too soon.
    let left = speaking.length;
    for (const view of speaking) {
      view.initDialogMsg([text], duration);
      view.showDialogMsg(() => {
        left--;
        if (left === 0) this.complete(node);
      });
    }
  }
}
