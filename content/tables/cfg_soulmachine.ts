/*
 * Makes one row per soul machine, reducing its skills to their ids.
 */
import { soulMachines, worth } from '#content/features/soulMachines';

/**
 * Titles are per machine, while the two backgrounds are shared by all.
 */
const picture = (name: string): string => `uiRes/SoulEquip/${name}.png`;

export default soulMachines.map(({ id, name, detail, skills }) => ({
  id,
  name,
  detail,
  materials: worth,
  skill: skills.map((skill) => skill.id),
  path: picture(`machine_${id}`),
  img_bg: picture('ground'),
  img_bg2: picture('ground_on'),
  img_title: picture(`title_${id}`),
  img_title2: picture(`title_${id}_on`),
})) satisfies Tables['cfg_soulmachine'][];
