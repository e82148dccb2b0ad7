/*
 * Joins the skills of heroes, monsters, equipment, mounts and the other features into the one
 * skill table. The rows are taken over as they are, so their content is changed in the skill
 * modules.
 */
import { bloodSkills } from '#content/skills/bloodlines';
import { armorSkills } from '#content/skills/boosterArmor';
import { droneSkills } from '#content/skills/drones';
import { equipmentSkills } from '#content/skills/equipment';
import { geneSkills } from '#content/skills/genes';
import { heroSkills } from '#content/skills/heroes';
import { variationSkills } from '#content/skills/lairClimb';
import { mutationSkills } from '#content/skills/lairMutations';
import { mechaSkills } from '#content/skills/mechas';
import { monsterSkills } from '#content/skills/monsters';
import { mountSkills } from '#content/skills/mounts';
import { militarySkills } from '#content/skills/ranks';
import { soulSkills, tacticSkills, wishSkills } from '#content/skills/tactics';
import { talentSkills } from '#content/skills/talents';
import { wardrobeSkills } from '#content/skills/wardrobe';

/**
 * A new skill module has to be spread here to reach the table. satisfies checks the columns of
 * each row but not whether two modules use the same id.
 */
export default [
  ...heroSkills,
  ...monsterSkills,
  ...geneSkills,
  ...bloodSkills,
  ...mountSkills,
  ...militarySkills,
  ...mechaSkills,
  ...equipmentSkills,
  ...droneSkills,
  ...variationSkills,
  ...mutationSkills,
  ...armorSkills,
  ...wardrobeSkills,
  ...talentSkills,
  ...tacticSkills,
  ...soulSkills,
  ...wishSkills,
] satisfies Tables['cfg_skillV2'][];
