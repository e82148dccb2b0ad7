import { Track, type Voice } from './Track';

const bell: Voice = { overtones: [1, 0, 0.45, 0, 0.2, 0.12], attack: 0.002, decay: 0.35 };
const soft: Voice = { overtones: [1, 0.3, 0.1], attack: 0.01, decay: 0.25 };
const brass: Voice = { overtones: [1, 0.8, 0.6, 0.4, 0.25, 0.12], attack: 0.03, decay: 0.7, detune: 0.003 };

/** Notes one after another: half tones above a'. */
function run(pitches: readonly number[], gap: number, voice: Voice, tail = 0.9): Track {
  const track = new Track(pitches.length * gap + tail);
  for (const [i, pitch] of pitches.entries()) track.tone({ at: i * gap, length: tail, pitch, volume: 0.5, voice });
  return track;
}

const click = () =>
  new Track(0.12)
    .tone({
      at: 0,
      length: 0.08,
      pitch: 22,
      volume: 0.6,
      voice: { overtones: [1, 0.4], attack: 0.001, decay: 0.02, slide: 0.7 },
    })
    .noise(0, 0.02, 0.3, 0.9)
    .wav(0.5);

const victory = () => run([3, 7, 10, 15, 15, 19], 0.14, brass, 1.4).noise(0.7, 0.6, 0.3, 0.8).echo(0.11, 0.35).wav();
const defeat = () => run([3, 2, -2, -9], 0.3, brass, 1.3).echo(0.13, 0.4).wav(0.7);
const award = () => run([10, 15, 19, 22], 0.07, bell).echo(0.09, 0.35).wav(0.65);
const bag = () => new Track(0.4).noise(0, 0.18, 0.8, 0.35, 0.03).noise(0.14, 0.08, 0.7, 0.2).wav(0.5);
const forge = () =>
  run([17, 12.4], 0.02, { ...bell, decay: 0.5 }, 1)
    .noise(0, 0.05, 0.9, 0.6)
    .drum(0, 0.9)
    .echo(0.07, 0.3)
    .wav(0.75);
const gift = () => run([3, 7, 10, 15, 19, 22, 27], 0.055, bell).noise(0, 0.4, 0.2, 0.9, 0.2).echo(0.1, 0.4).wav(0.65);
const open = () =>
  run([3, 10, 15], 0.1, soft)
    .tone({ at: 0, length: 0.5, pitch: -9, volume: 0.5, voice: brass })
    .echo(0.09, 0.4)
    .wav(0.7);

/** Choosing, confirming and leaving a class when a role is made; each class has its own pitch and edge. */
function classSounds(name: string, pitch: number, bright: number): Record<string, () => Uint8Array> {
  const rush = (track: Track) => track.noise(0, 0.35, 0.7, bright, 0.08);
  return {
    [`effect_model_cj_${name}_select`]: () =>
      rush(run([pitch, pitch + 7], 0.09, soft))
        .echo(0.08, 0.35)
        .wav(0.7),
    [`effect_model_cj_${name}_confirm`]: () =>
      rush(run([pitch, pitch + 7, pitch + 12], 0.08, brass, 1.2))
        .drum(0, 0.9)
        .echo(0.1, 0.4)
        .wav(0.8),
    [`effect_model_cj_${name}_back`]: () =>
      run([pitch + 7, pitch], 0.08, soft, 0.5)
        .noise(0, 0.2, 0.4, bright)
        .wav(0.55),
  };
}

export const effects: Record<string, () => Uint8Array> = {
  effect_ui_click: click,
  effect_ui_victory: victory,
  effect_ui_defeat: defeat,
  effect_ui_award: award,
  effect_ui_bag: bag,
  effect_ui_forge: forge,
  effect_ui_gift: gift,
  effect_ui_open: open,
  ...classSounds('yingyan', 3, 0.9),
  ...classSounds('cike', -2, 1),
  ...classSounds('caozong', -9, 0.4),
};
