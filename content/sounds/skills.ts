/*
 * Defines two sounds for each character class, a normal attack and a skill, and publishes them by
 * effect name. The inner table holds only the layers, as functions that return an unfinished
 * `Effect`. Reverb and mastering are added once, when the exported table is built from it, so a
 * class entry should not call `room` or `master` itself. Names come from the two helpers, which
 * keeps the keys and any caller's lookups in step.
 */
import { kick, rim, snare, taiko, tom } from './drums';
import { Effect, whoosh } from './Effect';
import type { Mix } from './Mix';
import { bass, bell, brass, harp, keys, metal, strings } from './voices';

/** Normal attacks are heard every second, so they are short and quiet. */
const [QUIET, FULL] = [0.035, 0.08];

const blade = whoosh(1400, 6000, 0.03, 0.03);
/**
 * Marks the movement before an impact: in the first attack it comes at 0.24, and the clang lands
 * at 0.45.
 */
const swing = whoosh(300, 1800, 0.09, 0.05);
const spark = whoosh(3000, 11_000, 0.004, 0.05);
const spray = whoosh(900, 5000, 0.05, 0.12);
/** Impacts that a phone's speaker can play: it drops everything below 450 Hz, which is most of a drum. */
const clang = whoosh(1100, 5000, 0.004, 0.07);
/**
 * Placed 10 ms ahead of the tom or kick for `quanshou`, and exactly on the snare for `nvqiang`.
 */
const slap = whoosh(700, 3600, 0.003, 0.05);

/** Each class's normal attack and its skills, by the name of its model. */
const sounds: Readonly<Record<string, readonly [attack: () => Effect, skill: () => Effect]>> = {
  zhanshi: [
    () => new Effect(0.8).hits(swing, 0.5, 0.24).hits(clang, 1.5, 0.45).hits(kick, 0.6, 0.46),
    () =>
      new Effect(1.6)
        .hits(swing, 0.6, 0.4)
        .hits(clang, 1, 0.67, 0.76)
        .hits(taiko, 0.9, 0.68)
        .hits(kick, 0.7, 0.68, 0.76),
  ],
  zhaohuanshi: [
    () => new Effect(0.9).notes(metal, 0.12, 'd5 e5', { at: 0.1, gap: 0.06, held: 0.05 }).hits(spark, 0.3, 0.5),
    () =>
      new Effect(1.4)
        .notes(strings, 0.3, 'd4 eb4 e4', { at: 0.2, gap: 0.1, held: 0.3 })
        .hits(spark, 0.3, 0.7, 0.9, 1.1),
  ],
  cike: [
    () => new Effect(0.8).hits(blade, 0.5, 0.2).notes(metal, 0.1, 'e6', { at: 0.28, held: 0.05 }),
    () =>
      new Effect(1.1)
        .hits(blade, 0.6, 0.26, 0.46, 0.66)
        .notes(metal, 0.16, 'b5 e6 g6', { at: 0.34, gap: 0.2, held: 0.08 }),
  ],
  quanshou: [
    () => new Effect(0.8).hits(swing, 0.3, 0.16).hits(slap, 1.9, 0.27).hits(tom, 0.7, 0.28),
    () =>
      new Effect(1.5)
        .hits(slap, 1.2, 0.33, 0.5, 0.67, 0.84)
        .hits(tom, 0.6, 0.34, 0.51, 0.68)
        .hits(kick, 0.8, 0.85)
        .hits(spray, 0.3, 0.85),
  ],
  kongzhi: [
    () => new Effect(0.6).hits(whoosh(400, 3000, 0.12, 0.03), 0.5, 0.24).hits(rim, 0.4, 0.39),
    () =>
      new Effect(1.5)
        .hits(whoosh(150, 1800, 0.4, 0.1), 0.6, 0.3)
        .notes(bass, 0.5, 'c2 f#2', { at: 0.78, gap: 0.08, held: 0.3 }),
  ],
  yiliao: [
    () => new Effect(0.9).notes(keys, 0.3, 'e5 b5', { at: 0.2, gap: 0.06, held: 0.05 }),
    () =>
      new Effect(1.5)
        .notes(harp, 0.4, 'c5 e5 g5 c6', { at: 0.3, gap: 0.07, held: 0.4 })
        .notes(bell, 0.12, 'g5 c6', { at: 0.55, held: 0.4 }),
  ],
  nvqiang: [
    () => new Effect(0.7).hits(slap, 1.1, 0.2).hits(snare, 0.6, 0.2).hits(kick, 0.4, 0.2),
    () =>
      new Effect(1.2)
        .hits(rim, 0.4, 0.15)
        .hits(slap, 1.4, 0.4, 0.52, 0.64)
        .hits(snare, 0.7, 0.4, 0.52, 0.64)
        .hits(kick, 0.6, 0.4, 0.52, 0.64),
  ],
  fashi: [
    () => new Effect(0.5).hits(spark, 0.6, 0.2, 0.26).notes(metal, 0.06, 'a5', { at: 0.2, held: 0.04 }),
    () =>
      new Effect(1.7)
        .hits(spark, 0.6, 0.4, 0.46, 0.6)
        .hits(taiko, 0.8, 0.62)
        .notes(brass, 0.1, 'a3 e4', { at: 0.62, held: 0.3 }),
  ],
};

/**
 * Follows the order of the table above, so a class added there appears here too.
 */
export const skillClasses = Object.keys(sounds);
export const attackSound = (model: string): string => `effect_skill_${model}_attack`;
/**
 * Has no suffix, so a model whose name ended in "_attack" could collide with another model's
 * attack.
 */
export const skillSound = (model: string): string => `effect_skill_${model}`;

/**
 * Each class yields two entries: `cike` gives "effect_skill_cike_attack" and "effect_skill_cike".
 * The outer arrow functions delay the work until a sound is asked for. Attacks get the smaller
 * room as well as the lower level, so that their echoes do not pile up when repeated.
 */
export const skillSounds: Readonly<Record<string, () => Mix>> = Object.fromEntries(
  Object.entries(sounds).flatMap(([model, [attack, skill]]) => [
    [attackSound(model), () => attack().room(0.3, 0.15).master(QUIET)],
    [skillSound(model), () => skill().room(0.9, 0.3).master(FULL)],
  ]),
);
