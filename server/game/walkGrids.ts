import { memoize } from 'es-toolkit';
import type { WalkGrid } from '#src/map/MapFile';
import { buildWalkGrid } from '#src/map/walkGrid';
import type { Game } from './Game';
import { stateOf } from './stateOf';

const gridsOf = stateOf((game: Game) =>
  memoize((mapId: number): WalkGrid => {
    const map = game.maps(mapId);
    return map ? buildWalkGrid(map, { getMonster: game.st.getMonster, warn: game.log }) : [];
  }),
);

/** Returns the cells of a map that can be walked on. A missing map has none. */
export const walkGridOf = (game: Game, mapId: number): WalkGrid => gridsOf(game)(mapId);
