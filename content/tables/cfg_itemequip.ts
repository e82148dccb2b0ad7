import { equipment, mechaModelId, pets } from '#content/features/equipment';
import { skillOfPiece } from '#content/skills/equipment';

/** Superior attributes at the second quality, in hundredths of a percent. Each piece gets a few of them. */
const superior: readonly (readonly [id: number, value: number])[] = [
  [12019, 200], // violent
  [12015, 200], // luck
  [12003, 150], // attack
  [12001, 150], // life
  [12004, 150], // defence
];

const MECHA = 7;
/** The pet that walks behind its hero, and its row of cfg_mode. */
const [GUARD, GUARD_MODEL] = [110_191, 3001];

function skillsOf(id: number, part: number) {
  const skill = skillOfPiece(id, part);
  return skill && { equip_skill: [skill] };
}

export default [...equipment, ...pets].map(({ id, name, quality, part, level, melting, adds, high }) => ({
  id,
  name,
  rare: quality,
  parts: part,
  melting,
  equip_lvl: level,
  base_attribute: adds,
  ...skillsOf(id, part),
  ...(part === MECHA && { mode: mechaModelId(quality) }),
  ...(id === GUARD && { mode: GUARD_MODEL }),
  ...(high > 0 && {
    high_num: high,
    high_attribute: superior.map(([attribute, value]) => [attribute, value * (quality - 1)] as const),
  }),
})) satisfies Tables['cfg_itemequip'][];
