/*
 * Turns a table of names into badge pictures, one for each way into a part of the game. The badges
 * are made when the module loads, and a row's name becomes its key behind a prefix, so anqi is
 * found as icon_sys_anqi.
 */
import { badge } from './badges';
import type { Tone } from './icons';

/**
 * Adding a row here is enough to add an icon. The sign upgrade serves two rows, and only the tone,
 * red or cyan, tells them apart.
 */
const signs: Record<string, readonly [sign: string, tone: Tone]> = {
  anqi: ['delivery-drone', 'steel'],
  beibao: ['backpack', 'bronze'],
  bianqiang: ['upgrade', 'red'],
  cangku: ['locked-chest', 'bronze'],
  chengjiu: ['trophy-cup', 'gold'],
  ditu: ['treasure-map', 'bronze'],
  duiwu: ['backup', 'green'],
  fuli: ['present', 'pink'],
  gonghui: ['rally-the-troops', 'red'],
  guibin: ['crown', 'gold'],
  haoyouliebiao: ['three-friends', 'green'],
  hecheng: ['cauldron', 'green'],
  huangyejingjichang: ['crossed-swords', 'red'],
  jingyanfuben: ['upgrade', 'cyan'],
  jingyanchi: ['fluffy-swirl', 'cyan'],
  jiyin: ['dna1', 'purple'],
  juese: ['spartan-helmet', 'blue'],
  junjie: ['star-medal', 'gold'],
  meirijiangli: ['calendar', 'orange'],
  meirirenwu: ['checklist', 'orange'],
  shezhi: ['cog', 'steel'],
  shijieboss: ['dragon-head', 'red'],
  shangcheng: ['shop', 'pink'],
  shizhuang: ['clothes', 'purple'],
  shouchong: ['cut-diamond', 'cyan'],
  suzhan: ['fast-forward-button', 'orange'],
  tianfu: ['tree-branch', 'green'],
  yaoji: ['bubbling-flask', 'red'],
  yewai: ['binoculars', 'green'],
  youjian: ['envelope', 'blue'],
  zengyi: ['power-ring', 'cyan'],
  zhandui: ['winged-shield', 'gold'],
  zhuangbeiqianghua: ['anvil-impact', 'orange'],
  zhucheng: ['modern-city', 'cyan'],
  zongmengongxian: ['rosa-shield', 'gold'],
  zuojia: ['aero-bike', 'pink'],
};

/** Ways to the parts of the game: main screen and tabs show the same ones. */
export const systemIcons = Object.fromEntries(
  Object.entries(signs).map(([name, [sign, tone]]) => [`icon_sys_${name}`, badge(sign, tone)]),
);
