/*
 * Builds the drawings for the main line's map backgrounds and hands them out as functions by path,
 * so a picture is only drawn when its function is called. Chapter pictures and previews use one
 * region throughout, while the world map picks a region for each point. Each of these goes to
 * `landscape`, and the full maps also pass through `framed` for light and darkened edges. Fog and
 * clouds are painted separately from soft puffs.
 */
import { chapterSize, chapters, stagePlaces, worldSize } from '#content/maps/mainLine';
import { Canvas, type Drawing, type Point } from '../Canvas';
import { randomOf } from '../random';
import { type Landscape, landscape } from './landscape';
import { hills } from './noise';
import { regions } from './regions';

/**
 * The same size as the plate drawn by `chapterPlate` in signs.ts. The world map uses it to centre
 * regions and keep objects away from names, so the two must change together.
 */
const plate = { width: 245, height: 47 };

/** Adds a vignette, so that text near the edges stays readable. */
function framed(land: Landscape): Drawing {
  const { width, height } = land;
  const canvas = new Canvas(width, height);
  canvas.place(landscape(land), 0, 0);
  const warm = canvas.between([0, 0], [width * 0.7, height], ['#ffd89a44', '#ffd89a00', '#10204a44']);
  canvas.rect(0, 0, width, height, { fill: warm });
  const dark = canvas.linear([
    '#070d1cdd',
    [0.16, '#070d1c77'],
    [0.3, '#070d1c00'],
    [0.74, '#070d1c00'],
    [0.88, '#070d1c88'],
    '#070d1cee',
  ]);
  return canvas.rect(0, 0, width, height, { fill: dark }).drawing;
}

const chapterPicture = (chapter: number) => (): Drawing => {
  const region = regions[chapters[chapter]!.land];
  return framed({ ...chapterSize, seed: 7 + chapter, regionAt: () => region, route: stagePlaces(chapter) });
};

/** The preview in a chapter's window: its landscape without the stage route. */
const chapterView = (chapter: number) => (): Drawing => {
  const region = regions[chapters[chapter]!.land];
  // Starts and ends beyond the 560 wide picture, so the road runs off both sides.
  const route: Point[] = [
    [-40, 250],
    [190, 205],
    [360, 230],
    [620, 150],
  ];
  return landscape({
    width: 560,
    height: 300,
    seed: 31 + chapter,
    regionAt: () => region,
    route,
    grain: 20,
    spacing: 50,
  });
};

/** Returns a smooth curve through the points. */
export function winding(points: readonly Point[]): Point[] {
  return points.flatMap((from, i): Point[] => {
    const to = points[i + 1];
    if (!to) return [from];
    // The first and last points stand in for their missing neighbours, so the curve needs no extra
    // points at its ends.
    const [before, after] = [points[i - 1] ?? from, points[i + 2] ?? to];
    // Stops short of `to`, which the next stretch adds as its own start, so no point appears
    // twice. Three points give 16 + 16 + 1 = 33.
    return Array.from({ length: 16 }, (_, step) => {
      const at = step / 16;
      const along = (axis: 0 | 1): number => {
        const [p, q, r, s] = [before[axis], from[axis], to[axis], after[axis]];
        // A Catmull-Rom spline, which passes through each given point. With only two points, at 0
        // and 100, the values at a quarter and at half are 20 and 50.
        const bend = 2 * p - 5 * q + 4 * r - s + (3 * (q - r) + s - p) * at;
        return Math.round(q + 0.5 * at * (r - p + at * bend));
      };
      return [along(0), along(1)];
    });
  });
}

/** The world map. Each point belongs to the chapter whose centre is nearest. */
function worldPicture(): Drawing {
  const centres = chapters.map(({ pos: [x, y] }): Point => [x + plate.width / 2, y - 40]);
  const regionAt = (x: number, y: number) => {
    // Shifts the point by up to 130 each way before the nearest centre is sought, which makes
    // borders wind instead of running straight.
    const wander = (seed: number) => (hills(x, y, 150, seed) - 0.5) * 260;
    const [px, py] = [x + wander(3), y + wander(4)];
    // Vertical distance counts for less, so 100 down weighs as much as 80 across. On a tie the
    // earlier chapter wins.
    const away = centres.map(([cx, cy]) => Math.hypot(px - cx, (py - cy) * 0.8));
    // Low hills avoid cliffs where two regions meet.
    return { ...regions[chapters[away.indexOf(Math.min(...away))]!.land], relief: 22 };
  };
  // The box reaches well below the plate, because objects standing there would rise over the name.
  const isTaken = (x: number, y: number) =>
    chapters.some(
      ({ pos: [left, top] }) => x > left - 24 && x < left + plate.width + 24 && y > top - 8 && y < top + 120,
    );
  return framed({ ...worldSize, seed: 8, regionAt, isTaken, route: winding(centres), roadWidth: 13, grain: 34 });
}

/** A cloud that covers unexplored regions. */
function cloud(width: number, height: number, seed: number): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(seed);
  const puffs = Array.from({ length: 46 }, () => {
    // The square root spreads puffs evenly over the disc; without it they would crowd at the
    // centre.
    const [angle, away] = [random(0, 2 * Math.PI), Math.sqrt(random(0, 1)) * 0.34];
    const size = random(0.1, 0.2) * Math.min(width, height);
    return { x: (0.5 + Math.cos(angle) * away) * width, y: (0.5 + Math.sin(angle) * away) * height, size };
  }).sort((a, b) => a.y - b.y);
  for (const { x, y, size } of puffs) {
    const fill = canvas.radial(
      ['#eef5ffee', [0.45, '#c3d2e8bb'], [0.75, '#8fa4c455'], '#8fa4c400'],
      [0.42, 0.34],
      0.62,
    );
    canvas.ellipse(x, y, size * 1.5, size, { fill });
  }
  return canvas.drawing;
}

/**
 * Names count chapters from 1 but `draw` gets the index from 0, so the first path belongs to
 * `chapters[0]`.
 */
const each = (name: (chapter: number) => string, draw: (chapter: number) => () => Drawing) =>
  Object.fromEntries(chapters.map((_, i) => [name(i + 1), draw(i)]));

/** Pictures of the main line's maps, by path. */
export const mapPictures: Record<string, () => Drawing> = {
  ...each((id) => `uiRes/imgs/map/chapter_${id}.jpg`, chapterPicture),
  ...each((id) => `uiRes/battle/img_chapter_${id}.jpg`, chapterView),
  'uiRes/imgs/map/world.jpg': worldPicture,
  'uiRes/imgs/map/fog.png': () => cloud(400, 300, 2),
  'uiRes/imgs/map/cloud.png': () => cloud(400, 700, 5),
};
