import { bloodSkills } from '../skills/bloodlines';
import { geneSkills } from '../skills/genes';
import { heroSkills } from '../skills/heroes';
import { monsterSkills } from '../skills/monsters';
import { mountSkills } from '../skills/mounts';

export default [
  ...heroSkills,
  ...monsterSkills,
  ...geneSkills,
  ...bloodSkills,
  ...mountSkills,
] satisfies Tables['cfg_skillV2'][];
