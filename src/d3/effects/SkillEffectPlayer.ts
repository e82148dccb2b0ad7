/*
 * Plays pooled effects and keeps track of them so that they can be stopped. The skill methods take
 * their instances at once, schedule showing and removal with timers, and register them through
 * `putEfs`, which returns the handle of a `Playback`. Bullets also join `flyObjs` at launch, and a
 * frame listener moves them until they arrive. Effects that start from the scene need `setScene`
 * first, and `clearEfs` ends whatever is registered.
 */
import { type Scene3D, Sprite3D, type Vector3 } from '#d3';
import { timer } from '#engine';
import type { BindNodeEf, BulletEf, MutiInsEf, SkillEffect } from '#src/battle/rules/SkillEffect';
import { ECSWorld } from '#src/ecs/core';
import type { AnimModelCtrl } from '../models/AnimModelCtrl';
import { EffectSprite } from '../models/EffectSprite';
import { SpriteUse } from '../models/SpriteUse';
import { takeSprite } from '../models/takeSprite';
import type { BaseShowScene } from '../scene/BaseShowScene';
import { FlyObj } from './FlyObj';
import { Playback } from './Playback';
import * as budget from './specialEfBudget';

export type { SpecialEfConfig } from './specialEfBudget';

type Done = (() => void) | null;
/**
 * Missing entries are allowed: as a target they are skipped, while `anchorsOf` uses null for the
 * world origin.
 */
type Models = readonly (AnimModelCtrl | null | undefined)[];

const FLASH_MS = 2000;
/** Pool of invisible bullets, used when a bullet's file was not preloaded. The bullet still has to arrive. */
const UNSEEN = 'skill.unseen';

/** Plays the 3D effects of skills, buffs and stories. The numbers it returns are handles for stopping them. */
export class SkillEffectPlayer {
  /** The scene for effects that are not attached to a model. */
  static d3Scene: BaseShowScene | null = null;
  private static readonly efsMap = new Map<number, Playback>();
  private static efsId = 0;
  /**
   * Holds launched bullets only. Those still waiting for their delay are known to `efsMap` alone.
   */
  private static readonly flyObjs = new Set<FlyObj>();
  private static fLoopStarted = false;

  static readonly resetSpecialEfConfig = budget.resetSpecialEfConfig;
  static readonly checkCanPlaySpecialEf = budget.checkCanPlaySpecialEf;
  static readonly useSpecialEfPlayTime = budget.useSpecialEfPlayTime;
  static readonly coolDownSpecialEfCd = budget.coolDownSpecialEfCd;

  static setScene(scene: BaseShowScene | null | undefined): void {
    // Null is ignored, so the previous scene stays in use.
    if (scene) SkillEffectPlayer.d3Scene = scene;
  }

  static getRealEffectUrl(name: string): string {
    return m.yd3Mgr.getEffectUrl(name);
  }

  static getTarPos(bindNodeName: string | undefined, target: AnimModelCtrl | null | undefined): Vector3 | undefined {
    return target?.getHelperPos(bindNodeName);
  }

  // ── The effects of a skill ──

  /**
   * `onEnd` is called once all effects have ended or failed to play. Bullets fly to the first target, or to all with
   * `bulletToAll`.
   */
  static playSkillTimeLine(
    effects: readonly SkillEffect[],
    caster: AnimModelCtrl,
    targets: Models,
    onEnd?: Done,
    speed = 1,
    bulletToAll = false,
  ): number[] {
    const handles: number[] = [];
    // Starts at 1 for the loop itself, so an effect that fails at once can't bring the count to 0
    // while others are still to be started. The final `done()` gives this one back; if nothing was
    // started, `onEnd` therefore runs before this method returns.
    let running = 1;
    const done = (): void => {
      running--;
      if (running === 0) onEnd?.();
    };
    const play = (start: (done: () => void) => number | undefined): void => {
      running++;
      const handle = start(done);
      // An undefined handle means that nothing plays and `done` won't be called from there, so the
      // count is given back here.
      if (handle === undefined) done();
      else handles.push(handle);
    };
    const player = SkillEffectPlayer;
    for (const effect of effects) {
      if (effect.type === 'muti_ins_ef') {
        play((done) => player.playMutiInsEfV2(effect, caster, targets, done, speed));
      } else if (effect.type === 'bullet_ef') {
        const root = player.d3Scene?.getD3Scene();
        for (const target of bulletToAll ? targets : targets.slice(0, 1)) {
          if (target) play((done) => player.playBulletEf(effect, caster, target, root, done, speed));
        }
      } else if (effect.type === 'bindnode_ef') {
        // Bone effects return a handle for stopping but aren't counted, so `onEnd` doesn't wait
        // for them. `speed` doesn't affect them either.
        const handle = player.playBindNodeEf(effect, caster);
        if (handle !== undefined) handles.push(handle);
      }
    }
    done();
    return handles;
  }

  /**
   * Takes all instances at once, even those that appear later, so that the returned handle can
   * stop them during their delay. Returns undefined without a scene, a loaded file, a positive
   * duration or an anchor.
   */
  static playMutiInsEfV2(
    effect: MutiInsEf,
    caster: AnimModelCtrl,
    targets: Models,
    onEnd?: Done,
    speed = 1,
  ): number | undefined {
    const { d3Scene } = SkillEffectPlayer;
    if (!d3Scene) {
      ELog.e('先初始化播放器的场景');
      return undefined;
    }
    const dur = effect.dur ?? 0;
    const url = SkillEffectPlayer.getRealEffectUrl(effect.url);
    if (effect.url && !m.gPoolMgr.hasCreateFunc(url)) ELog.w(`资源没有加载:${url}`);
    if (!effect.url || !m.gPoolMgr.hasCreateFunc(url) || dur <= 0) return undefined;

    // Speed shortens the delays but not `dur`. With a delay of 100, an interval of 50 and speed 2,
    // three instances start after 50, 75 and 100 ms.
    const start = (effect.delay ?? 0) / speed;
    const interval = (effect.delayInte ?? 0) / speed;
    const count = effect.insNum || 1;
    const instances: EffectSprite[] = [];
    for (const anchor of anchorsOf(effect, caster, targets)) {
      for (let number = 0; number < count; number++) {
        const instance = m.gPoolMgr.get<EffectSprite>(url);
        if (!instance) continue;
        instances.push(instance);
        timer.once(start + number * interval, instance, () => {
          // The duration counts from the moment of appearing. An instance that can't be placed is
          // removed right away instead of waiting unseen.
          if (place(instance, effect, anchor, d3Scene)) timer.once(dur, instance, () => instance.remove());
          else instance.remove();
        });
      }
    }
    return SkillEffectPlayer.putEfs(instances, start + count * interval + dur, onEnd);
  }

  /** `onArrive` is called even if the target has died. */
  static playBulletEf(
    effect: BulletEf | null | undefined,
    caster: AnimModelCtrl,
    target: AnimModelCtrl,
    sceneRoot: Scene3D | null | undefined,
    onArrive?: Done,
    speed = 1,
  ): number | undefined {
    if (!effect) ELog.e('子弹特效播放：位置和播放配置错误');
    if (!effect || !sceneRoot) return undefined;
    SkillEffectPlayer.startFlyObjUpdateLoop();
    // The hit effect is taken together with the bullet, so one handle covers both and the hit
    // effect is at hand on arrival.
    const [bullet, hit] = [takeBullet(effect.url), takeBullet(effect.hitUrl)];
    const hitUse = new SpriteUse(hit);
    sceneRoot.addChild(bullet.sp);
    const flyObj = new FlyObj(bullet, target, effect.speed ?? 1, (reached) => {
      // The callback comes before the check because it may end the fight: `clearEfs` then stops
      // the loop and ends the hit effect, and no burst may follow.
      onArrive?.();
      if (!reached || hitUse.isOver || !SkillEffectPlayer.fLoopStarted) hitUse.end();
      else burst(hit, effect, reached, sceneRoot);
    });
    // `speed` shortens only the delay; the flight uses the effect's own speed.
    timer.once((effect.delay ?? 0) / speed, bullet, () => {
      const { x, y, z } = caster.getHelperPos(effect.bindNodeName);
      const { x: byX, y: byY, z: byZ } = effect.bornPosXyz ?? nowhere;
      bullet.setPos(x + byX, y + byY, z + byZ);
      bullet.sp.transform.rotation = caster.sp.transform.rotation;
      // The target point is read at launch, so movement during the delay still counts and later
      // movement doesn't. The bullet joins the loop only afterwards, because `fly` needs that
      // point.
      flyObj.calculateLerp(target.getHelperPos(effect.tBindNodeName));
      SkillEffectPlayer.flyObjs.add(flyObj);
    });
    return SkillEffectPlayer.putEfs([bullet, hit]);
  }

  /** Plays an effect that follows a bone of the model. */
  static playBindNodeEf(effect: BindNodeEf, model: AnimModelCtrl): number | undefined {
    const instance = takeBound(effect);
    if (!instance) return undefined;
    const { bindNodeName = '', delay = 0, dur = 0 } = effect;
    if (dur <= 0) {
      instance.remove();
      return undefined;
    }
    // The model may go back to its pool and serve another figure during the delay. The use tells
    // the two apart, so the effect isn't linked to the wrong one.
    const use = new SpriteUse(model);
    const attach = (): void => {
      if (!use.isOver && model.linkSpToAvatarNode(bindNodeName, instance.sp)) instance.active = true;
    };
    if (delay > 0) timer.once(delay, instance, attach);
    else attach();
    // Counted from the call: a delay of 100 and a duration of 1000 remove the instance after 1100
    // ms, even if the bone was not found and it stayed unlinked.
    timer.once(delay + dur, instance, () => instance.remove());
    return SkillEffectPlayer.putEfs([instance]);
  }

  // ── Single effects ──

  /** Plays an effect at a bind point's position, parented to the model or to the scene. */
  static playEf(effect: BindNodeEf, model: AnimModelCtrl, toSceneRoot = false): void {
    // This effect isn't registered with `putEfs`, so it has no handle and neither
    // `stopSkillTimeLine` nor `clearEfs` reaches it. It ends by its own timer.
    const instance = takeBound(effect);
    if (!instance) return;
    const { bindNodeName, delay = 0, dur = 0 } = effect;
    if (dur <= 0) {
      instance.remove();
      return;
    }
    // The position is taken now, even if the effect only becomes visible after its delay.
    addAtPoint(instance, model, bindNodeName, toSceneRoot ? model.scene : model.sp);
    instance.active = delay <= 0;
    if (delay > 0) {
      timer.once(delay, instance, () => {
        instance.active = true;
      });
    }
    timer.once(delay + dur, instance, () => instance.remove());
  }

  /** Loads the effect first if necessary. */
  static playBindEffect(nameOrUrl: string, bindNodeName: string, duration: number, model: AnimModelCtrl): void {
    if (!nameOrUrl) return;
    const url = nameOrUrl.startsWith('d3Res/') ? nameOrUrl : m.yd3Mgr.getEffectUrl(nameOrUrl);
    // Loading can outlast the figure, so `takeSprite` gets a check that turns false once this use
    // of the model is over.
    const use = new SpriteUse(model);
    const show = (effect: EffectSprite | undefined): void => {
      if (!effect) return;
      addAtPoint(effect, model, bindNodeName, model.sp);
      timer.once(duration, effect, () => effect.remove());
    };
    takeSprite(url, EffectSprite, show, () => !use.isOver);
  }

  static playFlashEf(model: AnimModelCtrl, url: string, bindNodeName: string, delay = 0): void {
    // Goes through the skill path with the model as caster, so `setScene` must have been called
    // and the file must be loaded. The handle is dropped, but `clearEfs` still ends the effect.
    SkillEffectPlayer.playMutiInsEfV2(
      { type: 'muti_ins_ef', url, bindNodeName, originType: 1, dur: FLASH_MS, delay },
      model,
      [],
    );
  }

  // ── End ──

  static stopSkillTimeLine(handles: readonly number[] | null | undefined): void {
    // Unknown handles are ignored. The stopped playback stays in the map until `putEfs` or
    // `clearEfs` removes it. Its pending end callback is cancelled, so a skill's `onEnd` doesn't
    // run if one of its counted effects is stopped early.
    for (const handle of handles ?? []) SkillEffectPlayer.efsMap.get(handle)?.stop();
  }

  /** Called at the end of every fight. */
  static clearEfs(): void {
    // The loop stops first. Ending a bullet with `true` still calls its `onArrive` but shows no
    // hit effect. The playbacks come after that and also cover bullets that were not launched yet.
    // Numbering restarts at 0, so handles from before this call must not be used again.
    SkillEffectPlayer.stopFlyObjUpdateLoop();
    for (const flyObj of SkillEffectPlayer.flyObjs) flyObj.end(true);
    SkillEffectPlayer.flyObjs.clear();
    for (const playback of SkillEffectPlayer.efsMap.values()) playback.stop();
    SkillEffectPlayer.efsMap.clear();
    SkillEffectPlayer.efsId = 0;
  }

  static freeEfIns(instance: EffectSprite): void {
    instance.remove();
  }

  /** Returns a handle, or undefined for an empty list. */
  static putEfs(instances: readonly EffectSprite[], endMs = 0, onEnd?: Done): number | undefined {
    if (instances.length === 0) return undefined;
    const playback = new Playback(instances);
    // With a callback the playback counts as unfinished until the callback has run, so it isn't
    // dropped from the map even when its instances are gone.
    if (onEnd) playback.callAtEnd(endMs, onEnd);
    // The field fight never ends, so finished playbacks can't wait for `clearEfs`.
    for (const [old, { isOver }] of SkillEffectPlayer.efsMap) if (isOver) SkillEffectPlayer.efsMap.delete(old);
    // The first handle is 0, so callers must compare with undefined and not test for truthiness.
    const handle = SkillEffectPlayer.efsId++;
    SkillEffectPlayer.efsMap.set(handle, playback);
    return handle;
  }

  // ── Bullets ──

  static startFlyObjUpdateLoop(): void {
    SkillEffectPlayer.fLoopStarted = true;
    ECSWorld.onFrameUpdate.add(SkillEffectPlayer.flyObjFrameLoop);
  }

  static stopFlyObjUpdateLoop(): void {
    SkillEffectPlayer.fLoopStarted = false;
    ECSWorld.onFrameUpdate.remove(SkillEffectPlayer.flyObjFrameLoop);
  }

  /**
   * Passed to the signal as a bare function, so it names the class instead of relying on `this`.
   * Deleting from a Set during its own iteration is fine in JavaScript.
   */
  static flyObjFrameLoop(seconds: number): void {
    for (const flyObj of SkillEffectPlayer.flyObjs) if (!flyObj.fly(seconds)) SkillEffectPlayer.flyObjs.delete(flyObj);
  }
}

/**
 * Serves both as zero offset and as world origin. It is shared, so it must not be written to.
 */
const nowhere = { x: 0, y: 0, z: 0 };

/** Returns the models that the instances start from. Null stands for the world origin. */
function anchorsOf({ originType = 0, isMutil }: MutiInsEf, caster: AnimModelCtrl, targets: Models): Models {
  if (originType === 0) return [null];
  if (originType === 1) return [caster];
  // Targets already back in their pool are dropped before the first one is picked: of a removed
  // figure, A and B, a single effect goes to A, and one with `isMutil` to A and B.
  const present = targets.filter((target) => target && !target.isInPool);
  return isMutil ? present : present.slice(0, 1);
}

/** Returns false if the anchor is gone or has no such point. */
function place(
  instance: EffectSprite,
  { bindNodeName = '', bornPosXyz = nowhere, isFollow }: MutiInsEf,
  anchor: Models[number],
  scene: BaseShowScene,
): boolean {
  // Checked when the instance is due, since the scene or the anchor may have gone during the
  // delay.
  if (scene.isDestroyed || anchor?.isInPool) return false;
  const point = anchor?.getBindNodeSp(bindNodeName);
  if (anchor && !point) {
    ELog.e(`找不到绑定点${bindNodeName}`, instance.url);
    return false;
  }
  const { transform } = instance.sp;
  const { x, y, z } = point?.transform.position ?? nowhere;
  // The parent is set before position and rotation, so that both are applied under the final
  // parent. Without `isFollow` the effect stays where it appeared.
  if (point && isFollow) point.addChild(instance.sp);
  else scene.addToScene(instance.sp);
  instance.active = true;
  // The offset is added along the world axes, without the anchor's rotation: a point at (1, 1, 0)
  // with the offset (0, 1, 0) gives (1, 2, 0).
  transform.setPosition(x + bornPosXyz.x, y + bornPosXyz.y, z + bornPosXyz.z);
  if (anchor) transform.rotation = anchor.sp.transform.rotation;
  return true;
}

function burst(hit: EffectSprite, effect: BulletEf, target: AnimModelCtrl, sceneRoot: Scene3D): void {
  // Uses the target's point at the moment of arrival, not the one the bullet was aimed at, so the
  // hit effect appears on a target that has moved.
  const { x, y, z } = target.getHelperPos(effect.tBindNodeName);
  hit.add(sceneRoot);
  hit.setPos(x, y, z);
  const { x: tilt, z: roll } = hit.LRotationEuler;
  hit.sp.transform.setLocalEuler(tilt, 180, roll);
  timer.once(effect.hitDur ?? 0, hit, () => hit.remove());
}

function addAtPoint(
  instance: EffectSprite,
  model: AnimModelCtrl,
  point: string | undefined,
  parent: Sprite3D | null,
): void {
  // Read once. Afterwards the effect moves only as its parent does.
  const { x, y, z } = model.getHelperPos(point);
  instance.add(parent);
  instance.setPos(x, y, z);
}

function takeBullet(name: string | undefined): EffectSprite {
  // A name without a pool gets an empty sprite instead of undefined, so `playBulletEf` needs no
  // special case for a missing bullet or hit effect.
  const url = SkillEffectPlayer.getRealEffectUrl(name ?? '');
  const instance = m.gPoolMgr.hasCreateFunc(url) ? m.gPoolMgr.get<EffectSprite>(url) : undefined;
  if (instance) return instance;
  m.gPoolMgr.createByFunc(UNSEEN, () => new EffectSprite(new Sprite3D(UNSEEN), ''));
  return m.gPoolMgr.get<EffectSprite>(UNSEEN)!;
}

/**
 * The caller owns the returned instance and must remove it if it decides not to play it, as both
 * callers do for a duration of 0.
 */
function takeBound({ bindNodeName, url }: BindNodeEf): EffectSprite | undefined {
  if (!bindNodeName) ELog.e('绑点特效，绑点名为空，请改正配置');
  else if (!url) ELog.e('绑点特效，资源名为空');
  if (!bindNodeName || !url) return undefined;
  const instance = m.gPoolMgr.get<EffectSprite>(SkillEffectPlayer.getRealEffectUrl(url));
  if (!instance) ELog.e(`实例化特效失败，url:${url}`);
  return instance;
}
