/** Animations of the models. */
export const AnimType = {
  walk: 'walk',
  skill: 'skill',
  skill1: 'skill1',
  dead: 'dead',
  attack: 'attack',
  run: 'run',
  idle: 'idle',
  freeidle: 'freeidle',
  rideidle: 'rideidle',
  riderun: 'riderun',
  jump: 'jump',
  down: 'down',
  stun: 'stun',
  sprint: 'sprint',
} as const;

/** Help nodes of the models. */
export const HeroBodyHelpPointType = {
  head: 'head',
  top: 'top',
  mid: 'mid',
  front: 'front',
  gun: 'gun',
  arrow: 'arrow',
} as const;

interface PointSpec {
  readonly nodeName: string;
  /** A bone, else a help node. */
  readonly isBNode: boolean | number;
  /** How far from the point. */
  readonly xyz?: readonly (number | undefined)[];
  readonly cacheKey?: string;
}

/** An effect at a point of a model. */
export interface EffectSpec extends PointSpec {
  readonly efName: string;
  /** Milliseconds; without a number above 0 it stays until it is removed, with 0 it doesn't come. */
  readonly dur?: number;
}

/** Another model at a point of a model. */
export interface ModelSpec extends PointSpec {
  readonly modelUrl: string;
}
