/*
 * Draws sixteen mostly white shapes as SVG strings while the module loads and lays them out on one
 * sheet of 512 by 512 pixels. The key order of `shapes` decides the cell of each shape:
 * `lightSheet` places the strings by it and `partOf` turns the same index into UV numbers, so
 * after a reordering the picture has to be drawn again. All shapes end up in one SVG document, so
 * their gradient ids must differ. The bolt and the crack draw from one shared random generator, so
 * swapping them changes how both look.
 */
import type { Drawing } from '#content/art/Canvas';
import { chance } from '../kit/chance';

/** An atlas of white shapes that effects tint. */
const CELL = 128;
const COLUMNS = 4;

const middle = CELL / 2;
/**
 * The angles start at 0 and stop one step short of a full turn, so the first and the last piece
 * don't coincide. With a count of 36 they are 10 degrees apart.
 */
const around = (count: number, make: (angle: number, index: number) => string): string =>
  Array.from({ length: count }, (_, index) => make((index / count) * Math.PI * 2, index)).join('');
/**
 * Polar coordinates around the cell's middle. SVG's y axis points down, so growing angles run
 * clockwise. Angle 0 with radius 6 gives `70.0 64.0`.
 */
const at = (angle: number, radius: number): string =>
  `${(middle + Math.cos(angle) * radius).toFixed(1)} ${(middle + Math.sin(angle) * radius).toFixed(1)}`;

const glow = (id: string, stops: readonly (readonly [offset: number, opacity: number])[]): string =>
  `<defs><radialGradient id="${id}">${stops.map(([offset, opacity]) => `<stop offset="${offset}" stop-color="#fff" stop-opacity="${opacity}"/>`).join('')}</radialGradient></defs><circle cx="${middle}" cy="${middle}" r="62" fill="url(#${id})"/>`;

const random = chance(9);
const crack = (): string =>
  around(9, (angle) => {
    let [path, turn] = [`M${at(angle, 6)}`, angle];
    for (let radius = 18; radius < 60; radius += 10) {
      // The turns add up along an arm, by at most a quarter radian per step, so the arm wanders
      // off instead of jittering around a straight line.
      turn += (random() - 0.5) * 0.5;
      path += `L${at(turn, radius)}`;
    }
    return `<path d="${path}" fill="none" stroke="#fff" stroke-width="${2 + random() * 3}"/>`;
  });

const bolt = (): string => {
  let x = middle;
  let path = `M${x} 2`;
  for (let y = 16; y < 128; y += 14) {
    x = middle + (random() - 0.5) * 44;
    path += `L${x.toFixed(1)} ${y}`;
  }
  // One path gets three strokes. The wide, faint ones come first and form a halo beneath the thin,
  // opaque core.
  return [12, 6, 2.5]
    .map(
      (width, index) =>
        `<path d="${path}" fill="none" stroke="#fff" stroke-width="${width}" stroke-linejoin="round" opacity="${[0.16, 0.4, 1][index]}"/>`,
    )
    .join('');
};

/**
 * Some numbers in these strings depend on each other. In `dial`, a dash and its gap add up to
 * 92.7, a quarter of the circumference at radius 59 (370.7), which gives four even arcs.
 */
const shapes = {
  dot: glow('dot', [
    [0, 1],
    [0.18, 0.86],
    [0.45, 0.3],
    [1, 0],
  ]),
  ring: glow('ring', [
    [0.6, 0],
    [0.8, 0.35],
    [0.88, 1],
    [0.93, 0.5],
    [1, 0],
  ]),
  star: `${glow('star', [
    [0, 0.8],
    [0.4, 0.12],
    [1, 0],
  ])}<path d="M64 4Q67 61 124 64Q67 67 64 124Q61 67 4 64Q61 61 64 4z" fill="#fff"/>`,
  smoke: [
    [64, 64, 46],
    [46, 52, 30],
    [82, 52, 32],
    [50, 80, 30],
    [80, 80, 28],
  ]
    .map(
      ([x, y, r], index) =>
        `<defs><radialGradient id="s${index}"><stop offset="0.1" stop-color="#fff" stop-opacity="0.5"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient></defs><circle cx="${x}" cy="${y}" r="${r}" fill="url(#s${index})"/>`,
    )
    .join(''),
  slash: `<defs><linearGradient id="sl"><stop offset="0" stop-color="#fff" stop-opacity="0"/><stop offset="0.75" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0.7"/></linearGradient></defs><path d="M4 92Q44 14 124 40Q62 34 4 92z" fill="url(#sl)"/><path d="M18 90Q60 36 122 44Q70 50 18 90z" fill="#fff" opacity="0.35"/>`,
  ray: `<defs><linearGradient id="ry" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff" stop-opacity="0"/><stop offset="0.5" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient></defs><path d="M64 0Q74 64 64 128Q54 64 64 0z" fill="url(#ry)"/>`,
  flame: `<defs><radialGradient id="fl" cx="0.5" cy="0.7" r="0.6"><stop offset="0" stop-color="#fff"/><stop offset="0.6" stop-color="#fff" stop-opacity="0.6"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient></defs><path d="M64 6Q98 50 96 84Q92 120 64 122Q36 120 32 84Q32 58 48 40Q50 58 58 62Q56 30 64 6z" fill="url(#fl)"/>`,
  cross: `${glow('cr', [
    [0, 0.5],
    [0.6, 0.1],
    [1, 0],
  ])}<path d="M50 22h28v28h28v28H78v28H50V78H22V50h28z" fill="#fff"/>`,
  shard: '<path d="M64 8L92 60L70 120L44 74z" fill="#fff"/><path d="M64 8L70 120L44 74z" fill="#9ab" opacity="0.6"/>',
  leaf: '<path d="M64 6Q112 50 68 122Q14 66 64 6z" fill="#fff"/><path d="M64 16Q70 60 67 112" stroke="#889" stroke-width="4" fill="none"/>',
  bolt: bolt(),
  dial: `<g fill="none" stroke="#fff"><circle cx="64" cy="64" r="59" stroke-width="3" stroke-dasharray="70.7 22"/><circle cx="64" cy="64" r="48" stroke-width="1" opacity="0.6"/>${around(36, (angle, index) => `<path d="M${at(angle, index % 3 ? 52 : 48)}L${at(angle, 55)}" stroke-width="1.5"/>`)}</g>`,
  foot:
    '<path d="M64 60Q88 62 84 92Q80 118 64 118Q48 118 44 92Q40 62 64 60z" fill="#fff"/>' +
    [
      [36, 50, 9],
      [54, 34, 10],
      [76, 34, 10],
      [94, 50, 9],
    ]
      .map(([x, y, r]) => `<ellipse cx="${x}" cy="${y}" rx="${r}" ry="${r! * 1.3}" fill="#fff"/>`)
      .join(''),
  chevrons: '<path d="M64 8L116 50V76L64 34L12 76V50z M64 54L116 96V122L64 80L12 122V96z" fill="#fff"/>',
  crack: crack(),
  plain: `<rect width="${CELL}" height="${CELL}" fill="#fff"/>`,
} as const;

export type Light = keyof typeof shapes;

export const lightsPath = 'd3Res/d3Textures/lights.png';

/** Returns the UV scale and offset of a shape, slightly inset in its cell. */
export function partOf(light: Light): readonly [number, number, number, number] {
  const index = Object.keys(shapes).indexOf(light);
  const rows = Math.ceil(Object.keys(shapes).length / COLUMNS);
  const [x, y] = [index % COLUMNS, Math.floor(index / COLUMNS)];
  const margin = 1 / CELL;
  // V runs from the bottom while rows count from the top, hence the `1 -`. For `ring`, index 1 of
  // 16, the scale is 0.2461 both ways and the offsets are 0.2520 and 0.7520, one pixel inside the
  // cell.
  return [(1 - margin * 2) / COLUMNS, (1 - margin * 2) / rows, (x + margin) / COLUMNS, 1 - (y + 1 - margin) / rows];
}

/**
 * No shape is clipped to its cell here, so each has to stay within 0 to 128 or it would show up in
 * a neighbour's cell.
 */
export function lightSheet(): Drawing {
  const parts = Object.values(shapes).map(
    (shape, index) =>
      `<g transform="translate(${(index % COLUMNS) * CELL} ${Math.floor(index / COLUMNS) * CELL})">${shape}</g>`,
  );
  return { width: CELL * COLUMNS, height: CELL * Math.ceil(parts.length / COLUMNS), svg: parts.join('') };
}
