/*
 * Draws the result banners of a fight and the boss warning as sets of frames. A look bundles
 * words, colours and glow, and one strike function turns it into a picture for any moment from 0
 * to 1. The win banner adds a second run of frames that redraws the finished strike and moves a
 * highlight over it. The still pictures are the same strike at 1, so they match the end of the
 * animation, and they are drawn as soon as the module loads.
 */
import { Canvas, type Drawing, polygon, type Stop } from '../Canvas';
import { gleam, ink } from '../colors';
import { lettering } from '../lettering';
import { type Frames, fastFirst, type Glow, glows, hill, once, rays, sparks } from './light';

const width = 600;
const height = 300;
const [middle, line] = [width / 2, 150];
const size = 150;
const spacing = 14;

interface Look {
  words: string;
  face: readonly Stop[];
  edge: string;
  metal: readonly Stop[];
  glow: Glow;
}

/**
 * The two close stops at 0.45 and 0.55 make a sharp change of tone across the letters, like a
 * reflection on metal.
 */
const victory: Look = {
  words: '胜利',
  face: ['#fffdf0', [0.45, '#ffe27a'], [0.55, '#ffb52e'], '#e07a0c'],
  edge: '#4a1d04',
  metal: ['#ffe9a8', '#f0a02a', '#8a4a08'],
  glow: glows.gold,
};
const defeat: Look = {
  words: '失败',
  face: ['#f2f7fc', [0.45, '#b4c6d8'], [0.55, '#8297ad'], '#4b5f76'],
  edge: '#0c1420',
  metal: ['#9db4ca', '#56708a', '#26364a'],
  glow: glows.blue,
};

/**
 * Takes the face and edge of the defeat look, so a change there shows here as well.
 */
const draw: Look = { ...defeat, words: '平局', metal: ['#eaf2fa', '#8fa6bd', '#3b4e63'], glow: glows.white };
/** For a fight that is over without the player having won or lost. */
const done: Look = { ...draw, words: '完成' };

/** Metal wings on both sides of the text. `open` runs from 0 to 1. */
function wings(canvas: Canvas, metal: readonly Stop[], open: number): void {
  for (const side of [-1, 1]) {
    for (const [i, length] of [250, 214, 176, 136].entries()) {
      // The feather tips slide outwards from 70 to their full length: at half open the longest
      // reaches 70 + 180 * 0.5 = 160.
      const reach = 70 + (length - 70) * open;
      const y = line - 38 + i * 24;
      const feather = polygon([
        [middle + side * 60, y - 6],
        [middle + side * reach, y - 26 + i * 9],
        [middle + side * (reach - 30), y + 4 + i * 3],
        [middle + side * 60, y + 18],
      ]);
      canvas.path(feather, {
        fill: canvas.linear(metal),
        stroke: ink,
        strokeWidth: 2.5,
        opacity: Math.min(1, open * 2),
      });
    }
  }
}

/** Centres the text in the banner. */
function place(words: string): ReturnType<typeof lettering> {
  // The first layout only measures the text; its width then gives the start x for the second one.
  const { width: long } = lettering(words, size, 0, 0, spacing);
  return lettering(words, size, middle - long / 2 - 6, line + size * 0.37, spacing);
}

function write(canvas: Canvas, { words, face, edge }: Look, zoom: number, opacity: number): void {
  const { letters } = place(words);
  // In font units, as the fill is applied inside the transform of each letter. It spans the height
  // of the glyphs, so each letter shows the whole gradient.
  const fill = canvas.between([0, -840], [0, 120], face);
  // The shift keeps the centre of the banner fixed while scaling: at zoom 2 the middle goes to 300
  // * -1 + 300 * 2 = 300.
  canvas.group({ opacity, transform: `translate(${middle * (1 - zoom)} ${line * (1 - zoom)}) scale(${zoom})` }, () => {
    // Three separate passes over all letters. In a single pass the thick outline of a letter would
    // cover the face of the one before it.
    for (const { path, transform } of letters) {
      canvas.path(path, { fill: edge, stroke: edge, strokeWidth: 130, transform: `translate(0 5) ${transform}` });
    }
    for (const { path, transform } of letters)
      canvas.path(path, { fill: edge, stroke: edge, strokeWidth: 110, transform });
    for (const { path, transform } of letters) canvas.path(path, { fill, transform });
  });
}

/** The words fly in, and light bursts out from behind them. */
function strike(canvas: Canvas, look: Look, at: number): void {
  // Stays 0 while the words fly in and runs from 0 to 1 once they have arrived at 0.4. Light,
  // sparks and wings all follow this second clock.
  const landed = Math.max(0, (at - 0.4) / 0.6);
  const come = Math.min(1, at / 0.4);
  const shine = 0.45 * Math.min(1, at * 3) + 0.4 * hill(landed);
  const { light, color } = look.glow;
  canvas.ellipse(middle, line, 120 + 178 * fastFirst(landed), 80 + 68 * fastFirst(landed), {
    fill: canvas.radial([light, [0.3, `${color}cc`], `${color}00`]),
    opacity: shine,
  });
  if (landed > 0) {
    // Falls to 0 at the end, and the sparks have burnt out by then too, so the last frame shows
    // just words, wings and a calm glow.
    const glow = 1 - landed;
    rays(
      canvas,
      [middle, line],
      { count: 18, from: 40, to: 90 + 58 * fastFirst(landed), turn: landed * 0.2, width: 0.06 },
      look.glow,
      glow,
    );
    sparks(canvas, middle, line, 142, landed, look.glow, 22);
  }
  wings(canvas, look.metal, fastFirst(Math.min(1, landed * 1.6)));
  // The words start at 2.1 times their size and transparent, and slow down as they reach normal
  // size.
  write(canvas, look, 1 + 1.1 * (1 - come) ** 2, come);
}

/** A highlight sweeps across the text. */
function shine(canvas: Canvas, look: Look, at: number): void {
  // Draws the finished banner under the highlight. The highlight has no opacity at 0 and at 1, so
  // it joins the previous frame without a jump.
  strike(canvas, look, 1);
  const { letters } = place(look.words);
  const from = -120 + (width + 240) * at;
  for (const { path, transform } of letters) {
    // Reads the x of the letter back from its transform, because the gradient is placed relative
    // to the letter and the highlight has to cross the banner as one band.
    const [, x = '0'] = /translate\(([-\d.]+)/.exec(transform) ?? [];
    // Converts to font units, in which the letters are drawn.
    const start = ((from - Number(x)) / size) * 1000;
    // The band is 800 font units wide, which is 120 at this size. It therefore starts just left of
    // the banner and ends beyond its right side.
    const light = canvas.between([start, 0], [start + 800, 300], ['#ffffff00', [0.5, '#ffffff'], '#ffffff00']);
    canvas.path(path, { fill: light, opacity: hill(at), transform });
  }
}

const strikes = (look: Look): Frames => once(14, width, height, (canvas, at) => strike(canvas, look, at));

/** The text flies in during frames 0 to 13 and shines during frames 14 to 23. */
export const victoryBanner = (): Frames => ({
  ...strikes(victory),
  ...Object.fromEntries(
    Object.values(once(10, width, height, (canvas, at) => shine(canvas, victory, at))).map((frame, i) => [
      String(14 + i),
      frame,
    ]),
  ),
});
export const defeatBanner = (): Frames => strikes(defeat);

function still(look: Look): Drawing {
  const canvas = new Canvas(width, height);
  strike(canvas, look, 1);
  return canvas.drawing;
}

/** The final frame of each banner. */
export const stillBanners = { win: still(victory), lose: still(defeat), draw: still(draw), done: still(done) };

/** "首领来袭" on a strip of warning stripes. */
export const warning = (): Frames =>
  once(20, width, 180, (canvas, at) => {
    // Fades in during the first fifth and out during the last; the smallest of the three values
    // wins.
    const strength = Math.min(1, at * 5, (1 - at) * 5);
    const beat = 0.65 + 0.35 * Math.sin(at * Math.PI * 8);
    canvas.rect(0, 30, width, 120, { fill: canvas.fading('#c4121a', 0.25, 'bb'), opacity: strength });
    const shift = at * 160;
    canvas.group({ opacity: strength * beat, clip: canvas.clip(`M0 30H${width}V46H0ZM0 134H${width}V150H0Z`) }, () => {
      // Starts 200 to the left because the stripes move right by up to 160, which would otherwise
      // bare the left end.
      for (let x = -200; x < width + 200; x += 40) {
        canvas.path(`M${x + shift} 150l60 -120h20l-60 120Z`, { fill: gleam });
      }
    });
    const text = '首领来袭';
    const { width: long } = lettering(text, 78, 0, 0, 16);
    const { letters } = lettering(text, 78, middle - long / 2, 118, 16);
    const face = canvas.between([0, -840], [0, 120], ['#fff6e8', '#ffc27a', '#ff5a30']);
    canvas.group({ opacity: strength }, () => {
      for (const { path, transform } of letters)
        canvas.path(path, { fill: '#2c0606', stroke: '#2c0606', strokeWidth: 110, transform });
      for (const { path, transform } of letters) canvas.path(path, { fill: face, transform });
    });
  });
