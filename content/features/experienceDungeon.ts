import { stageId } from '#content/maps/mainLine';
import { landOf } from '#content/maps/monsters';
import type { Pair } from '#src/config/rows/Row';
import { against, gateAt, heroesAtLevel, levelsWorth, rounded } from './balance';

/** The level that each layer of the dungeons is meant for. */
export const layerLevels = [10, 16, 23, 30, 38, 46, 54, 63, 73, 85];
/** Entry requirement of each layer. The first layer is open to everyone. */
export const gates = layerLevels.map((level, layer): Pair => (layer === 0 ? [1, 1] : gateAt(level)));
/** An unreachable requirement, so that the last layer never closes. */
export const never: Pair = [5, 101];

/** Kills in a good run, and how many level-ups per hero they are worth. */
export const goodRun = { kills: 70, levelUps: 0.8 };

/** Kills at which a rating ends and the next one begins. */
const steps = [5, 15, 27, 40, 54, 69, 85, 102, 120];

/** Monster kind and count of each wave. The last wave repeats. */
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

/** Returns a layer's monsters. Each chapter supplies two layers. */
export const inhabitantsOf = (layer: number) => landOf(stageId(Math.floor(layer / 2), 0) - stageId(0, 0));

/** The layers, in order. */
export const swarms = gates.map((open, index) => {
  const level = layerLevels[index]!;
  const exp = rounded(levelsWorth(level, goodRun.levelUps) / goodRun.kills);
  const kinds = inhabitantsOf(index).normals.map((kind, i) => ({
    id: 5_600_001 + 10 * index + i,
    kind,
    lv: level,
    monsterexp: exp,
    range_hate: 10,
    power: against(heroesAtLevel(level), [14, 45]),
  }));
  return {
    id: index + 1,
    open,
    close: gates[index + 1] ?? never,
    kinds,
    waves: waves.map(([kind, count]) => [0, kinds[kind]!.id, count] as const),
    ratings: steps.slice(1).map((to, i) => [steps[i]!, to, to * exp] as const),
    /** Experience from a good run. */
    gain: goodRun.kills * exp,
  };
});
