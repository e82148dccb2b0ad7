import { Track, type Voice } from './Track';

interface Piece {
  /** Beats a minute. */
  tempo: number;
  /** One chord a bar: half tones above a', from the bass up. */
  chords: readonly (readonly number[])[];
  /** Steps of the chord that run in eighths over each bar; -1 is a rest. */
  figure: readonly number[];
  /** Notes of the tune: bar, eighth within it, half tones above a', length in eighths. */
  tune: readonly (readonly [bar: number, eighth: number, pitch: number, length: number])[];
  drums: 'none' | 'soft' | 'full';
}

const pad: Voice = { overtones: [1, 0.35, 0.2, 0.08], attack: 0.5, decay: 4, detune: 0.004 };
const pluck: Voice = { overtones: [1, 0.5, 0.22, 0.12, 0.05], attack: 0.004, decay: 0.28 };
const bass: Voice = { overtones: [1, 0.5, 0.18], attack: 0.02, decay: 0.9 };
const lead: Voice = { overtones: [1, 0.12, 0.3, 0.04, 0.08], attack: 0.04, decay: 1.1, detune: 0.003 };

function play({ tempo, chords, figure, tune, drums }: Piece): Uint8Array {
  const eighth = 30 / tempo;
  const bar = eighth * 8;
  const track = new Track(bar * chords.length, true);
  chords.forEach((chord, i) => {
    const start = i * bar;
    for (const pitch of chord)
      track.tone({ at: start, length: bar * 1.25, pitch: pitch - 12, volume: 0.1, voice: pad });
    for (const at of [0, 3, 4, 6]) {
      track.tone({ at: start + at * eighth, length: eighth * 2, pitch: chord[0]! - 24, volume: 0.26, voice: bass });
    }
    figure.forEach((step, n) => {
      if (step < 0) return;
      const pitch = chord[step % chord.length]! + 12 * Math.floor(step / chord.length);
      track.tone({ at: start + n * eighth, length: 0.9, pitch, volume: n % 4 ? 0.1 : 0.14, voice: pluck });
    });
  });
  for (const [at, offset, pitch, length] of tune) {
    const start = at * bar + offset * eighth;
    track.tone({ at: start, length: length * eighth + 0.3, pitch, volume: 0.16, voice: lead });
  }
  track.echo(eighth * 3, 0.38).echo(0.031, 0.3);
  if (drums !== 'none') {
    for (let beat = 0; beat < chords.length * 4; beat++) {
      const at = beat * eighth * 2;
      if (beat % 2 === 0 || drums === 'full') track.drum(at, beat % 2 ? 0.3 : 0.5);
      if (beat % 2) track.noise(at, 0.14, drums === 'full' ? 0.24 : 0.1, 0.7);
      track.noise(at + eighth, 0.05, 0.07, 1);
    }
  }
  return track.wav(0.72);
}

// Chords from A minor; 0 is a', 3 is c''.
const [am, f, c, g, dm, em] = [
  [-12, -5, 0, 3],
  [-16, -9, -4, 0],
  [-9, -5, -2, 3],
  [-14, -10, -7, -2],
  [-7, -4, 0, 5],
  [-17, -10, -5, -2],
];

export const music: Record<string, () => Uint8Array> = {
  music_loading: () =>
    play({
      tempo: 84,
      chords: [am!, f!, c!, g!, am!, f!, dm!, em!],
      figure: [0, 2, 3, 5, 4, 3, 2, 3],
      tune: [
        [0, 0, 7, 4],
        [0, 4, 3, 3],
        [1, 0, 8, 5],
        [2, 0, 10, 4],
        [2, 4, 7, 3],
        [3, 0, 5, 6],
        [4, 0, 12, 4],
        [4, 4, 10, 3],
        [5, 0, 8, 5],
        [6, 0, 5, 3],
        [6, 4, 8, 3],
        [7, 0, 7, 7],
      ],
      drums: 'soft',
    }),
  music_city: () =>
    play({
      tempo: 96,
      chords: [c!, g!, am!, f!, c!, g!, f!, g!],
      figure: [0, 3, 2, 4, 0, 3, 2, 5],
      tune: [
        [0, 2, 7, 3],
        [0, 6, 10, 2],
        [1, 0, 5, 5],
        [2, 2, 3, 3],
        [2, 6, 7, 2],
        [3, 0, 8, 6],
        [4, 2, 10, 3],
        [4, 6, 12, 2],
        [5, 0, 14, 5],
        [6, 0, 12, 3],
        [6, 4, 8, 3],
        [7, 0, 10, 6],
      ],
      drums: 'soft',
    }),
  music_jungle: () =>
    play({
      tempo: 76,
      chords: [am!, am!, dm!, am!, f!, em!, am!, em!],
      figure: [0, -1, 2, -1, 1, -1, 3, -1],
      tune: [
        [1, 4, 3, 3],
        [2, 0, 5, 6],
        [4, 4, 0, 3],
        [5, 0, 2, 7],
      ],
      drums: 'soft',
    }),
  music_battle: () =>
    play({
      tempo: 132,
      chords: [am!, am!, f!, g!, am!, dm!, f!, em!],
      figure: [0, 1, 2, 0, 3, 2, 1, 2],
      tune: [
        [0, 0, 12, 2],
        [0, 3, 10, 2],
        [0, 6, 7, 2],
        [2, 0, 8, 4],
        [3, 0, 10, 6],
        [4, 0, 12, 2],
        [4, 3, 15, 4],
        [5, 0, 17, 5],
        [6, 0, 15, 3],
        [6, 4, 12, 3],
        [7, 0, 14, 7],
      ],
      drums: 'full',
    }),
};
