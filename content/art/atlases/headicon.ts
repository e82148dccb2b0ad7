import { equipment } from '../../equipment';
import { Canvas, type Drawing } from '../Canvas';
import { band, cell, portrait, qualities, skill } from '../cells';
import { icon, type Tone } from '../icons';
import { kitPictures } from '../kit';
import { selection } from '../popups';

type Signs = Record<string, readonly [sign: string, tone: Tone]>;

const draw = (prefix: string, signs: Signs, kind: (sign: string, tone: Tone) => Drawing): Record<string, Drawing> =>
  Object.fromEntries(Object.entries(signs).map(([name, [sign, tone]]) => [prefix + name, kind(sign, tone)]));

const items: Signs = {
  jingyan: ['upgrade', 'cyan'],
  bujixiang: ['locked-chest', 'bronze'],
  nami: ['nano-bot', 'silver'],
  jiyinsuipian: ['dna2', 'purple'],
  yaoji: ['health-potion', 'blue'],
  shiji: ['bubbling-flask', 'red'],
  hongbaoshi: ['cut-diamond', 'red'],
  lieyan: ['fire-gem', 'orange'],
  yujin: ['gem-chain', 'gold'],
  nengliangsuipian: ['crystal-growth', 'cyan'],
  tianfushi: ['rune-stone', 'purple'],
  tuijinqi: ['jetpack', 'steel'],
  yingxiongka: ['card-random', 'gold'],
};

const equips: Signs = Object.fromEntries(equipment.map(({ picture, sign, tone }) => [picture, [sign, tone]]));

const heads: Signs = {
  zhanshi: ['rock-golem', 'bronze'],
  zhaohuanshi: ['bee', 'gold'],
  cike: ['ninja-head', 'purple'],
  quanshou: ['fulguro-punch', 'red'],
  kongzhi: ['octopus', 'cyan'],
  yiliao: ['doctor-face', 'green'],
  nvqiang: ['samus-helmet', 'orange'],
  fashi: ['wizard-face', 'blue'],
  npc_zhihuiguan: ['police-officer-head', 'gold'],
  npc_boshi: ['brain', 'cyan'],
  npc_jishi: ['robot-helmet', 'steel'],
  npc_shangren: ['bandit', 'green'],
  mon_fushechong: ['scarab-beetle', 'green'],
  mon_tengyao: ['thorny-vine', 'red'],
  mon_liegou: ['direwolf', 'orange'],
  mon_juyuan: ['gorilla', 'purple'],
  mon_jijia: ['battle-mech', 'steel'],
};

const skills: Signs = {
  10101: ['warhammer', 'bronze'],
  10102: ['earth-spit', 'orange'],
  10103: ['stone-block', 'steel'],
  10201: ['wasp-sting', 'gold'],
  10202: ['missile-swarm', 'orange'],
  10301: ['plain-dagger', 'purple'],
  10302: ['spinning-blades', 'pink'],
  10401: ['fist', 'red'],
  10402: ['punch-blast', 'orange'],
  10501: ['tentacle-strike', 'cyan'],
  10502: ['kraken-tentacle', 'blue'],
  10601: ['syringe', 'green'],
  10602: ['healing', 'green'],
  10701: ['bullets', 'orange'],
  10702: ['eagle-emblem', 'red'],
  10801: ['lightning-arc', 'blue'],
  10802: ['lightning-storm', 'purple'],
  11101: ['bestial-fangs', 'red'],
  11102: ['vine-whip', 'green'],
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
  ...draw('item_', equips, icon),
  ...draw('head_', heads, portrait),
  ...draw('skill_', skills, skill),
  gene_yanjia: icon('dna1', 'bronze'),
  gene_liebao: icon('dna1', 'gold'),
  suit_jixing: icon('wingfoot', 'cyan', 36),
  /** Around the item that is chosen. */
  light: selection(110),
  ty_arrow_up: icon('upgrade', 'green', 40),
  ty_arrow_down: upsideDown(icon('upgrade', 'red', 40)),
  head_icon: portrait('person', 'steel'),
  icon_achievement_point: icon('trophy-cup', 'gold', 64),
  icon_add: icon('health-normal', 'gold', 64),
  ty_icon_lock: icon('padlock', 'steel', 48),
  box2: icon('locked-chest', 'gold'),
  ty_01: kitPictures.btn_amber,
  ty_02: kitPictures.btn_steel,
  tab_battle_line: icon('crossed-swords', 'gold', 36),
  tab_bidding: icon('shaking-hands', 'cyan', 36),
};
