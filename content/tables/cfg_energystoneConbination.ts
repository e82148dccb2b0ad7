/*
 * Builds each stone set once per quality, with bonuses scaled by the quality's factor.
 */
import { qualities, setId, sets, stoneId } from '#content/features/energyStones';
import type { Pair } from '#src/config/rows/Row';

export default qualities.flatMap(({ rare, factor }) => {
  const grown = (pairs: readonly Pair[]) => pairs.map(([id, value]) => [id, value * factor] as const);
  // The place in sets goes into the id, so reordering them changes ids. Sets without further
  // bonuses stop at three stones and omit the later keys.
  return sets.map(({ name, type, members, pair, all, further }, place) => ({
    id: setId(place, rare),
    name,
    type,
    rare,
    energystone_id: members.map((subclass) => stoneId(subclass, rare)),
    num_1: 2,
    attribute_1: grown(pair),
    num_2: 3,
    attribute_2: grown(all),
    ...(further && { num_3: 5, attribute_3: grown(further[0]), num_4: 6, attribute_4: grown(further[1]) }),
  }));
}) satisfies Tables['cfg_energystoneConbination'][];
