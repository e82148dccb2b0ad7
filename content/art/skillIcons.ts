/*
 * Builds one lookup from image path to a function that draws the image. Skill looks come from a
 * fixed table and from the feature modules, each reduced to an id with a sign and a tone; genes
 * add a second family of paths under their art name. Building the lookup only collects the looks.
 * The drawing functions run when an entry is called, and again on each further call.
 */
import { bloodlines, skillOfBlood } from '#content/features/bloodlines';
import { drones } from '#content/features/drones';
import { wishSkills } from '#content/features/exploration';
import { genes, skillOf } from '#content/features/genes';
import { variations } from '#content/features/lairClimb';
import { mutationSigns } from '#content/features/lairMutations';
import { mechaSkills } from '#content/features/mechas';
import { rankSkills } from '#content/features/military';
import { mounts, skillOfMount } from '#content/features/mounts';
import { soulSkills } from '#content/features/soulMachines';
import { tacticSkills } from '#content/features/tactics';
import { effects } from '#content/features/talents';
import { skillSigns } from '#content/features/wardrobe';
import type { Drawing } from './Canvas';
import { skill } from './cells';
import { icon, type Signs } from './icons';

/**
 * Looks by skill id, each a sign and a tone. The numeric keys turn into strings and then into
 * paths: 10101 ends up as "uiRes/headicon/skill_10101.png".
 */
const skills: Signs = {
  10101: ['warhammer', 'bronze'],
  10102: ['earth-spit', 'orange'],
  10103: ['stone-block', 'steel'],
  10104: ['shouting', 'red'],
  10201: ['wasp-sting', 'gold'],
  10202: ['missile-swarm', 'orange'],
  10203: ['bee', 'gold'],
  10204: ['beehive', 'green'],
  10301: ['plain-dagger', 'purple'],
  10302: ['spinning-blades', 'pink'],
  10303: ['bleeding-wound', 'red'],
  10304: ['assassin-pocket', 'purple'],
  10401: ['fist', 'red'],
  10402: ['punch-blast', 'orange'],
  10403: ['armor-punch', 'red'],
  10404: ['enrage', 'orange'],
  10501: ['tentacle-strike', 'cyan'],
  10502: ['kraken-tentacle', 'blue'],
  10503: ['acid', 'purple'],
  10504: ['silenced', 'cyan'],
  10601: ['syringe', 'green'],
  10602: ['healing', 'green'],
  10603: ['energy-shield', 'blue'],
  10604: ['health-increase', 'green'],
  10701: ['bullets', 'orange'],
  10702: ['eagle-emblem', 'red'],
  10703: ['pierced-body', 'orange'],
  10704: ['targeting', 'gold'],
  10801: ['lightning-arc', 'blue'],
  10802: ['lightning-storm', 'purple'],
  10803: ['fire-ray', 'orange'],
  10804: ['lightning-shield', 'cyan'],
  11101: ['bestial-fangs', 'red'],
  11102: ['vine-whip', 'green'],
  11103: ['poison-bottle', 'green'],
  11104: ['quake-stomp', 'orange'],
  11105: ['missile-pod', 'red'],
  11106: ['angry-eyes', 'red'],
  11107: ['falling-boulder', 'orange'],
  12011: ['laser-blast', 'gold'],
};

/**
 * Later spreads win, and this table wins over the fixed one, so the order decides when an id
 * repeats. The sources differ in shape: genes and bloodlines keep one more entry at the front of
 * art, which the empty slot in the pattern skips, and rank and mecha rows start with the id. A
 * mount's skill field holds the look, while a drone's skill field holds the id and its sign the
 * look.
 */
const gainedSkills: Signs = {
  ...Object.fromEntries(genes.map(({ id, art: [, ...look] }) => [skillOf({ id }), look])),
  13901: ['layered-armor', 'steel'],
  13902: ['sun-radiations', 'gold'],
  13903: ['helix', 'green'],
  ...Object.fromEntries(bloodlines.map(({ id, art: [, ...look] }) => [skillOfBlood(id), look])),
  ...Object.fromEntries([...rankSkills, ...mechaSkills].map(([id, ...look]) => [id, look])),
  ...Object.fromEntries(mounts.map(({ id, skill: look }) => [skillOfMount(id), look])),
  ...Object.fromEntries(drones.map(({ skill: id, sign }) => [id, sign])),
  ...Object.fromEntries(Object.values(variations).map(({ id, sign }) => [id, sign])),
  ...mutationSigns,
  ...skillSigns,
  ...Object.fromEntries([...effects, ...tacticSkills, ...soulSkills, ...wishSkills].map(({ id, sign }) => [id, sign])),
};

/** Icons of skills and genes by path. A screen shows only a few, so each loads on demand, outside the icon atlas. */
export const skillIcons: Record<string, () => Drawing> = Object.fromEntries([
  ...Object.entries({ ...skills, ...gainedSkills }).map(([id, [sign, tone]]) => [
    `uiRes/headicon/skill_${id}.png`,
    () => skill(sign, tone),
  ]),
  ...genes.map(({ art: [name, sign, tone] }) => [`uiRes/headicon/gene_${name}.png`, () => icon(sign, tone, 110)]),
]);
