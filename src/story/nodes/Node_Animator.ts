/*
 * Plays animation clips on the story's characters or on its camera, then starts the node's
 * children. For characters the children start at once, without waiting for the clip; for the
 * camera they wait for the clip's exit and a short delay. Both paths overwrite clips' looping
 * flags, which are put back at reset.
 */
import { type AnimationClip3D, Animator, Vector3 } from '#d3';
import { AnimComp, EAFCompType, type Entity } from '#src/ecs/core';
import { nodeOf } from '#src/ecs/LECSNode';
import { PLAYER, STORY_CAMERA, type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

type AnimatorNode = StoryNode<StoryNodeID.ANIMATOR>;

const AFTER_CAMERA_MS = 100;

/** Camera clips in role creation that have a sound: selecting a class, going back and confirming. */
const flights = { createshowcam: 'select', createshowbackcam: 'back', createkickdoorcam: 'confirm' };
const voices = { kongzhizhe: 'caozong', cike: 'cike', nvqiangshou: 'yingyan' };
/**
 * Crosses the three flights with the three names, giving nine entries: "createshowcam_kongzhizhe"
 * maps to "effect_model_cj_caozong_select".
 */
const cameraSounds = new Map<string, string>(
  Object.entries(flights).flatMap(([flight, deed]) =>
    Object.entries(voices).map(([name, voice]) => [`${flight}_${name}`, `effect_model_cj_${voice}_${deed}`] as const),
  ),
);

export class Node_Animator extends Node_Base {
  /**
   * The clips' original looping flags. Clips are shared by all models of a file, so the flags are restored afterwards.
   */
  private readonly changedClips = new Map<AnimationClip3D, boolean>();

  override execute(node: AnimatorNode): void {
    if (node.props.mon_id === STORY_CAMERA) this.playCamera(node);
    else this.playModels(node);
  }

  /**
   * Flags are restored before the leader's idle clip starts, as restoring afterwards could undo
   * its looping. That clip is then recorded anew for the next reset.
   */
  override onReset(): void {
    for (const [clip, looping] of this.changedClips) clip.looping = looping;
    this.changedClips.clear();
    const models = m.story_m.getNode(StoryNodeID.MODEL);
    if (models.isUseMainRole && nodeOf(models.getIEntities(PLAYER)?.[0])) {
      this.execute({ type: StoryNodeID.ANIMATOR, props: { mon_id: PLAYER, clipname: 'idle', loop: 1 } });
    }
    super.onReset();
  }

  private playModels(node: AnimatorNode): void {
    const targets = m.story_m.getNode(StoryNodeID.MODEL).getIEntities(node.props.mon_id);
    if (!targets?.length) {
      this.skip(node);
      return;
    }
    for (const entity of targets) this.playModel(entity, node.props);
    this.complete(node);
  }

  /**
   * A missing model or clip is logged and ends only this character's turn; the others still play
   * and the node still completes.
   */
  private playModel(entity: Entity, { mon_id, clipname, loop }: AnimatorNode['props']): void {
    const model = nodeOf(entity);
    if (!model) {
      ELog.e(`${mon_id}没有 LECSNode 组件`);
      return;
    }
    const clip = model.getAnimClip(clipname);
    if (!clip) {
      if (mon_id === PLAYER) ELog.e(`主角没有${clipname}动画`);
      else ELog.e(`怪物id： ${mon_id}， 没有${clipname}动画，模型：${m.st.getModelItemByMonsterId(mon_id)?.url}`);
      return;
    }
    this.setLooping(clip, !!loop);
    const anim = entity[EAFCompType.Animation];
    if (!anim) return;
    AnimComp.setAnimType(anim, clipname, false, false, true);
    anim.endToIdle = false;
  }

  private playCamera(node: AnimatorNode): void {
    const camera = m.story_m.getNode(StoryNodeID.CAMERA).myCamera;
    if (!camera) {
      this.complete(node);
      return;
    }
    const { clipname, coordinate, towards_coordinate } = node.props;
    const animator = camera.getComponentInParent(Animator);
    const state = animator?.getState(clipname);
    if (animator && state) {
      // An interrupted camera clip also counts as finished.
      animator.current?.state.onExit?.();
      this.setLooping(state.clip, false);
      // The previous handler has to be called before this assignment: when the same clip is
      // replayed, it would be overwritten and its children would never start. The handler removes
      // itself first, so a second exit cannot complete the node twice.
      state.onExit = () => {
        state.onExit = null;
        setTimeout(() => this.complete(node), AFTER_CAMERA_MS);
      };
      animator.play(clipname);
      const sound = cameraSounds.get(clipname);
      if (sound) m.audioMgr.playSound(sound);
    }
    // Only the presence of these fields counts, their numbers are not read. One resets the
    // position, the other the rotation.
    if (coordinate) camera.transform.localPosition = new Vector3();
    if (towards_coordinate) camera.transform.setLocalEuler(0, 180, 0);
    // The exit handler completes the node in this case; going on would start the children twice.
    if (state) return;
    ELog.e(`没有找到${clipname}摄像机动画`);
    this.complete(node);
  }

  private setLooping(clip: AnimationClip3D, looping: boolean): void {
    // Only the first flag seen is kept. If a looping clip is played once and then looped, the map
    // still holds the original true.
    if (!this.changedClips.has(clip)) this.changedClips.set(clip, clip.looping);
    clip.looping = looping;
  }
}
