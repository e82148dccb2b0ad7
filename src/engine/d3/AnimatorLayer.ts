import type { AnimationClip3D } from './AnimationClip3D';

/** A clip as one animator plays it. */
export class AnimatorState {
  speed = 1;
  /** The part of the clip that plays, as shares of its length. Equal ones hold the pose there. */
  clipStart = 0;
  clipEnd = 1;
  /** Called when a clip that doesn't loop has come to its end. Stays for later runs. */
  onExit: (() => void) | null = null;

  constructor(
    readonly name: string,
    readonly clip: AnimationClip3D,
  ) {}

  /** Seconds that one run takes at speed 1. */
  get duration(): number {
    return this.clip.duration * Math.max(0, this.clipEnd - this.clipStart);
  }
}

/** What plays now. */
export interface PlayState {
  readonly name: string;
  readonly state: AnimatorState;
  /** 1 is the end of the clip; grows on while it loops. */
  readonly normalizedTime: number;
  /** Seconds. */
  readonly duration: number;
}

export class AnimatorLayer {
  readonly states: AnimatorState[] = [];
  defaultState: AnimatorState | null = null;
  /** Plays the default state whenever the animator's sprite becomes active. */
  playOnWake = true;
  current: PlayState | null = null;

  getState(name: string): AnimatorState | null {
    return this.states.find((state) => state.name === name) ?? null;
  }
}
