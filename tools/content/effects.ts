/** Builds frame animations: one atlas each, with the frames in playing order. */
import { effects } from '#content/art/effects/index';
import type { Made, Progress } from './output';
import { inParallel } from './parallel';
import { atlasOf } from './sheet';
import { keyOf } from './sources';

export const makeEffects = (progress: Progress): Promise<void> =>
  inParallel(
    'effects',
    Object.keys(effects).map((name) => [name, keyOf('content/art/effects/index.ts')]),
    progress,
  );

export const makeEffect = (name: string): Promise<Made> =>
  atlasOf(`AnimRes/uiAnimRes/ue/${name}`, `${name}/`, effects[name as keyof typeof effects](), true);
