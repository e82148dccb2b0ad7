/*
 * Plays an effect on the characters of one id and completes the step without waiting for the
 * effect to end. If the id has no characters, the step is skipped.
 */
import type { BindNodeEf } from '#src/battle/rules/SkillEffect';
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import { nodeOf } from '#src/ecs/LECSNode';
import { type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

export class Node_Effect extends Node_Base {
  override execute(node: StoryNode<StoryNodeID.EFFECT>): void {
    const { bind_id, bindName, duration, effectName } = node.props;
    const targets = m.story_m.getNode(StoryNodeID.MODEL).getIEntities(bind_id);
    if (!targets?.length) {
      this.skip(node);
      return;
    }
    // The step gives seconds and `dur` takes milliseconds, so 1.5 becomes 1500.
    const effect: BindNodeEf = {
      type: 'bindnode_ef',
      url: effectName,
      bindNodeName: bindName,
      delay: 0,
      dur: duration * 1000,
    };
    for (const model of targets.map(nodeOf)) {
      // A model without the named bind node gets the effect on itself.
      if (model?.linkAvatarNode(bindName)) SkillEffectPlayer.playBindNodeEf(effect, model);
      else if (model) SkillEffectPlayer.playEf(effect, model);
    }
    this.complete(node);
  }
}
