/*
 * Maps atlas names to functions that draw the frames of an animation. Most entries bind a shared
 * drawing function to a glow and sometimes to a size, so variants in other colours need no drawing
 * code of their own. Because the values are functions, building this table draws none of its
 * animations; the caller runs the ones it wants.
 */
import { titles } from '#content/features/honours';
import { honour } from '../atlases/title';
import { defeatBanner, victoryBanner, warning } from './banners';
import { click } from './click';
import { crack, fall } from './glass';
import { glows } from './light';
import {
  badgeGlint,
  burst,
  chase,
  crackle,
  flame,
  geneChase,
  glint,
  halo,
  lightning,
  orb,
  pillar,
  pointer,
  pulse,
  rise,
  scan,
  streak,
  sweep,
  thumb,
  twinkle,
} from './lights';
import { loading } from './loading';
import { wave } from './wave';

/**
 * Titles without an effect are left out. For the others the effect is the key, and the picture of
 * the title is drawn only when the entry is called.
 */
const shiningTitles = Object.fromEntries(
  titles.flatMap(({ effect, name, tone }) => (effect ? [[effect, () => glint(glows.gold, honour(name, tone))]] : [])),
);

/** Frame animations of the interface, by atlas name. */
export const effects = {
  click,
  loading,
  burst: () => burst(glows.gold),
  burst_green: () => burst(glows.green),
  rise: () => rise(glows.gold),
  rise_green: () => rise(glows.green),
  pillar: () => pillar(glows.gold),
  button: () => sweep(glows.gold),
  task: () => streak(glows.gold, 360, 72),
  task_done: () => sweep(glows.gold, 360, 100),
  task_done_low: () => sweep(glows.gold, 360, 58),
  // Called without a picture, unlike the shining titles, which pass their own.
  title: () => glint(glows.gold),
  badge: () => badgeGlint(glows.gold),
  ...shiningTitles,
  // One drawing in five colours; the suffix of the key names the glow.
  cell_blue: () => chase(glows.blue),
  cell_purple: () => chase(glows.purple),
  cell_gold: () => chase(glows.gold),
  cell_orange: () => chase(glows.orange),
  cell_red: () => chase(glows.red),
  // This set has white but no gold, so its suffixes differ from those of the cells.
  gene_white: () => geneChase(glows.white),
  gene_blue: () => geneChase(glows.blue),
  gene_purple: () => geneChase(glows.purple),
  gene_orange: () => geneChase(glows.orange),
  gene_red: () => geneChase(glows.red),
  twinkle: () => twinkle(glows.gold),
  lightning: () => lightning(glows.blue),
  crackle: () => crackle(glows.blue),
  halo: () => halo(glows.gold),
  halo_blue: () => halo(glows.blue),
  orb_blue: () => orb(glows.blue),
  orb_green: () => orb(glows.green),
  orb_gold: () => orb(glows.gold),
  orb_purple: () => orb(glows.purple),
  orb_red: () => orb(glows.red),
  orb_white: () => orb(glows.white),
  wave: () => wave(glows.blue),
  pulse: () => pulse(glows.gold),
  pulse_blue: () => pulse(glows.blue),
  scan: () => scan(glows.blue),
  thumb: () => thumb(glows.blue),
  pointer: () => pointer(glows.gold),
  flame: () => flame(glows.orange),
  crack,
  fall,
  warning,
  victory: victoryBanner,
  defeat: defeatBanner,
};
