import { jungleBosses, worldBosses } from '#content/features/fieldBosses';
import { type Cell, cellAt } from './plan';
import { road } from './road';

const [width, height] = [15, 38];
/** Bosses stand at both sides of the road, so that players pass between them. */
const side = 4.6;
const first = { z: 11, apart: 6 };

/** Of a road only the part before its hurdle: players can't leap. */
const camp = (mapId: number, bosses: readonly { readonly monster: number }[]) => ({
  mapId,
  mapWidth: width,
  mapHeight: height,
  itemData: {
    40000: [] as Cell[],
    45150: [cellAt(road, 4, 0)],
    ...Object.fromEntries(
      bosses.map(({ monster }, index): [number, Cell[]] => {
        const isLeft = index % 2 === 0;
        const z = first.z + (Math.floor(index / 2) + (isLeft ? 0 : 0.5)) * first.apart;
        return [monster, [cellAt(road + (isLeft ? side : -side), z, isLeft ? 250 : 205)]];
      }),
    ),
  },
  mapItems: {},
});

/** Where hunters meet before they face a world boss. */
export const huntersCamp = camp(406201, worldBosses);
export const jungleClearing = camp(406301, jungleBosses);
