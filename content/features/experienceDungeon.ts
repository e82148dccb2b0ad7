import { stageId } from '#content/maps/mainLine';
import { landOf } from '#content/maps/monsters';
import type { Pair } from '#src/config/rows/Row';

/** What each layer of the dungeons asks for: so many heroes of the level. */
export const gates: readonly Pair[] = [
  ...([
    [1, 1],
    [1, 8],
    [2, 12],
    [2, 18],
    [3, 25],
  ] as const),
  ...([
    [3, 32],
    [4, 40],
    [4, 50],
    [5, 60],
    [5, 75],
  ] as const),
];
/** No level closes the last layer. */
export const never: Pair = [5, 101];

/** Monsters of a run that a well-played layer sees fall, and the share of the pool that they fill. */
const goodRun = { kills: 70, share: 0.25 };
export const poolOf = (level: number): number => 5000 + 2000 * level;

/** Kills at which a rating ends and the next one begins. */
const steps = [5, 15, 27, 40, 54, 69, 85, 102, 120];

/** Monsters of a wave: how many of which kind. The last one comes again and again. */
const waves: readonly (readonly [kind: 0 | 1, count: number])[] = [
  ...([
    [0, 5],
    [1, 5],
    [0, 6],
    [1, 6],
    [0, 7],
  ] as const),
  ...([
    [1, 7],
    [0, 8],
    [1, 8],
    [0, 9],
  ] as const),
];

/** Two layers have the monsters of each land. */
export const inhabitantsOf = (layer: number) => landOf(stageId(Math.floor(layer / 2), 0) - stageId(0, 0));

/** The layers, from the first one. */
export const swarms = gates.map((open, index) => {
  const [, level] = open;
  const exp = Math.round((poolOf(level) * goodRun.share) / goodRun.kills / 5) * 5;
  const kinds = inhabitantsOf(index).normals.map((kind, i) => ({
    id: 5_600_001 + 10 * index + i,
    kind,
    lv: level,
    monsterexp: exp,
    range_hate: 10,
    power: [30 + 10 * index, 60 + 6 * index] as const,
  }));
  return {
    id: index + 1,
    open,
    close: gates[index + 1] ?? never,
    kinds,
    waves: waves.map(([kind, count]) => [0, kinds[kind]!.id, count] as const),
    ratings: steps.slice(1).map((to, i) => [steps[i]!, to, to * exp] as const),
    /** Of a good run. */
    gain: goodRun.kills * exp,
  };
});
