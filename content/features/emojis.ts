/*
 * Describes chat emojis as combinations of eyes, mouth, colour and extras in two lists, one of
 * plain faces and one of large faces that also carry a sign. The parts are names, not drawings,
 * and a face is identified by its place in its list.
 */
import type { Tone } from '#content/art/icons';

/** An emoji's eyes, mouth and extras. */
export interface Face {
  /**
   * The compiler cannot catch a swap: both places are plain strings, and 'smile' and 'flat' name
   * eyes as well as mouths.
   */
  readonly look: readonly [eyes: string, mouth: string];
  readonly color?: string;
  readonly weeps?: boolean;
}

/**
 * Looks may repeat, and the sign then tells the faces apart: the first and third large faces
 * differ by sign alone.
 */
export interface LargeFace extends Face {
  readonly sign: readonly [name: string, tone: Tone];
}

/**
 * Bound by position, so both sides must change together when a colour is added.
 */
const [pale, red, rosy, green, blue] = ['#ffc46b', '#f2603a', '#ff9fb4', '#a8d65a', '#8fc4f0'];

/** Written as "#01#" in chat. Messages store these numbers, so add new ones at the end. */
export const faces: readonly Face[] = [
  { look: ['open', 'smile'] },
  { look: ['smile', 'grin'] },
  { look: ['wink', 'smile'] },
  { look: ['open', 'round'] },
  { look: ['flat', 'flat'] },
  { look: ['open', 'sad'], color: pale, weeps: true },
  { look: ['angry', 'sad'], color: red },
  { look: ['smile', 'round'], color: rosy },
  { look: ['heart', 'grin'] },
  { look: ['wink', 'tongue'] },
  { look: ['closed', 'smile'] },
  { look: ['cross', 'wave'], color: pale },
  { look: ['closed', 'round'], color: blue },
  { look: ['open', 'wave'], color: green },
  { look: ['angry', 'grin'] },
  { look: ['smile', 'tongue'], color: rosy },
  { look: ['flat', 'sad'] },
  { look: ['cross', 'grin'] },
  { look: ['angry', 'flat'], color: red },
  { look: ['heart', 'smile'], color: rosy },
];

/** Written as "[VIP表情01]" in chat. */
export const largeFaces: readonly LargeFace[] = [
  { look: ['smile', 'grin'], sign: ['thumb-up', 'gold'] },
  { look: ['heart', 'smile'], color: rosy, sign: ['rose', 'red'] },
  { look: ['smile', 'grin'], sign: ['party-popper', 'pink'] },
  { look: ['wink', 'tongue'], sign: ['beer-stein', 'bronze'] },
  { look: ['angry', 'flat'], color: red, sign: ['fist', 'orange'] },
  { look: ['open', 'sad'], color: pale, weeps: true, sign: ['broken-heart', 'red'] },
  { look: ['closed', 'round'], color: blue, sign: ['night-sleep', 'blue'] },
  { look: ['open', 'smile'], sign: ['crown', 'gold'] },
];
