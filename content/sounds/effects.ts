/*
 * Composes the one-shot sounds of the interface and of character creation, and gathers them with
 * the skill sounds in one table of name to factory. A factory starts a new `Effect`, layers
 * pitched notes and drum hits at given seconds, then applies `room` and lastly `master`. Nothing
 * is rendered while the module loads, apart from setting up a few shared hits. Layers are aligned
 * only by matching numbers in `at`, `gap` and the hit times, so moving one means moving its
 * partners.
 */
import { kick, rim, snare, taiko } from './drums';
import { Effect, whoosh } from './Effect';
import type { Mix } from './Mix';
import { skillSounds } from './skills';
import { bass, bell, brass, harp, keys, metal, pad, strings } from './voices';

/**
 * Shared by `award`, `forge` and `gift`, so retuning it changes all three.
 */
const sparkle = whoosh(6000, 12000, 0.02, 0.25);
/**
 * Used twice in `bag`, 0.11 s apart, as the rustle before the kick.
 */
const cloth = whoosh(500, 2600, 0.05, 0.04);

/**
 * The second note comes 18 ms after the first, close enough to be heard as one click with two
 * pitches. Its `master` value of 0.07 is the lowest among the interface sounds.
 */
const click = () =>
  new Effect(0.35)
    .notes(keys, 0.5, 'b5', { held: 0.02 })
    .notes(keys, 0.25, 'e6', { at: 0.018, held: 0.03 })
    .hits(rim, 0.25, 0)
    .room(0.25, 0.15)
    .master(0.07);

/**
 * The taiko hits at 0.42, 1 and 1.3 fall on the starts of the three brass chords, and the strings
 * and the whoosh join the last one. The bell waits until 1.34, just behind that chord. Shifting a
 * chord means shifting its hit as well.
 */
const victory = () =>
  new Effect(3.4)
    .notes(brass, 0.3, 'g4 g4 g4', { gap: 0.13, held: 0.1 })
    .notes(brass, 0.26, 'c4 e4 g4 c5', { at: 0.42, held: 0.5 })
    .notes(brass, 0.26, 'f4 a4 c5 f5', { at: 1, held: 0.26 })
    .notes(brass, 0.28, 'g4 b4 d5 g5', { at: 1.3, held: 1.1 })
    .notes(strings, 0.12, 'g3 d4 g5 b5', { at: 1.3, held: 1.2 })
    .notes(bell, 0.12, 'g5 b5 d6 g6', { at: 1.34, gap: 0.08, held: 0.3 })
    .hits(taiko, 0.7, 0.42, 1, 1.3)
    .hits(whoosh(3500, 12000, 0.001, 0.5), 0.2, 1.3)
    .room(1.8, 0.5)
    .master(0.17);

/**
 * Times follow the melody's gap of 0.42: the second chord enters at 0.84, twice the gap, and the
 * last taiko at 1.68, four times the gap. A new tempo has to change all of them. The pad at 1.5
 * lies off this grid.
 */
const defeat = () =>
  new Effect(3.6)
    .notes(strings, 0.3, 'e5 d5 c5 a4', { gap: 0.42, held: 0.5 })
    .notes(strings, 0.18, 'a3 c4 e4', { held: 0.9 })
    .notes(strings, 0.18, 'f3 a3 d4', { at: 0.84, held: 0.8 })
    .notes(pad, 0.2, 'a2 e3 a3 c4', { at: 1.5, held: 0.9 })
    .hits(taiko, 0.7, 0, 1.68)
    .room(2.4, 0.6)
    .master(0.13);

/**
 * The keys enter at 0.21, which is three times the bell's gap of 0.07, so a different gap needs a
 * different `at`.
 */
const award = () =>
  new Effect(1.5)
    .notes(bell, 0.3, 'g5 c6 e6 g6', { gap: 0.07, held: 0.25 })
    .notes(keys, 0.2, 'c5 e5 g5', { at: 0.21, held: 0.5 })
    .hits(sparkle, 0.16, 0.2)
    .room(1, 0.4)
    .master(0.11);

/**
 * The metal note at 0.2 trails the kick by 10 ms, so the two merge into one landing.
 */
const bag = () =>
  new Effect(0.8)
    .hits(cloth, 0.9, 0, 0.11)
    .hits(kick, 0.25, 0.19)
    .notes(metal, 0.06, 'e6', { at: 0.2, held: 0.03 })
    .room(0.3, 0.2)
    .master(0.08);

/**
 * Two hammer blows: kick and snare at 0 and 0.24 share the metal's gap of 0.24. The first sparkle
 * goes with the second blow, the other with the bell at 0.5.
 */
const forge = () =>
  new Effect(1.8)
    .notes(metal, 0.4, 'e5 b4', { gap: 0.24, held: 0.3 })
    .hits(kick, 0.6, 0, 0.24)
    .hits(snare, 0.2, 0, 0.24)
    .notes(bell, 0.16, 'e5 b5 e6', { at: 0.5, gap: 0.06, held: 0.4 })
    .hits(sparkle, 0.2, 0.24, 0.5)
    .room(1, 0.35)
    .master(0.13);

/**
 * Eight harp notes at a gap of 0.045 span 0.36 s, which leaves the run just ahead of the bell and
 * keys at 0.4. Adding notes to the run would push it into that chord.
 */
const gift = () =>
  new Effect(1.9)
    .hits(whoosh(1200, 7000, 0.3, 0.1), 0.3, 0)
    .notes(harp, 0.5, 'c5 d5 e5 g5 a5 c6 d6 e6', { gap: 0.045, held: 0.5 })
    .notes(bell, 0.22, 'c6 e6 g6', { at: 0.4, gap: 0.03, held: 0.4 })
    .notes(keys, 0.2, 'c4 g4 e5', { at: 0.4, held: 0.6 })
    .hits(sparkle, 0.2, 0.42)
    .room(1.2, 0.45)
    .master(0.12);

/**
 * The whoosh leads into a cluster between 0.4 and 0.46: strings first, bass and taiko together at
 * 0.44, then the bell. The small offsets keep the entry from being a single hard edge.
 */
const open = () =>
  new Effect(2.2)
    .hits(whoosh(700, 6000, 0.45, 0.08), 0.4, 0)
    .notes(strings, 0.2, 'c4 g4 d5 g5', { at: 0.4, held: 0.7 })
    .notes(bell, 0.2, 'g5 d6', { at: 0.46, gap: 0.1, held: 0.5 })
    .notes(bass, 0.6, 'c2', { at: 0.44, held: 0.7 })
    .hits(taiko, 0.5, 0.44)
    .room(1.6, 0.45)
    .master(0.13);

/** Sounds for selecting, confirming and leaving a class during character creation. */
const classSounds = (name: string, [select, confirm, back]: readonly (() => Mix)[]) => ({
  [`effect_model_cj_${name}_select`]: select!,
  [`effect_model_cj_${name}_confirm`]: confirm!,
  [`effect_model_cj_${name}_back`]: back!,
});

/** A rifle is cocked, fires, and is put away. */
const gunner = classSounds('yingyan', [
  () =>
    new Effect(1.2)
      .hits(rim, 0.7, 0, 0.09)
      .notes(metal, 0.12, 'a5 d5', { gap: 0.09, held: 0.03 })
      .notes(brass, 0.22, 'd4 a4', { at: 0.16, held: 0.22 })
      .room(0.8, 0.3)
      .master(0.11),
  () =>
    new Effect(1.9)
      .hits(snare, 0.5, 0, 0.08, 0.16)
      .hits(kick, 0.8, 0, 0.08, 0.16)
      .notes(brass, 0.24, 'd4 a4 d5 f#5', { at: 0.26, held: 0.6 })
      .hits(taiko, 0.6, 0.26)
      .room(1.3, 0.4)
      .master(0.15),
  () =>
    new Effect(0.8)
      .notes(keys, 0.3, 'a4 d4', { gap: 0.08, held: 0.1 })
      .hits(rim, 0.5, 0.1)
      .room(0.5, 0.25)
      .master(0.08),
]);

/** A blade is drawn, strikes twice, and slides back. */
const assassin = classSounds('cike', [
  () =>
    new Effect(1.2)
      .hits(whoosh(1400, 5500, 0.16, 0.05), 0.4, 0)
      .notes(metal, 0.22, 'e6', { at: 0.17, held: 0.3 })
      .notes(harp, 0.35, 'e4 b4', { at: 0.17, gap: 0.05, held: 0.4 })
      .room(0.9, 0.35)
      .master(0.1),
  () =>
    new Effect(1.9)
      .hits(whoosh(1100, 5500, 0.07, 0.03), 0.55, 0, 0.17)
      .notes(metal, 0.3, 'e6 b5', { at: 0.08, gap: 0.17, held: 0.35 })
      .notes(strings, 0.2, 'e4 b4 g5', { at: 0.28, held: 0.5 })
      .hits(kick, 0.8, 0.28)
      .room(1.3, 0.4)
      .master(0.14),
  () =>
    new Effect(0.8)
      .hits(whoosh(900, 4000, 0.12, 0.03), 0.5, 0)
      .notes(metal, 0.08, 'b5', { at: 0.13, held: 0.04 })
      .room(0.5, 0.25)
      .master(0.07),
]);

/** Low, ominous tones. */
const controller = classSounds('caozong', [
  () =>
    new Effect(1.5)
      .notes(strings, 0.3, 'c3 f#3 c4', { held: 0.5 })
      .notes(bell, 0.14, 'f#4 c5', { at: 0.16, gap: 0.12, held: 0.4 })
      .hits(whoosh(200, 1500, 0.3, 0.1), 0.4, 0)
      .room(1.4, 0.5)
      .master(0.11),
  () =>
    new Effect(2.2)
      .hits(whoosh(150, 2500, 0.22, 0.06), 0.6, 0)
      .hits(taiko, 0.9, 0.24, 0.42)
      .notes(brass, 0.22, 'c3 g3 eb4 g4', { at: 0.24, held: 0.7 })
      .notes(bell, 0.12, 'eb5 g5 c6', { at: 0.3, gap: 0.08, held: 0.4 })
      .room(1.7, 0.5)
      .master(0.14),
  () =>
    new Effect(0.9)
      .notes(keys, 0.3, 'g4 c4', { gap: 0.1, held: 0.14 })
      .hits(whoosh(200, 1400, 0.1, 0.08), 0.4, 0)
      .room(0.8, 0.4)
      .master(0.08),
]);

/**
 * Values are functions, so a sound is computed only when its entry is called, and again at each
 * call. The spreads come last and would silently replace an equal key above them. The prefixes
 * `effect_ui_`, `effect_model_cj_` and `effect_skill_` keep the groups apart.
 */
export const effects: Record<string, () => Mix> = {
  effect_ui_click: click,
  effect_ui_victory: victory,
  effect_ui_defeat: defeat,
  effect_ui_award: award,
  effect_ui_bag: bag,
  effect_ui_forge: forge,
  effect_ui_gift: gift,
  effect_ui_open: open,
  ...gunner,
  ...assassin,
  ...controller,
  ...skillSounds,
};
