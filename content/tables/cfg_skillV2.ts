import { bloodSkills } from '../skills/bloodlines';
import { geneSkills } from '../skills/genes';
import { heroSkills } from '../skills/heroes';
import { monsterSkills } from '../skills/monsters';
import { mountSkills } from '../skills/mounts';
import { wardrobeSkills } from '../skills/wardrobe';

export default [
  ...heroSkills,
  ...monsterSkills,
  ...geneSkills,
  ...bloodSkills,
  ...mountSkills,
  ...wardrobeSkills,
] satisfies Tables['cfg_skillV2'][];
