import { Bone } from 'three';
import { AnimatorLayer, type AnimatorState, type PlayState } from './AnimatorLayer';
import type { Avatar } from './Avatar';
import { Component3D } from './Component3D';
import { Pose } from './Pose';
import type { Sprite3D } from './Sprite3D';

interface Run extends PlayState {
  normalizedTime: number;
  /** Duration and elapsed time of the fade-in, in seconds. */
  readonly fade: number;
  faded: number;
  ended: boolean;
}

/** Plays clips on the bones or sprites below its own sprite, one at a time. */
export class Animator extends Component3D {
  readonly layers = [new AnimatorLayer()];
  speed = 1;
  /** Nodes by name: the bones or, without a skeleton, the sprites of the subtree. */
  readonly avatarNodes = new Map<string, Bone | Sprite3D>();
  private skeleton: Avatar | null = null;
  private pose: Pose | null = null;
  private run: Run | null = null;

  /** Null for a model without a skin. */
  get avatar(): Avatar | null {
    return this.skeleton;
  }
  set avatar(value: Avatar | null) {
    this.skeleton?.root.removeFromParent();
    this.skeleton = value;
    this.pose = null;
    if (value) this.owner.object.add(value.root);
    this.rebuildAvatarNodes();
  }

  /** The state that is playing on the first layer. */
  get current(): PlayState | null {
    return this.run;
  }

  getState(name: string, layer = 0): AnimatorState | null {
    return this.layers[layer]?.getState(name) ?? null;
  }

  /** Plays the default state if no name is given. */
  play(name?: string, layer = 0, normalizedTime = 0): void {
    this.start(name, layer, normalizedTime, 0);
  }

  /** Starts the state and fades out the current pose. `transition` is a fraction of the new clip's length. */
  crossFade(name: string, transition = 0.1, layer = 0, normalizedTime = 0): void {
    this.start(name, layer, normalizedTime, transition);
  }

  /** Stops playing and keeps the current pose. */
  stop(): void {
    this.run = null;
    this.layers[0]!.current = null;
  }

  /** Rebuilds `avatarNodes`. If several sprites have the same name, the last one wins. */
  rebuildAvatarNodes(): void {
    this.avatarNodes.clear();
    if (this.skeleton) for (const [name, bone] of this.skeleton.bones) this.avatarNodes.set(name, bone);
    else this.owner.walk((sprite) => this.avatarNodes.set(sprite.name, sprite));
  }

  /** Attaches a child of the animator's sprite to a bone. Its transform is then relative to the bone. */
  linkSprite(name: string, sprite: Sprite3D): boolean {
    const bone = this.skeleton?.bones.get(name);
    if (!bone) return false;
    bone.add(sprite.object);
    return true;
  }

  unlinkSprite(sprite: Sprite3D): void {
    if (!this.isLinked(sprite)) return;
    if (sprite.parent) sprite.parent.object.add(sprite.object);
    else sprite.object.removeFromParent();
  }

  isLinked(sprite: Sprite3D): boolean {
    return sprite.object.parent instanceof Bone;
  }

  override onEnable(): void {
    if (this.layers[0]!.playOnWake) this.play();
  }

  override onUpdate(milliseconds: number): void {
    const { run } = this;
    if (!run) return;
    const seconds = (milliseconds / 1000) * this.speed;
    const { state } = run;
    const { duration } = state;
    run.faded += Math.abs(seconds);
    if (duration > 0) run.normalizedTime += (seconds * state.speed) / duration;
    const ends = !state.clip.looping && duration > 0 && run.normalizedTime >= 1;
    if (ends) run.normalizedTime = 1;
    this.show(run);
    if (!ends || run.ended) return;
    run.ended = true;
    state.onExit?.();
  }

  private start(name: string | undefined, layer: number, normalizedTime: number, transition: number): void {
    const { defaultState } = this.layers[layer] ?? {};
    const state = name ? this.getState(name, layer) : defaultState;
    if (!state) return;
    const { duration } = state;
    const fade = this.run ? transition * duration : 0;
    if (fade > 0) this.pose?.keep();
    const ended = normalizedTime >= 1;
    const run: Run = { name: state.name, state, normalizedTime, duration, fade, faded: 0, ended };
    this.run = run;
    this.layers[layer]!.current = run;
    this.show(run);
  }

  private show({ state, normalizedTime, fade, faded }: Run): void {
    const { clip, clipStart, clipEnd } = state;
    const share = clip.looping ? normalizedTime - Math.floor(normalizedTime) : Math.min(normalizedTime, 1);
    this.pose ??= new Pose(this.owner, this.skeleton);
    this.pose.set(clip, clip.duration * (clipStart + (clipEnd - clipStart) * share), fade > faded ? faded / fade : 1);
  }
}
