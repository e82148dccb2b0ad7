import { mapValues } from 'es-toolkit';
import { bloodlines, skillOfBlood } from '#content/features/bloodlines';
import { drones } from '#content/features/drones';
import { pictures as stonePictures } from '#content/features/energyStones';
import { equipment, pets } from '#content/features/equipment';
import { wishSkills } from '#content/features/exploration';
import { genes, skillOf } from '#content/features/genes';
import { goods } from '#content/features/goods';
import { variations } from '#content/features/lairClimb';
import { mechaSkills } from '#content/features/mechas';
import { rankSkills } from '#content/features/military';
import { mounts, skillOfMount } from '#content/features/mounts';
import { soulSkills } from '#content/features/soulMachines';
import { parts, pictureOf } from '#content/features/suits';
import { tacticSkills } from '#content/features/tactics';
import { effects, stones as talentStones } from '#content/features/talents';
import { skillSigns } from '#content/features/wardrobe';
import { badge } from '../badges';
import { Canvas, type Drawing } from '../Canvas';
import { band, cell, portrait, qualities, skill } from '../cells';
import { classSigns } from '../classSigns';
import { icon, type Tone } from '../icons';
import { kitPictures } from '../kit';
import { selection } from '../popups';
import { headPicture } from '../rendered';

type Signs = Record<string, readonly [sign: string, tone: Tone]>;

const draw = (prefix: string, signs: Signs, kind: (sign: string, tone: Tone) => Drawing): Record<string, Drawing> =>
  Object.fromEntries(Object.entries(signs).map(([name, [sign, tone]]) => [prefix + name, kind(sign, tone)]));

const items: Signs = {
  jingyan: ['upgrade', 'cyan'],
  ...Object.fromEntries(stonePictures.map(([name, ...look]) => [name, look])),
  ...Object.fromEntries(talentStones.map(({ art: [name, ...look] }) => [name, look])),
};

const equips: Signs = Object.fromEntries(
  [...equipment, ...pets].map(({ picture, sign, tone }) => [picture, [sign, tone]]),
);

/** Parts of suits. */
const suits: Signs = Object.fromEntries(parts.map(({ part, sign }) => [pictureOf(part), [sign, 'gold']]));

/** The ground colour of each head. Bosses' heads are files of their own, so that they load on demand. */
const heads: Record<string, Tone> = {
  ...mapValues(classSigns, ([, tone]) => tone),
  npc_zhihuiguan: 'gold',
  npc_boshi: 'cyan',
  npc_jishi: 'steel',
  npc_shangren: 'green',
  mon_fushechong: 'green',
  mon_tengyao: 'green',
  mon_liegou: 'orange',
  mon_juyuan: 'purple',
  mon_jijia: 'steel',
};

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

const geneSkills: Signs = {
  ...Object.fromEntries(genes.map(({ id, art: [, ...look] }) => [skillOf({ id }), look])),
  13901: ['layered-armor', 'steel'],
  13902: ['sun-radiations', 'gold'],
  13903: ['dna2', 'green'],
  ...Object.fromEntries(bloodlines.map(({ id, art: [, ...look] }) => [skillOfBlood(id), look])),
  ...Object.fromEntries([...rankSkills, ...mechaSkills].map(([id, ...look]) => [id, look])),
  ...Object.fromEntries(mounts.map(({ id, skill: look }) => [skillOfMount(id), look])),
  ...Object.fromEntries(drones.map(({ skill: id, sign }) => [id, sign])),
  ...Object.fromEntries(Object.values(variations).map(({ id, sign }) => [id, sign])),
  ...skillSigns,
  ...Object.fromEntries([...effects, ...tacticSkills, ...soulSkills, ...wishSkills].map(({ id, sign }) => [id, sign])),
};

const upsideDown = (drawing: Drawing): Drawing => {
  const { width, height } = drawing;
  const transform = `rotate(180 ${width / 2} ${height / 2})`;
  return new Canvas(width, height).place(drawing, 0, 0, width, { transform }).drawing;
};

export default {
  ...Object.fromEntries(Object.entries(qualities).map(([name, look]) => [name, cell(look)])),
  ...Object.fromEntries(Object.entries(qualities).map(([name, look]) => [`${name}_bg`, band(look)])),
  ...draw('item_', items, icon),
  ...draw('item_', { ...equips, ...suits }, icon),
  ...draw('item_', Object.fromEntries(goods.map(({ art: [picture, sign, tone] }) => [picture, [sign, tone]])), icon),
  ...Object.fromEntries(Object.entries(heads).map(([model, tone]) => [`head_${model}`, headPicture(model, tone)])),
  ...draw('skill_', { ...skills, ...geneSkills }, skill),
  ...draw('gene_', Object.fromEntries(genes.map(({ art: [picture, ...look] }) => [picture, look])), (sign, tone) =>
    icon(sign, tone, 110),
  ),
  /** Around the item that is chosen. */
  light: selection(110),
  ty_arrow_up: icon('upgrade', 'green', 40),
  ty_arrow_down: upsideDown(icon('upgrade', 'red', 40)),
  head_icon: portrait('person', 'steel'),
  general: portrait('dna2', 'cyan'),
  icon_achievement_point: icon('trophy-cup', 'gold', 64),
  icon_add: icon('health-normal', 'gold', 64),
  ty_icon_lock: icon('padlock', 'steel', 48),
  box2: icon('locked-chest', 'gold'),
  ty_01: kitPictures.btn_amber,
  ty_02: kitPictures.btn_steel,
  btn_automatic_1: badge('cycle', 'green'),
  btn_automatic_2: badge('cycle', 'steel'),
  icon_chat: badge('conversation', 'cyan'),
  icon_hearten: badge('enrage', 'orange'),
  icon_yaoshui: badge('dragon-head', 'red'),
  tab_battle_line: icon('crossed-swords', 'gold', 36),
  tab_bidding: icon('shaking-hands', 'cyan', 36),
};
