/*
 * Draws the backgrounds of the ranking and the versus screen, and collects them with tier medals,
 * badges and icons under their picture names. Row and side backgrounds take their shades from a
 * tone, so one routine serves several variants. All of it is drawn when the module loads.
 */
import { tierBadges } from '../arenaTiers';
import { badge } from '../badges';
import { Canvas, cut, type Drawing } from '../Canvas';
import { gleam, ink } from '../colors';
import { icon, outline, type Tone, tones } from '../icons';
import { lettering } from '../lettering';
import { medal } from '../medal';

/**
 * The order is the ranking: index 0 is first place, and index + 1 goes into the picture names and
 * onto the medal.
 */
const podium: readonly Tone[] = ['gold', 'silver', 'bronze'];

/** Background of a podium row. The middle stretches. */
function ground(tone: Tone): Drawing {
  const [width, height] = [200, 96];
  const canvas = new Canvas(width, height);
  const [light, bright, color, deep] = tones[tone];
  // Nested outlines for the row. The cuts keep their size at any inset, long at the upper left and
  // lower right, short at the other two corners.
  const shape = (inset: number) =>
    cut(2 + inset, 2 + inset, width - 4 - 2 * inset, height - 4 - 2 * inset, 14, 5, 14, 5);
  canvas.path(shape(0), { fill: ink });
  canvas.path(shape(1.5), { fill: canvas.linear([light, color, deep]) });
  canvas.path(shape(3.5), { fill: '#131c27' });
  // Translucent, so it needs the opaque layer before it; otherwise the bright border colours would
  // show through the whole row.
  canvas.path(shape(3.5), { fill: canvas.linear([`${color}66`, `${deep}55`]) });
  canvas.rect(12, 5, width - 24, 1.5, { fill: bright, opacity: 0.5 });
  return canvas.drawing;
}

/** Silhouette of an opponent who has not been found yet. */
function shadow(): Drawing {
  const [width, height] = [370, 430];
  const canvas = new Canvas(width, height);
  const scale = 380 / 512;
  // Scales 512 units to 380, which is 10 more than the canvas is wide. The shift of -5 splits that
  // evenly between both sides.
  const transform = `translate(-5 54) scale(${scale})`;
  const path = outline('character');
  // The transform scales the blur as well, so dividing by `scale` gives a deviation of 14 on the
  // canvas.
  canvas.path(path, { fill: '#9fe4ff', opacity: 0.35, filter: canvas.blur(14 / scale), transform });
  canvas.path(path, { fill: canvas.linear(['#2c4057', '#121b27']), stroke: '#6fb6e0', strokeWidth: 4, transform });
  return canvas.drawing;
}

/** The player's own row. */
function ownRow(): Drawing {
  const canvas = new Canvas(80, 60);
  canvas.path(cut(2, 2, 76, 56, 8), {
    fill: canvas.linear([`${gleam}55`, `${gleam}22`]),
    stroke: gleam,
    strokeWidth: 2.5,
  });
  return canvas.drawing;
}

/** Background of one side on the versus screen. */
function backdrop(tone: Tone): Drawing {
  const [width, height] = [94, 410];
  const canvas = new Canvas(width, height);
  const [, bright, color, deep] = tones[tone];
  canvas.rect(0, 0, width, height, { fill: ink });
  canvas.rect(0, 0, width, height, { fill: canvas.linear([`${deep}`, [0.5, `${color}cc`], `${deep}`]), opacity: 0.75 });
  // A stripe's left end is 60 lower than its right end, so the first starts at -80, with its left
  // end at -20. Starting at 0 would leave the upper left corner bare.
  for (let y = -80; y < height; y += 26) {
    canvas.path(`M0 ${y + 60}L${width} ${y}V${y + 5}L0 ${y + 65}Z`, { fill: bright, opacity: 0.08 });
  }
  return canvas.drawing;
}

/** The large "VS". */
function versus(): Drawing {
  const [width, height] = [260, 190];
  const canvas = new Canvas(width, height);
  const { letters } = lettering('VS', 190, 18, 160);
  // Three passes over both letters: ink, gold edge, face. If each letter were finished in turn,
  // the wide outline of the second could cover the face of the first.
  for (const { path, transform } of letters) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 120, transform });
  for (const { path, transform } of letters)
    canvas.path(path, { fill: '#fff6cf', stroke: '#ffb943', strokeWidth: 46, transform });
  // These coordinates are in the letters' own units, before their transform, so the colours change
  // at the same height in both letters.
  const face = canvas.between([0, -800], [0, 40], ['#ffe9a8', '#ff9d2e', '#c8321a']);
  for (const { path, transform } of letters) canvas.path(path, { fill: face, transform });
  return canvas.drawing;
}

export default {
  img_vs: versus(),
  vs_own: backdrop('blue'),
  vs_rival: backdrop('red'),
  img_unknown: icon('uncertainty', 'cyan', 104),
  btn_chat: badge('conversation', 'blue', 84),
  icon_arena_01: icon('rank-3', 'gold', 64),
  ...tierBadges,
  ...Object.fromEntries(
    podium.flatMap((tone, index) => [
      [`lab_ranking_0${index + 1}`, ground(tone)],
      [`lab_ranking_no${index + 1}`, ground(tone)],
      [`lab_ranking_no${index + 1}_badge`, medal(index + 1, tone)],
    ]),
  ),
  lab_charts_04: ownRow(),
  img_arena_outline: shadow(),
  icon_search: icon('magnifying-glass', 'gold', 120),
  icon_complete: icon('expand', 'cyan', 48),
  icon_easy: icon('contract', 'cyan', 48),
  icon_weapon_01: icon('delivery-drone', 'cyan', 48),
  icon_weapon_02: icon('delivery-drone', 'dark', 48),
};
