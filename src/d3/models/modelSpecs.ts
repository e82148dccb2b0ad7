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

/** Names of the models' helper nodes. */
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
  /** Truthy for a bone, falsy for a helper node. */
  readonly isBNode: boolean | number;
  /** Offset from the point. */
  readonly xyz?: readonly (number | undefined)[];
  readonly cacheKey?: string;
}

/** An effect at a point of a model. */
export interface EffectSpec extends PointSpec {
  readonly efName: string;
  /** Duration in milliseconds. With 0 the effect is skipped; if missing or negative, it stays until it is removed. */
  readonly dur?: number;
}

/** Another model at a point of a model. */
export interface ModelSpec extends PointSpec {
  readonly modelUrl: string;
}
