import { bloodSkills } from '../skills/bloodlines';
import { geneSkills } from '../skills/genes';
import { heroSkills } from '../skills/heroes';
import { monsterSkills } from '../skills/monsters';

export default [...heroSkills, ...monsterSkills, ...geneSkills, ...bloodSkills] satisfies Tables['cfg_skillV2'][];
