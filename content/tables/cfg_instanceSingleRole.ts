/*
 * Maps the barrier entries to rows, placing one of each listed monster.
 */
import { barrier } from '#content/features/barrier';

export default barrier.map(({ id, name, layer, map, difficulty, awards, monsters }) => ({
  id,
  difficulty,
  name,
  layer,
  map_id: map,
  award: awards,
  monster_id: monsters.map((monster) => [monster.id, 1]),
})) satisfies Tables['cfg_instanceSingleRole'][];
