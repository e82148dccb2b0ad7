import { bloodSkills } from '../skills/bloodlines';
import { geneSkills } from '../skills/genes';
import { heroSkills } from '../skills/heroes';
import { mechaSkills } from '../skills/mechas';
import { monsterSkills } from '../skills/monsters';
import { mountSkills } from '../skills/mounts';
import { militarySkills } from '../skills/ranks';
import { soulSkills, tacticSkills } from '../skills/tactics';
import { talentSkills } from '../skills/talents';
import { wardrobeSkills } from '../skills/wardrobe';

export default [
  ...heroSkills,
  ...monsterSkills,
  ...geneSkills,
  ...bloodSkills,
  ...mountSkills,
  ...militarySkills,
  ...mechaSkills,
  ...wardrobeSkills,
  ...talentSkills,
  ...tacticSkills,
  ...soulSkills,
] satisfies Tables['cfg_skillV2'][];
