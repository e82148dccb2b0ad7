import { suits } from '#content/features/talents';

/** The type for effects that are described in text. */
const TOLD = 2;

export default suits.map(({ id, name, stones, tiers }) => ({
  suit_id: id,
  suit_name: name,
  suit_stones: stones,
  suit_type: TOLD,
  suit_detail: tiers.map(([text]) => [text]),
  attributes_2pieces: tiers[0]?.[1],
  ...(tiers[1] && { attributes_4pieces: tiers[1][1] }),
})) satisfies Tables['cfg_stoneSuit'][];
