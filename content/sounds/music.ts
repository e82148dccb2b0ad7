/*
 * Holds four looping pieces, written as text for `Song`. The chord string fixes the number of bars
 * and so the loop's length; each following call adds one instrument, and `finish` comes last
 * because it adds echo and reverb to what is there and returns the mix. Bar ranges count from 0
 * and exclude their end, so [12, 13] is one bar. A range past the last chord makes `chords`,
 * `bass` and `figure` throw. Figure numbers wrap by chord size: in `loading`, 3 is f4 over "d2 a3
 * c4 e4 f4", but a4 over "bb1 a3 d4 f4".
 */
import { crash, hat, kick, openHat, rim, shaker, snare, taiko, tom } from './drums';
import type { Mix } from './Mix';
import { Song } from './Song';
import { bass, bell, brass, guitar, harp, keys, lead, pad, pipe, strings } from './voices';

/** Loading music: spacious and hopeful. */
const loading = () =>
  new Song(
    76,
    `d2 a3 c4 e4 f4 | bb1 a3 d4 f4 | f2 a3 c4 f4 | c2 g3 c4 e4 |
     d2 a3 c4 e4 f4 | bb1 a3 d4 f4 | f2 a3 c4 f4 | c2 g3 c4 e4 |
     g2 bb3 d4 f4 | bb1 bb3 d4 f4 | a1 a3 d4 e4 | a1 a3 c#4 e4`,
  )
    .chords(pad, 0.11)
    .chords(strings, 0.05, [8, 12])
    .bass(bass, 0.3, 'x.......')
    .figure(keys, 0.13, '0 2 4 3 1 4 2 3')
    .figure(harp, 0.09, '. 6 . 5 . 7 . 4', [4, 12])
    .tune(
      strings,
      0.2,
      4,
      `a4:4 d5:4 | c5:3 bb4:1 a4:4 | a4:3 g4:1 f4:2 c5:2 | g4:8 |
       bb4:4 d5:4 | f5:3 e5:1 d5:4 | e5:4 d5:4 | c#5:7`,
    )
    .drum(taiko, 0.42, 'x.......o.......', [4, 12])
    .drum(shaker, 0.09, '..x...x...x...xo', [4, 12], 0.3)
    .finish(0.13, 3.2);

/** City music: relaxed, at a walking pace. */
const city = () =>
  new Song(
    104,
    `f2 c4 e4 a4 | g2 b3 d4 g4 | e2 b3 d4 g4 | a2 c4 e4 g4 |
     f2 c4 e4 a4 | g2 b3 d4 g4 | c2 c4 e4 g4 | e2 c4 e4 g4 |
     f2 c4 e4 a4 | g2 b3 d4 g4 | e2 b3 d4 g4 | a2 c4 e4 g4 |
     f2 c4 e4 a4 | g2 b3 d4 g4 | c2 c4 e4 g4 | g2 c4 d4 g4`,
  )
    .chords(pad, 0.085)
    .bass(bass, 0.42, 'x..x..x.')
    .figure(keys, 0.12, '0 2 1 3 2 1 4 2')
    .figure(guitar, 0.12, '. . 3 . . 4 . 2', [8, 16])
    .tune(
      lead,
      0.17,
      4,
      `c5:3 d5:1 e5:2 a4:2 | d5:3 e5:1 d5:2 b4:2 | c5:4 g4:4 | e5:3 d5:1 c5:2 d5:2 |
       e5:3 f5:1 e5:2 c5:2 | d5:3 e5:1 g5:4 | g5:3 e5:1 d5:2 b4:2 | c5:6 -:2 |
       a5:3 g5:1 e5:2 c5:2 | b4:2 d5:2 g5:3 f5:1 | e5:7 -:1`,
    )
    .tune(bell, 0.05, 14, '-:4 g5:1 c6:1 e6:1 g6:1 | -:2 d6:1 g5:1')
    .drum(kick, 0.5, 'x.....x.x.......')
    .drum(snare, 0.2, '....x.......x...', [2, 16])
    .drum(hat, 0.13, 'x.o.x.o.x.o.x.oo', [2, 16], 0.25)
    .drum(shaker, 0.07, 'oxoxoxoxoxoxoxox', [8, 16], -0.35)
    .finish(0.14, 1.8);

/** Jungle music: slow, sparse and tense. */
const jungle = () =>
  new Song(
    82,
    `a2 c4 e4 b4 | a2 c4 e4 g4 | d2 c4 f4 a4 | d2 c4 e4 a4 |
     a2 c4 e4 b4 | a2 c4 e4 g4 | f2 c4 e4 a4 | g2 b3 d4 a4 |
     d2 c4 f4 a4 | e2 b3 d4 g4 | a2 c4 e4 b4 | a2 c4 e4 g4`,
  )
    .chords(pad, 0.1)
    .bass(bass, 0.26, 'x.....x.')
    .figure(harp, 0.19, '0 . 3 1 . 2 . 4')
    .figure(guitar, 0.08, '. 5 . . 4 . 3 .', [4, 12])
    .tune(
      pipe,
      0.13,
      2,
      `-:4 a4:2 c5:2 | d5:3 e5:1 c5:2 a4:2 | e5:7 -:1 | -:8 |
       -:2 g5:2 e5:2 d5:2 | d5:3 b4:1 a4:4 | f4:3 a4:1 c5:4 | b4:3 d5:1 g4:4 | a4:8`,
    )
    .drum(tom, 0.34, 'x..o..x...o.x...', undefined, -0.2)
    .drum(taiko, 0.32, 'x...............')
    .drum(rim, 0.1, '....x..o....x.o.', [4, 12], 0.4)
    .drum(shaker, 0.1, 'o.x.o.x.o.x.o.xo', undefined, 0.3)
    .finish(0.12, 2.8);

/** Battle music: fast and driving. */
const battle = () =>
  new Song(
    138,
    `e2 g3 b3 e4 | e2 g3 b3 e4 | c2 g3 c4 e4 | d2 a3 d4 f#4 |
     e2 g3 b3 e4 | g2 g3 b3 d4 | c2 g3 c4 e4 | d2 a3 d4 f#4 |
     a2 a3 c4 e4 | c2 g3 c4 e4 | e2 g3 b3 e4 | d2 a3 d4 f#4 |
     a2 a3 c4 e4 | c2 g3 c4 e4 | b1 b3 e4 f#4 | b1 b3 d#4 f#4`,
  )
    .chords(strings, 0.065)
    .bass(bass, 0.4, 'xxoxxxoxxxoxxoxo')
    .figure(guitar, 0.15, '0 1 2 0 1 2 3 2 0 1 2 0 1 2 3 4')
    .tune(
      brass,
      0.17,
      4,
      `e4:3 g4:1 b4:4 | d5:3 b4:1 g4:4 | e5:3 d5:1 c5:2 g4:2 | a4:3 f#4:1 d5:4 |
       c5:3 e5:1 a5:4 | g5:3 e5:1 c5:4 | b4:3 e5:1 g5:4 | f#5:3 e5:1 d5:4 |
       e5:3 c5:1 a4:4 | g4:3 c5:1 e5:4 | f#5:4 e5:4 | d#5:7`,
    )
    .drum(kick, 0.5, 'x...x..xx...x.x.')
    .drum(snare, 0.26, '....x.......x..o')
    .drum(taiko, 0.34, 'x.....x...x.....', [4, 16])
    .drum(hat, 0.12, 'xoxoxoxoxoxoxoxo', undefined, 0.25)
    .drum(openHat, 0.07, '..............x.', undefined, 0.25)
    .drum(crash, 0.12, 'x...............', [4, 5])
    .drum(crash, 0.12, 'x...............', [12, 13])
    .finish(0.16, 1.4);

/**
 * Each entry renders its piece anew when called. A loop lasts bars * 4 * 60 / tempo seconds: 12
 * bars at 76 give about 37.9 s for `loading`, and 16 bars at 138 about 27.8 s for `battle`. A tune
 * must fill eight eighths per bar to stay with the chords, since its "|" marks are ignored and a
 * wrong length shifts every later note. Figures and drums draw their small changes in level from
 * one generator per song, so adding or reordering such parts also alters the levels of those after
 * them.
 */
export const music: Record<string, () => Mix> = {
  music_loading: loading,
  music_city: city,
  music_jungle: jungle,
  music_battle: battle,
};
