/*
 * Turns the bloodline list into rows, one each, keeping its order and reusing the bloodline id as
 * sort value.
 */
import { bloodlines, skillOfBlood } from '#content/features/bloodlines';

const type = { ranksAndLevels: 1, ranks: 2 };

export default bloodlines.map(({ id, name, art, onlyRanks, story }) => ({
  id,
  blood_type: onlyRanks ? type.ranks : type.ranksAndLevels,
  skill_id: skillOfBlood(id),
  blood_name: name,
  blood_detail: story,
  blood_icon: `uiRes/bloodLine/${art[0]}.png`,
  sort: id,
})) satisfies Tables['cfg_blood'][];
