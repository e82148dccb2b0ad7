import { heroSkills } from '../skills/heroes';
import { monsterSkills } from '../skills/monsters';

export default [...heroSkills, ...monsterSkills] satisfies Tables['cfg_skillV2'][];
