/*
 * Paints walls, windows, signs and ground as SVG into a grid of cells and tells where each module
 * lies in UV space. The `modules` table feeds both sides: `trimSheet` runs each entry's draw
 * function in a clipped group with its own random generator, and `placeOf` turns the same cell
 * numbers into bounds. Many draw functions come from factories that take colours and counts and
 * return the function that paints. The inset that `placeOf` cuts off ground modules has to match
 * the distance at which `wrapped` repeats shapes, or the ground shows seams.
 */
import type { Drawing } from '#content/art/Canvas';
import { lettering } from '#content/art/lettering';
import { chance } from '../kit/chance';

/** The trim sheet: one texture with all scenery surfaces, so that a whole street is a single draw call. */
const CELL = 128;
/**
 * With `ROWS` this makes a sheet of 1024 by 1536 pixels. A module's column plus its width in cells
 * may not exceed 8, and its row plus its height not 12.
 */
const COLUMNS = 8;
const ROWS = 12;
/** Pixels along a module's edges that no surface shows, so that its neighbours don't bleed in. */
const INSET = 1.5;
/** The same for ground that tiles without joints. From afar even a faint line would show there. */
const GROUND_INSET = 5;

/**
 * Receives the module's size in pixels and returns SVG whose origin is the module's upper left
 * corner. The content may reach beyond that size, since `trimSheet` clips it.
 */
type Draw = (random: () => number, width: number, height: number) => string;

/**
 * `more` is pasted in as raw attributes. It must not repeat one that is already written, as a
 * doubled attribute makes the SVG invalid.
 */
const rect = (x: number, y: number, width: number, height: number, fill: string, more = ''): string =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" ${more}/>`;

/**
 * `blue` shifts the tone between warm and cold by moving red and blue in opposite directions.
 * `grey(196, -7)` gives `rgb(203,196,189)`, a warm stone. Channels that leave 0 to 255 are
 * clamped.
 */
const grey = (value: number, blue = 0): string => {
  const part = (add: number): number => Math.round(Math.min(255, Math.max(0, value + add)));
  return `rgb(${part(-blue)},${part(0)},${part(blue)})`;
};

const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** Repeats each shape beyond the opposite edges, so that the shown part of a module tiles without a seam. */
const wrapped = (shapes: readonly string[], width: number, height: number): string =>
  shapes
    .flatMap((shape) =>
      times(9, (copy) => {
        // The distance is the shown width, not the full one: a module of 256 pixels shows 246, so
        // its copies lie at -246, 0 and 246. Copy 5, for example, moves one step right and none
        // down.
        const across = ((copy % 3) - 1) * (width - 2 * GROUND_INSET);
        const down = (Math.floor(copy / 3) - 1) * (height - 2 * GROUND_INSET);
        // The shape is a finished string, so its nine copies are identical, which drawing it anew
        // would not give. All copies of one shape come before the next shape, so overlaps stack
        // the same way at opposite edges.
        return `<g transform="translate(${across} ${down})">${shape}</g>`;
      }),
    )
    .join('');

/** Stones in rows, each a little different, with lit upper edges. */
const slabs =
  (columns: number, rows: number, tone: number, blue: number, joint: string, shift = 0): Draw =>
  (random, width, height) => {
    const [wide, high] = [width / columns, height / rows];
    const stones = times(columns * rows, (index) => {
      const [column, row] = [index % columns, Math.floor(index / columns)];
      // Drawn once per stone and outside `one`, so that both parts of a stone cut by the edge have
      // the same shade.
      const shade = tone + (random() - 0.5) * 22;
      const x = column * wide + (row % 2) * shift * wide;
      const one = (left: number): string =>
        rect(left + 1, row * high + 1, wide - 2, high - 2, grey(shade, blue), 'rx="1.5"') +
        rect(left + 2, row * high + 1.6, wide - 4, 1.8, '#ffffff', 'opacity="0.28"') +
        rect(left + 2, row * high + high - 3.4, wide - 4, 1.8, '#000000', 'opacity="0.16"');
      // A shifted row pushes its last stone over the right edge, and the second copy fills the gap
      // on the left. In `street` a stone is 128 wide and odd rows shift by 64: the second stone
      // starts at 192, ends at 320 and is drawn again at -64.
      return one(x) + (x + wide > width ? one(x - width) : '');
    });
    const chips = times(
      26,
      () =>
        `<circle cx="${random() * width}" cy="${random() * height}" r="${0.6 + random() * 1.6}" fill="#2a2f3a" opacity="${0.1 + random() * 0.18}"/>`,
    );
    // The joint colour is the background. Stones keep one pixel free on each side, so two pixels
    // of it show between neighbours.
    return rect(0, 0, width, height, joint) + stones.join('') + chips.join('');
  };

/** Steel plates with bolts. */
const plates: Draw = (random, width, height) => {
  const half = width / 2;
  const parts = times(4, (index) => {
    const [x, y] = [(index % 2) * half, Math.floor(index / 2) * half];
    const tone = 128 + (random() - 0.5) * 16;
    const bolts = times(4, (bolt) => {
      // Each plate has a bolt 9 pixels in from each of its corners. For a plate of 128 pixels that
      // is 9 or 119 along both axes.
      const [bx, by] = [x + (bolt % 2 ? half - 9 : 9), y + (bolt > 1 ? half - 9 : 9)];
      return `<circle cx="${bx}" cy="${by + 0.8}" r="2.6" fill="#20262f" opacity="0.6"/><circle cx="${bx}" cy="${by}" r="2.2" fill="${grey(tone + 42, 6)}"/>`;
    });
    // The ribs appear just on plates 0 and 3, where `index % 3` is 0. These two lie on a diagonal,
    // so ribbed and smooth plates alternate.
    const ribs = times(5, (rib) => rect(x + 18, y + 26 + rib * 17, half - 36, 3, '#000000', 'opacity="0.1" rx="1.5"'));
    return (
      rect(x + 1.5, y + 1.5, half - 3, half - 3, grey(tone, 6), 'rx="3"') +
      rect(x + 3, y + 2, half - 6, 2, '#ffffff', 'opacity="0.28"') +
      (index % 3 ? '' : ribs.join('')) +
      bolts.join('')
    );
  });
  return rect(0, 0, width, height, '#3c434e') + parts.join('');
};

/**
 * Scatters thin triangles over a green base. A blade starts at its foot, rises 4 to 13 pixels with
 * a slight lean and comes down again a little to the right. Blades that cross an edge continue on
 * the opposite side through `wrapped`.
 */
const lawn: Draw = (random, width, height) => {
  const blades = times(420, () => {
    const [x, y] = [random() * width, random() * height];
    // The factor 5 has to match the length of the list. A smaller one would leave colours out, a
    // larger one could pick `undefined`.
    const color = ['#88b65c', '#5b8842', '#7fae52', '#4f7a3c', '#9cc468'][Math.floor(random() * 5)];
    return `<path d="M${x} ${y}l${(random() - 0.5) * 7} ${-4 - random() * 9}l3 ${6 + random() * 4}z" fill="${color}" opacity="0.75"/>`;
  });
  return rect(0, 0, width, height, '#6d9a4c') + wrapped(blades, width, height);
};

/** Leaves, twigs and moss on earth. */
const forestFloor =
  (earth: string, colors: readonly string[]): Draw =>
  (random, width, height) => {
    const patches = times(
      70,
      () =>
        `<ellipse cx="${random() * width}" cy="${random() * height}" rx="${8 + random() * 26}" ry="${6 + random() * 16}" fill="${colors[Math.floor(random() * colors.length)]}" opacity="0.22"/>`,
    );
    const litter = times(230, () => {
      // The position is kept because the rotation needs the ellipse's own centre as its pivot.
      // Without it, the leaf would swing around the module's corner.
      const [x, y, turn] = [random() * width, random() * height, random() * 360];
      return `<ellipse cx="${x}" cy="${y}" rx="${2 + random() * 4}" ry="${1 + random() * 1.6}" transform="rotate(${turn} ${x} ${y})" fill="${colors[Math.floor(random() * colors.length)]}" opacity="0.8"/>`;
    });
    // Patches come first, so that the small, nearly opaque litter lies on top of the large, faint
    // stains.
    return rect(0, 0, width, height, earth) + wrapped([...patches, ...litter], width, height);
  };

/** A cracked road with moss in the cracks. */
const brokenRoad: Draw = (random, width, height) => {
  const cracks = times(5, () => {
    let [x, y] = [random() * width, random() * height];
    // The start has to be written down before the steps below move `x` and `y`.
    const start = `M${x} ${y}`;
    const line = times(6, () => {
      x += (random() - 0.5) * 44;
      // A crack runs downwards, up to 204 pixels in six steps, and so may leave the module at the
      // bottom. `wrapped` brings the rest back in at the top.
      y += random() * 34;
      return `L${x} ${y}`;
    });
    // The same path is stroked twice: a wide green line for the moss, then a narrow dark one for
    // the gap in its middle.
    const path = `${start}${line.join('')}`;
    return `<path d="${path}" fill="none" stroke="#6f8a3c" stroke-width="5" opacity="0.5"/><path d="${path}" fill="none" stroke="#2e3230" stroke-width="2.4"/>`;
  });
  const gravel = times(
    160,
    () =>
      `<circle cx="${random() * width}" cy="${random() * height}" r="${0.6 + random() * 1.6}" fill="${random() < 0.5 ? '#8c908c' : '#50544f'}" opacity="0.6"/>`,
  );
  return rect(0, 0, width, height, '#6e726d') + wrapped([...gravel, ...cracks], width, height);
};

/** Clods with dark seams between them. */
const crackedEarth: Draw = (random, width, height) => {
  // A jittered grid of 5 by 5 spreads the clods more evenly than free positions would. Each centre
  // stays within the middle 60 percent of its cell: index 7 is column 2, row 1, so its x lies
  // between 2.2 and 2.8 cells, about 113 to 143 of 256 pixels.
  const points = times(
    25,
    (index) =>
      [
        ((index % 5) + 0.2 + random() * 0.6) * (width / 5),
        (Math.floor(index / 5) + 0.2 + random() * 0.6) * (height / 5),
      ] as const,
  );
  const clods = points.map(([x, y]) => {
    const corners = times(7, (corner) => {
      // Corners are about 0.9 radians apart and shift by less than 0.4, so they keep their order
      // and the outline doesn't cross itself.
      const angle = (corner / 7) * Math.PI * 2 + random() * 0.4;
      const out = 24 + random() * 7;
      return `${(x + Math.cos(angle) * out).toFixed(1)},${(y + Math.sin(angle) * out).toFixed(1)}`;
    });
    const tone = ['#c79664', '#bd8b59', '#d0a06e'][Math.floor(random() * 3)];
    return `<polygon points="${corners.join(' ')}" fill="${tone}" stroke="#8a6240" stroke-width="2.5" stroke-linejoin="round"/>`;
  });
  return rect(0, 0, width, height, '#a87a4e') + wrapped(clods, width, height);
};

/** Ribbed steel, high windows with fire behind them. */
const factoryWall: Draw = (random, width, height) => {
  const panes = times(8, (index) => {
    // These are fixed pixels for a module of 256 by 256. The last pane ends at 18 + 3 * 57 + 48 =
    // 237, and the lower row at 96 + 42 = 138, above the beam at 160.
    const [x, y] = [18 + (index % 4) * 57, 44 + Math.floor(index / 4) * 52];
    const color = ['#ffb45a', '#ff9440', '#4a5560', '#ffc878'][Math.floor(random() * 4)]!;
    return (
      rect(x - 3, y - 3, 54, 48, '#2b323b') +
      rect(x, y, 48, 42, color) +
      rect(x + 22, y, 4, 42, '#2b323b') +
      rect(x, y + 19, 48, 4, '#2b323b')
    );
  });
  const seams = times(17, (index) =>
    rect(index * 16, 0, 3, height, index % 2 ? '#000000' : '#ffffff', 'opacity="0.1"'),
  );
  const stains = times(7, () =>
    rect(random() * width, 150 + random() * 20, 8 + random() * 14, 40 + random() * 60, '#6a4430', 'opacity="0.22"'),
  );
  // The order is back to front: seams and stains lie on the sheet metal, the two beams cross over
  // them, and the windows come last.
  return (
    rect(0, 0, width, height, '#76828e') +
    seams.join('') +
    stains.join('') +
    rect(0, 0, width, 14, '#59636e') +
    rect(0, 160, width, 8, '#59636e') +
    panes.join('')
  );
};

/**
 * The two optional colours select the variant: `lit` decides what is seen behind the glass, and
 * `wall` whether the window sits in masonry or fills the whole bay.
 */
interface Pane {
  readonly frame: string;
  /**
   * Upper and lower colour of the gradient on the glass.
   */
  readonly glass: readonly [string, string];
  /**
   * When set, each column gets lamp light, a blind and a dark shape at the bottom. Otherwise the
   * glass shows slanted reflections.
   */
  readonly lit?: string;
  readonly columns?: number;
  readonly wall?: string;
}

/** A bay of an outer wall with its window. */
const pane =
  ({ frame, glass, lit, columns = 2, wall }: Pane): Draw =>
  (random, width, height) => {
    // All modules share one SVG document, so two panes with the same gradient id would get the
    // same glass. The letter keeps the id apart from those of adverts and clip paths.
    const id = `g${Math.floor(random() * 1e9)}`;
    // In a bay of 128 pixels, a window in a wall measures 92 by 76 and leaves room for its sill.
    // Without a wall the glass measures 118 by 114, and the frame colour fills the rest.
    const [x, y, w, h] = wall ? [18, 24, width - 36, height - 52] : [5, 5, width - 10, height - 14];
    const each = w / columns;
    const inside = lit
      ? times(columns, (column) => {
          const left = x + column * each;
          // The blind hangs down from the top over at most 55 percent of the glass, a different
          // length in each column.
          const blind = random() * h * 0.55;
          return (
            rect(left, y, each, h, lit, `opacity="${0.75 + random() * 0.25}"`) +
            rect(left, y, each, blind, '#5a3d22', 'opacity="0.28"') +
            rect(left + each * (0.15 + random() * 0.4), y + h * 0.55, each * 0.3, h * 0.45, '#6a4526', 'opacity="0.45"')
          );
        }).join('')
      : times(
          3,
          (streak) =>
            `<path d="M${x + w * (0.1 + streak * 0.3)} ${y + h}L${x + w * (0.35 + streak * 0.3)} ${y}h${6 + random() * 12}L${x + w * (0.1 + streak * 0.3) + 14} ${y + h}z" fill="#ffffff" opacity="${0.06 + random() * 0.1}"/>`,
        ).join('');
    // One bar more than there are columns, so that both outer edges get one too. A crossbar lies
    // at 30 percent of the height.
    const bars =
      times(columns + 1, (column) => rect(x + column * each - 2, y, 4, h, frame)).join('') +
      rect(x, y + h * 0.3, w, 3, frame);
    const body = wall
      ? rect(0, 0, width, height, wall) +
        rect(x - 6, y - 6, w + 12, h + 12, '#000000', 'opacity="0.22"') +
        rect(x - 5, y + h + 3, w + 10, 6, '#ffffff', 'opacity="0.4"') +
        rect(x - 5, y + h + 9, w + 10, 4, '#000000', 'opacity="0.25"')
      : rect(0, 0, width, height, frame);
    // The bars have to follow the light and the blinds, which would otherwise cover them. The dark
    // strip at the top comes last and sets the glass back into its frame.
    return `<defs><linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${glass[0]}"/><stop offset="1" stop-color="${glass[1]}"/></linearGradient></defs>${body}${rect(x, y, w, h, `url(#${id})`)}${inside}${bars}${rect(x, y, w, 5, '#000000', 'opacity="0.3"')}`;
  };

const sky = ['#c4e2f2', '#6796b4'] as const;
const dim = ['#7fa3b8', '#3f5f76'] as const;

/**
 * Gives a flat surface a bevel with a light upper edge and dark lower and right edges. `more` is
 * finished SVG in the module's pixels and lies on top of the bevel.
 */
const panel =
  (tone: string, more: string): Draw =>
  (_random, width, height) =>
    rect(0, 0, width, height, tone) +
    rect(0, 0, width, 3, '#ffffff', 'opacity="0.3"') +
    rect(0, height - 3, width, 3, '#000000', 'opacity="0.25"') +
    rect(width - 2, 0, 2, height, '#000000', 'opacity="0.15"') +
    more;

const shop =
  (wall: string, light: string, goods: readonly string[]): Draw =>
  (random, width, height) => {
    // The numbers fit a module of 128 pixels. The ninth article starts at 12 + 8 * 11.6 = 104.8
    // and is at most 10 wide, so it ends before the post at 117. The lowest board, at 110, lies
    // just above the window's bottom at 114.
    const shelves = times(
      3,
      (row) =>
        times(9, (column) =>
          rect(
            12 + column * 11.6,
            44 + row * 24 + random() * 5,
            7 + random() * 3,
            15 - random() * 5,
            goods[Math.floor(random() * goods.length)]!,
            'rx="1.5"',
          ),
        ).join('') + rect(10, 62 + row * 24, width - 20, 3, '#4a3422'),
    );
    return `${rect(0, 0, width, height, wall)}${rect(7, 20, width - 14, height - 34, light)}${rect(7, 20, width - 14, 22, '#ffffff', 'opacity="0.5"')}${shelves.join('')}${rect(7, 20, 4, height - 34, '#252a33')}${rect(width - 11, 20, 4, height - 34, '#252a33')}${rect(width / 2 - 2, 20, 4, height - 34, '#252a33')}${rect(0, height - 14, width, 14, '#30353f')}`;
  };

const sign =
  (text: string, color: string, back: string, upright = false): Draw =>
  (_random, width, height) => {
    // Spreading splits by code point, so a character made of two UTF-16 units counts as one
    // letter.
    const letters = [...text];
    // The tighter side limits the size. Two letters on a sign of 256 by 128 get min(84.5, 110.1) =
    // 84.5. Three upright letters on 128 by 256 get min(94.7, 71.7) = 71.7.
    const size = upright
      ? Math.min(width * 0.74, (height * 0.84) / letters.length)
      : Math.min(height * 0.66, (width * 0.86) / letters.length);
    // Upright letters are laid out one by one, because each is centred by its own width. Each
    // takes a slot as high as `size`, and the column as a whole is centred: three letters of 71.7
    // fill 215 of 256 pixels and start at about 20.5.
    const glyphs = upright
      ? letters.flatMap((letter, index) => {
          const { width: wide } = lettering(letter, size);
          return lettering(
            letter,
            size,
            (width - wide) / 2,
            (height - letters.length * size) / 2 + (index + 0.86) * size,
          ).letters;
        })
      : lettering(text, size, (width - lettering(text, size).width) / 2, height / 2 + size * 0.36).letters;
    // The glyph's transform scales its stroke as well, so the width is converted into glyph units,
    // taking 1000 of them to one letter size. At a size of 80, a stroke of 8 pixels becomes 100
    // units.
    const draw = (fill: string, stroke: number, opacity: number): string =>
      glyphs
        .map(
          ({ path, transform }) =>
            `<path d="${path}" transform="${transform}" fill="${fill}" stroke="${color}" stroke-width="${(stroke * 1000) / size}" stroke-linejoin="round" opacity="${opacity}"/>`,
        )
        .join('');
    // The letters are drawn three times, from a wide, faint stroke to a narrow one with a white
    // filling, which looks like a neon tube with its glow.
    return `${rect(0, 0, width, height, back)}${rect(6, 6, width - 12, height - 12, 'none', `stroke="${color}" stroke-width="4" rx="8"`)}${rect(6, 6, width - 12, height - 12, color, 'opacity="0.12" rx="8"')}${draw(color, 16, 0.22)}${draw(color, 8, 0.4)}${draw('#ffffff', 1.5, 1)}`;
  };

const advert =
  (colors: readonly [string, string, string], figure: string): Draw =>
  (random, width, height) => {
    const id = `a${Math.floor(random() * 1e9)}`;
    // 32 lines at a distance of 8 cover 256 pixels, the height of an advert. They lie above the
    // figure, so the whole picture looks like a screen.
    const lines = times(32, (line) => rect(0, line * 8, width, 2, '#ffffff', 'opacity="0.07"')).join('');
    return `<defs><linearGradient id="${id}" x1="0" y1="0" x2="0.6" y2="1"><stop offset="0" stop-color="${colors[0]}"/><stop offset="1" stop-color="${colors[1]}"/></linearGradient></defs>${rect(0, 0, width, height, `url(#${id})`)}${figure}${lines}${rect(4, 4, width - 8, height - 8, 'none', `stroke="${colors[2]}" stroke-width="7"`)}`;
  };

/**
 * Two strands mirrored around x = 128, in the pixels of an advert of 256 by 256. The cosine makes
 * beads larger on the near side and smaller on the far side: at index 0 both sit at the centre,
 * with radii of 10 and 4.
 */
const helix = times(15, (index) => {
  const angle = index * 0.52;
  const [y, x] = [22 + index * 15, Math.sin(angle) * 62];
  return `<path d="M${128 - x} ${y}L${128 + x} ${y}" stroke="#d8fbff" stroke-width="4" opacity="0.6"/><circle cx="${128 - x}" cy="${y}" r="${7 + Math.cos(angle) * 3}" fill="#ffffff"/><circle cx="${128 + x}" cy="${y}" r="${7 - Math.cos(angle) * 3}" fill="#9df4ff"/>`;
}).join('');

const bottle = `<path d="M98 226V108q0-18 14-28V40h32v40q14 10 14 28v118z" fill="#fff4d8"/><path d="M98 140h60v50H98z" fill="#e2453c"/><path d="M112 30h32v14h-32z" fill="#ffb63c"/><circle cx="190" cy="70" r="22" fill="#ffe07a"/><circle cx="52" cy="180" r="13" fill="#ffe07a"/>`;

/**
 * Paints every other band, starting one band left of the edge and ending past the right one, so
 * that slanted stripes leave no bare corner. `count` should be even: with 6 bands, three pairs of
 * colours fit the width and the pattern continues in the next module.
 */
const stripes =
  (one: string, other: string, count: number, slant = 0): Draw =>
  (_random, width, height) => {
    const wide = width / count;
    return (
      rect(0, 0, width, height, one) +
      times(count + 2, (index) =>
        index % 2
          ? ''
          : `<path d="M${(index - 1) * wide} ${height}l${slant} ${-height}h${wide}l${-slant} ${height}z" fill="${other}"/>`,
      ).join('')
    );
  };

/**
 * Each band has a light line at its top and a dark one from 72 percent of its height. With 12
 * bands on 128 pixels, the dark line ends a pixel inside the next band, whose light line is
 * painted later and covers it.
 */
const ribs =
  (tone: string, count: number): Draw =>
  (_random, width, height) =>
    rect(0, 0, width, height, tone) +
    times(
      count,
      (index) =>
        rect(0, (index * height) / count, width, 3, '#ffffff', 'opacity="0.3"') +
        rect(0, ((index + 0.72) * height) / count, width, 4, '#000000', 'opacity="0.28"'),
    ).join('');

/** [column, row, columns, rows, draw function] */
const modules = {
  stone: [0, 0, 2, 2, slabs(4, 4, 196, -7, '#8f8878')],
  plates: [2, 0, 2, 2, plates],
  street: [4, 0, 2, 2, slabs(2, 4, 118, 5, '#5c626d', 0.5)],
  lawn: [6, 0, 2, 2, lawn],
  glass: [0, 2, 1, 1, pane({ frame: '#6d7d90', glass: sky })],
  glassDim: [1, 2, 1, 1, pane({ frame: '#6d7d90', glass: dim })],
  glassLit: [2, 2, 1, 1, pane({ frame: '#6d7d90', glass: dim, lit: '#ffd48a' })],
  window: [3, 2, 1, 1, pane({ frame: '#e8e2d4', glass: sky, wall: '#c9bda8' })],
  windowDim: [4, 2, 1, 1, pane({ frame: '#e8e2d4', glass: dim, wall: '#c9bda8' })],
  windowLit: [5, 2, 1, 1, pane({ frame: '#e8e2d4', glass: dim, lit: '#ffcf80', wall: '#c9bda8' })],
  wall: [6, 2, 1, 1, panel('#c9bda8', '')],
  steel: [7, 2, 1, 1, panel('#8b97a6', rect(14, 16, 100, 96, '#ffffff', 'opacity="0.08" rx="4"'))],
  shopWarm: [0, 3, 1, 1, shop('#6d5646', '#ffdf9c', ['#e2553f', '#4e8fb8', '#f0a63a', '#6aa052', '#f5efe0'])],
  shopCool: [1, 3, 1, 1, shop('#4b5a68', '#c3f1ff', ['#4cc7d8', '#ffffff', '#7a8ce0', '#3c8a9c', '#c2e8a0'])],
  shutter: [2, 3, 1, 1, ribs('#8d99a6', 12)],
  door: [
    3,
    3,
    1,
    1,
    (_random, width, height) =>
      panel(
        '#6f7a88',
        rect(28, 18, 72, height - 18, '#2f3844') +
          rect(33, 23, 30, height - 23, '#56b5cf', 'opacity="0.55"') +
          rect(66, 23, 30, height - 23, '#56b5cf', 'opacity="0.4"') +
          rect(28, 8, 72, 6, '#ffc35a'),
      )(_random, width, height),
  ],
  vent: [4, 3, 1, 1, ribs('#6d7886', 7)],
  solar: [
    5,
    3,
    1,
    1,
    (_random, width, height) =>
      rect(0, 0, width, height, '#c5ced8') +
      times(16, (index) =>
        rect((index % 4) * 32 + 2, Math.floor(index / 4) * 32 + 2, 28, 28, index % 3 ? '#27467c' : '#30548f'),
      ).join(''),
  ],
  roof: [6, 3, 1, 1, slabs(3, 3, 138, 3, '#5d646e')],
  hazard: [7, 3, 1, 1, stripes('#f2b431', '#2c2d31', 6, 40)],
  signHive: [0, 4, 2, 1, sign('蜂巢', '#ffb02e', '#2a1c0c')],
  signFist: [2, 4, 2, 1, sign('铁拳', '#ff5136', '#2b0f10')],
  signHawk: [4, 4, 2, 1, sign('猎鹰', '#4fe0a0', '#0c2a22')],
  signDawn: [6, 4, 2, 1, sign('曙光', '#ffd36a', '#33240e')],
  signNight: [0, 5, 1, 2, sign('夜魅', '#ff5fd0', '#270f2c', true)],
  signGun: [1, 5, 1, 2, sign('光脉冲', '#53c8ff', '#0c2036', true)],
  signDoctor: [2, 5, 1, 2, sign('医师', '#58ffc4', '#0a2c28', true)],
  signStar: [3, 5, 1, 2, sign('新星', '#ff8a3c', '#311608', true)],
  advertGene: [4, 5, 2, 2, advert(['#0d4a78', '#0aa0b4', '#9df4ff'], helix)],
  advertDrink: [6, 5, 2, 2, advert(['#ffb84a', '#e2563a', '#fff0b8'], bottle)],
  plain: [0, 7, 1, 1, (_random, width, height) => rect(0, 0, width, height, '#ffffff')],
  awningRed: [1, 7, 1, 1, stripes('#f4ead6', '#d24a38', 6)],
  awningBlue: [2, 7, 1, 1, stripes('#f4ead6', '#2f7f9e', 6)],
  awningGold: [3, 7, 1, 1, stripes('#fff3d4', '#e49a2c', 6)],
  wood: [4, 7, 1, 1, ribs('#a9784a', 6)],
  grate: [
    5,
    7,
    1,
    1,
    (_random, width, height) =>
      rect(0, 0, width, height, '#4d5661') +
      times(64, (index) =>
        rect((index % 8) * 16 + 3, Math.floor(index / 8) * 16 + 3, 10, 10, '#1f252d', 'rx="2"'),
      ).join(''),
  ],
  crate: [
    6,
    7,
    1,
    1,
    (_random, width, height) =>
      rect(0, 0, width, height, '#8a9a6a') +
      rect(8, 8, width - 16, height - 16, '#a3b27e', 'rx="6"') +
      rect(8, 56, width - 16, 16, '#6d7c50') +
      rect(44, 50, 40, 28, '#ffce5c', 'rx="4"'),
  ],
  screen: [
    7,
    7,
    1,
    1,
    (random, width, height) =>
      rect(0, 0, width, height, '#0c3346') +
      times(9, (row) =>
        rect(12, 14 + row * 12, 20 + random() * 76, 5, '#6fe8ff', `opacity="${0.4 + random() * 0.6}"`),
      ).join(''),
  ],
  moss: [0, 8, 2, 2, forestFloor('#5c6b3c', ['#7d8f48', '#48582f', '#8a7a48', '#94a552', '#3f4d2a'])],
  mud: [2, 8, 2, 2, forestFloor('#7a6244', ['#8c7250', '#665036', '#937c58', '#5a6a38', '#6e583c'])],
  road: [4, 8, 2, 2, brokenRoad],
  bark: [6, 8, 1, 1, ribs('#8a6a4c', 5)],
  rust: [7, 8, 1, 1, panel('#a5633c', rect(14, 16, 100, 96, '#5c3a2a', 'opacity="0.35" rx="8"'))],
  ruin: [6, 9, 1, 1, pane({ frame: '#5d5a4c', glass: ['#2c3a38', '#18211f'], wall: '#8f927c' })],
  concrete: [7, 9, 1, 1, slabs(1, 2, 150, -6, '#7c7a68')],
  sand: [0, 10, 2, 2, forestFloor('#dcae78', ['#e6bd8a', '#cf9e68', '#ecc898', '#c08e5a', '#e0b47e'])],
  dry: [2, 10, 2, 2, crackedEarth],
  hall: [4, 10, 2, 2, factoryWall],
} as const satisfies Record<string, readonly [number, number, number, number, Draw]>;

export type Module = keyof typeof modules;

/**
 * These are the modules whose draw functions use `wrapped`, and the two must stay in step. A
 * wrapped module that is absent here would show 3.5 pixels more on each side than its pattern
 * repeats, which gives a visible seam.
 */
const ground: ReadonlySet<Module> = new Set(['lawn', 'moss', 'mud', 'road', 'sand', 'dry']);

/** Returns the UV bounds of a module's shown part as left, bottom, right and top. */
export function placeOf(module: Module): readonly [number, number, number, number] {
  const [column, row, columns, rows] = modules[module];
  const inset = ground.has(module) ? GROUND_INSET : INSET;
  const [right, down] = [inset / (COLUMNS * CELL), inset / (ROWS * CELL)];
  // V counts from the bottom and rows from the top, so the lower bound uses the row after the
  // module's last. `lawn`, at column 6 and row 0 with 2 by 2 cells, gives about 0.755, 0.837,
  // 0.995 and 0.997.
  return [
    column / COLUMNS + right,
    1 - (row + rows) / ROWS + down,
    (column + columns) / COLUMNS - right,
    1 - row / ROWS - down,
  ];
}

export const trimPath = 'd3Res/d3Textures/trim.png';

export function trimSheet(): Drawing {
  const parts = Object.values(modules).map(([column, row, columns, rows, draw], index) => {
    const [width, height] = [columns * CELL, rows * CELL];
    const clip = `c${index}`;
    // The number for `chance` comes from the position in `modules`, so a new entry in the middle
    // changes the random details of those after it. The clip cuts off what `wrapped` and shifted
    // slabs draw beyond the module's box.
    return `<clipPath id="${clip}"><rect width="${width}" height="${height}"/></clipPath><g transform="translate(${column * CELL} ${row * CELL})"><g clip-path="url(#${clip})">${draw(chance(index + 5), width, height)}</g></g>`;
  });
  return { width: COLUMNS * CELL, height: ROWS * CELL, svg: parts.join('') };
}
