import type { AnimationClip3D } from './AnimationClip3D';

/** A clip with the playback settings of one animator. */
export class AnimatorState {
  speed = 1;
  /** The played range, as fractions of the clip's length. Equal values hold the pose at that point. */
  clipStart = 0;
  clipEnd = 1;
  /** Called when a non-looping clip ends. It stays set for later runs. */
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

/** The state that is currently playing. */
export interface PlayState {
  readonly name: string;
  readonly state: AnimatorState;
  /** Progress, where 1 is the end of the clip. Keeps growing while the clip loops. */
  readonly normalizedTime: number;
  /** Length in seconds. */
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
