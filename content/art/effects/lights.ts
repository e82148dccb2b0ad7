/*
 * Paints the frames of glowing effects such as bursts, light columns, sweeps and fires. An effect
 * takes a Glow and hands `once` or `round` a frame count, a picture size and a callback that
 * paints one moment. The callbacks keep no state between frames: a picture follows from `at`,
 * which the formulas treat as progress from 0 to 1, from fixed numbers and from seeded random
 * sequences. Looping motion is wrapped with `% 1`, runs through whole turns or waits out of sight,
 * so that the last frame can lead into the first. Paint order matters, since later shapes cover
 * earlier ones.
 */
import type { Canvas, Drawing } from '../Canvas';
import { cut } from '../Canvas';
import { outline } from '../icons';
import { randomOf } from '../random';
import {
  beam,
  circlePath,
  embers,
  type Frames,
  fastFirst,
  type Glow,
  hill,
  once,
  rays,
  round,
  sparks,
  spot,
  star,
} from './light';

/** A reward bursts open: a flash, a ring, rays and sparks. */
export const burst = (glow: Glow): Frames =>
  once(14, 240, 240, (canvas, at) => {
    const fade = 1 - at;
    const open = fastFirst(at);
    spot(canvas, 120, 120, 50 + 66 * open, at < 0.3 ? glow : embers(glow), fade ** 1.2);
    const turned = { turn: at * 0.3, width: 0.07 };
    // The square makes the inner end of the rays start slowly: at 0.5 it is only 17.5 from the
    // centre, at 1 it is 70, so the rays seem to leave the middle.
    rays(canvas, [120, 120], { count: 16, from: 70 * at ** 2, to: 50 + 68 * open, ...turned }, glow, fade);
    // The added 0.3 keeps the ring's width above zero when `fade` reaches 0.
    beam(canvas, circlePath(120, 120, 16 + 96 * open), 7 * fade ** 2 + 0.3, glow, fade ** 1.6);
    sparks(canvas, 120, 120, 116, at, glow, 20);
  });

/** A column of light in a picture of 220 × 300, with the spot on the ground that it rises from. */
function column(canvas: Canvas, { top, width }: { top: number; width: number }, glow: Glow, strength: number): void {
  // Ordered from wide to narrow, because each layer is painted over the one before. A width of 62
  // gives half widths of 55.8, 34.1 and 13.6, with the core colour in the middle.
  const layers = [
    { share: 0.9, color: glow.color, opacity: 0.35 },
    { share: 0.55, color: glow.light, opacity: 0.5 },
    { share: 0.22, color: glow.core, opacity: 0.75 },
  ];
  for (const { share, color, opacity } of layers) {
    const half = width * share;
    // The two appended digits are an alpha value, so the colours of a glow must be written as #
    // with six hex digits.
    const fill = canvas.linear([`${color}00`, [0.55, `${color}88`], color]);
    const filter = canvas.blur(`${half * 0.28} 3`);
    // The column ends at 262, so `top` must stay below that number or the height turns negative.
    canvas.rect(110 - half, top, half * 2, 262 - top, { fill, opacity: opacity * strength, filter });
  }
  // Painted last, so that the spot covers the straight lower edge of the layers.
  canvas.ellipse(110, 262, width * 1.05, 22, {
    fill: canvas.radial([glow.core, [0.4, `${glow.light}cc`], `${glow.color}00`]),
    opacity: strength,
  });
}

/** Light shoots up around something that was upgraded. */
export const rise = (glow: Glow): Frames =>
  once(18, 220, 300, (canvas, at) => {
    const strength = hill(at ** 0.7);
    // The widest column still fades out within the picture.
    const width = 34 + 38 * hill(at ** 0.6);
    // The column reaches its full height at 1 / 1.8, about 0.56, and `Math.min` holds it there
    // while the light fades.
    const top = 260 - 250 * fastFirst(Math.min(1, at * 1.8));
    column(canvas, { top, width }, glow, strength);
    for (let i = 0; i < 3; i++) {
      // Arrow i sets off 0.22 later in `way`: the three start at about 0, 0.13 and 0.26 of the
      // effect and end at about 0.59, 0.72 and 0.85.
      const way = at * 1.7 - i * 0.22;
      if (way <= 0 || way >= 1) continue;
      const y = 240 - 190 * fastFirst(way);
      beam(canvas, `M62 ${y + 26}L110 ${y}L158 ${y + 26}`, 5, glow, hill(way));
    }
    // Seeded anew in each frame, so that a star keeps its place, start, speed and size from frame
    // to frame. Adding or reordering `pick` calls changes the stars that follow.
    const pick = randomOf(11);
    for (let i = 0; i < 14; i++) {
      const [x, start, speed, size] = [pick(24, 196), pick(0, 0.5), pick(0.7, 1.3), pick(5, 11)];
      // A star with start 0.2 and speed 1 is under way from 0.2 to 0.7 of the effect.
      const way = (at - start) * speed * 2;
      if (way > 0 && way < 1) star(canvas, x, 256 - 220 * way, size, glow, hill(way));
    }
  });

/** A steady column of light, in which stars rise. */
export const pillar = (glow: Glow): Frames =>
  round(16, 220, 300, (canvas, at) => {
    column(canvas, { top: 10, width: 62 }, glow, 0.55 + 0.15 * hill(at));
    const pick = randomOf(7);
    for (let i = 0; i < 12; i++) {
      const [x, start, size] = [pick(50, 170), pick(0, 1), pick(5, 10)];
      // The wrap lets a star that reaches the top begin again at the ground, and after a full loop
      // it is back where it started. With start 0.75, `way` is 0.25 at 0.5, which puts the star at
      // y = 201.
      const way = (at + start) % 1;
      star(canvas, x, 256 - 220 * way, size, glow, hill(way));
    }
  });

/** Light runs over a button of 200 × 72. */
export const sweep = (glow: Glow, width = 200, height = 72): Frames =>
  round(16, width + 20, height + 20, (canvas, at) => {
    const edge = cut(13, 12, width - 6, height - 6, 14, 5, 14, 5);
    beam(canvas, edge, 2.4, glow, 0.35 + 0.5 * hill(at));
    // At the default width the band runs from -60 to 300 in the first two thirds of the loop, then
    // waits beyond the right edge. Both ends are out of sight, so the restart shows no jump.
    const x = -60 + (width + 160) * Math.min(1, at * 1.5);
    const band = canvas.between([x, 0], [x + 70, 0], ['#ffffff00', [0.5, `${glow.core}bb`], '#ffffff00']);
    // The slanted band is taller than the button, and the clip holds it within the outline.
    canvas.group({ clip: canvas.clip(edge) }, () =>
      canvas.path(`M${x + 24} 0H${x + 94}L${x + 46} ${height + 20}H${x - 24}Z`, { fill: band }),
    );
  });

/** A soft band of light that loops from left to right. */
export const streak = (glow: Glow, width: number, height: number): Frames =>
  round(16, width, height, (canvas, at) => {
    // The band reaches the right edge after five sixths of the loop and rests there until the next
    // one.
    const x = -150 + (width + 150) * Math.min(1, at * 1.2);
    const band = canvas.between(
      [x, 0],
      [x + 120, -50],
      [`${glow.color}00`, [0.6, `${glow.light}66`], `${glow.core}00`],
    );
    // The 12 points left free above and below give the vertical blur room, so `height` must be
    // more than 24.
    canvas.rect(0, 12, width, height - 24, { fill: band, filter: canvas.blur('0 6') });
  });

/**
 * Corners in order around the outline. The first is not repeated at the end, since the users close
 * the shape themselves.
 */
type Corners = readonly (readonly [number, number])[];

/** Outlines of an item cell (110 × 110) and a gene cell (102 × 122). */
const cellCorners: Corners = [
  [30, 14],
  [104, 14],
  [120, 30],
  [120, 104],
  [104, 120],
  [30, 120],
  [14, 104],
  [14, 30],
];
/**
 * Like the cell above, this keeps at least 14 points from the picture's edge, more than the 12 of
 * the largest light in `chaseAround`.
 */
const geneCorners: Corners = [
  [67, 14],
  [114, 43],
  [114, 105],
  [67, 134],
  [20, 105],
  [20, 43],
];

/** Two lights chase each other around a cell. */
const chaseAround =
  (corners: Corners, height: number) =>
  (glow: Glow): Frames =>
    round(14, 134, height, (canvas, at) => {
      const edge = `M${corners.map((corner) => corner.join(' ')).join('L')}Z`;
      beam(canvas, edge, 2, glow, 0.5);
      const point = pathAlong(corners);
      // Each light covers half the outline per loop and they start half an outline apart, so at
      // the end each stands where the other began. Changing one of these halves alone would make
      // the loop jump.
      for (const start of [0, 0.5]) {
        // Counts down so that the faint tail is painted first and the bright head on top. Sizes
        // grow from 4.5 to 12.
        for (let i = 15; i >= 0; i--) {
          // The share can be negative, for example -0.18 for the end of the tail at the start,
          // which `pathAlong` wraps to 0.82.
          const [x, y] = point(start + at / 2 - i * 0.012);
          const near = 1 - i / 16;
          spot(canvas, x, y, 4 + 8 * near, glow, near ** 1.5);
        }
      }
    });

export const chase = chaseAround(cellCorners, 134);
export const geneChase = chaseAround(geneCorners, 148);

/** Returns a function that maps a fraction of a closed outline's length to a point on it. */
function pathAlong(corners: readonly (readonly [number, number])[]): (share: number) => [number, number] {
  // The modulo joins the last corner to the first, which adds the closing side.
  const sides = corners.map((from, i) => {
    const to = corners[(i + 1) % corners.length]!;
    return { from, to, length: Math.hypot(to[0] - from[0], to[1] - from[1]) };
  });
  const total = sides.reduce((sum, { length }) => sum + length, 0);
  return (share) => {
    // JavaScript's % keeps the sign, so 1 is added before the second modulo to bring negative
    // shares into the range from 0 up to 1.
    let way = (((share % 1) + 1) % 1) * total;
    for (const { from, to, length } of sides) {
      // Walks the sides, using up `way`. On the item cell, a share of 0.2 is about 77.3 of 386.5:
      // the first side takes 74, and the remaining 3.3 lead to about (106.3, 16.3) on the second.
      if (way <= length) {
        const part = way / length;
        return [from[0] + (to[0] - from[0]) * part, from[1] + (to[1] - from[1]) * part];
      }
      way -= length;
    }
    // Reached if rounding leaves a tiny rest after the last side. The spread gives a new array, as
    // the corners are readonly, and needs at least one corner.
    return [...corners[0]!];
  };
}

/** A star that flashes up, with a small one beside it. */
export const twinkle = (glow: Glow): Frames =>
  round(12, 90, 90, (canvas, at) => {
    star(canvas, 42, 48, 8 + 30 * hill(at), glow, 0.3 + 0.7 * hill(at), at * 0.5);
    // Half a loop apart from the large star, so that the two take turns.
    const later = (at + 0.5) % 1;
    star(canvas, 70, 22, 4 + 12 * hill(later), glow, hill(later));
  });

/** Arcs between two ends of a box. */
export const lightning = (glow: Glow): Frames =>
  round(8, 180, 180, (canvas, at) => {
    // The seed changes with the frame number, so the arcs jump, yet a frame drawn again looks the
    // same. Progress 0.25 gives frame 2 and seed 67.
    const pick = randomOf(Math.round(at * 8) * 31 + 5);
    // Angles in radians on a circle of radius 74: the first arc runs from upper right to lower
    // left, the second from lower right to upper left.
    for (const [from, to] of [
      [-0.9, 2.2],
      [0.6, 3.8],
    ] as const) {
      const [x1, y1, x2, y2] = [
        90 + 74 * Math.cos(from),
        90 + 74 * Math.sin(from),
        90 + 74 * Math.cos(to),
        90 + 74 * Math.sin(to),
      ];
      const steps = 9;
      const points = Array.from({ length: steps + 1 }, (_, i) => {
        // Scales the jitter along the arc with `hill`, so the middle can stray further than the
        // ends.
        const wild = 20 * hill(i / steps);
        return `${x1 + ((x2 - x1) * i) / steps + pick(-wild, wild)} ${y1 + ((y2 - y1) * i) / steps + pick(-wild, wild)}`;
      });
      const strength = pick(0.35, 1);
      beam(canvas, `M${points.join('L')}`, 3.4 * strength, glow, strength);
      // A side branch that leaves the arc at its fifth point. The lowercase l makes the offsets
      // relative, and their positive y values lead it downwards.
      beam(
        canvas,
        `M${points[4]}l${pick(-34, 34)} ${pick(12, 40)}l${pick(-16, 16)} ${pick(6, 20)}`,
        1.6,
        glow,
        strength * 0.8,
      );
    }
  });

/** Short arcs jump around a badge of 240 points, and leave its sign free. */
export const crackle = (glow: Glow): Frames =>
  round(8, 240, 240, (canvas, at) => {
    const pick = randomOf(Math.round(at * 8) * 17 + 3);
    for (let arc = 0; arc < 3; arc++) {
      // Adding 2.1 radians per arc, about a third of a turn, spreads the three around the badge.
      const [start, length, strength] = [pick(0.4, 2.4) + arc * 2.1, pick(0.6, 1.1), pick(0.4, 1)];
      const points = Array.from({ length: 7 }, (_, i) => {
        const angle = start + (length * i) / 6;
        // Stays between 91 and 109 from the centre, which keeps the middle clear.
        const reach = 100 + pick(-9, 9);
        return `${120 + reach * Math.cos(angle)} ${122 + reach * Math.sin(angle)}`;
      });
      beam(canvas, `M${points.join('L')}`, 3 * strength, glow, strength);
    }
  });

/** Rays that turn slowly behind something precious. */
export const halo = (glow: Glow): Frames =>
  round(12, 280, 280, (canvas, at) => {
    // A loop turns the rays by 60 degrees, two steps of 30 for twelve evenly spaced rays, so the
    // end matches the start.
    const turn = (at * Math.PI * 2) / 6;
    spot(canvas, 140, 140, 124, embers(glow), 0.75);
    rays(canvas, [140, 140], { count: 12, from: 0, to: 136, turn, width: 0.13 }, glow, 0.75);
    beam(canvas, circlePath(140, 140, 84), 1.4, glow, 0.5);
  });

/** A ball of energy. */
export const orb = (glow: Glow): Frames =>
  round(10, 84, 84, (canvas, at) => {
    // Swings between 0.9 and 1.1, which keeps the glow at 41.8 or less, just inside the 42 to the
    // edge.
    const beat = 1 + 0.1 * Math.sin(at * Math.PI * 2);
    spot(canvas, 42, 42, 38 * beat, glow, 0.85);
    canvas.circle(42, 42, 17, { fill: canvas.radial([glow.core, glow.light, glow.color], [0.4, 0.35], 0.7) });
    for (let i = 0; i < 3; i++) {
      const angle = at * Math.PI * 2 + (i * Math.PI * 2) / 3;
      spot(canvas, 42 + Math.cos(angle) * 25, 42 + Math.sin(angle) * 10, 7, glow, 0.9);
    }
  });

/** Rings that run out from a place on a map. */
export const pulse = (glow: Glow): Frames =>
  round(14, 140, 140, (canvas, at) => {
    // The second ring is half a loop ahead: at the start the radii are 10 and 36, and both grow
    // towards 62.
    for (const way of [at, (at + 0.5) % 1]) {
      beam(canvas, circlePath(70, 70, 10 + 52 * way), 4 * (1 - way) + 0.6, glow, hill(way ** 0.6));
    }
    spot(canvas, 70, 70, 20 + 4 * hill(at), glow);
  });

/** A scan line that moves from top to bottom. */
export const scan = (glow: Glow): Frames =>
  once(16, 240, 240, (canvas, at) => {
    const y = 12 + 216 * at;
    // The trail is up to 90 long but never starts above 8: at the start it covers 8 to 12, halfway
    // 30 to 120.
    const from = Math.max(8, y - 90);
    canvas.rect(16, from, 208, y - from, {
      fill: canvas.linear([`${glow.color}00`, `${glow.color}66`]),
      opacity: 1 - at ** 6,
    });
    // The sixth power delays the fade: about 0.98 is left halfway and 0.47 at 0.9.
    beam(canvas, `M12 ${y}H228`, 3.4, glow, 1 - at ** 6);
    for (const x of [40, 80, 120, 160, 200])
      canvas.rect(x, from, 1, y - from, { fill: glow.light, opacity: 0.25 * (1 - at) });
  });

/** A fingerprint being scanned. */
export const thumb = (glow: Glow): Frames =>
  round(16, 160, 170, (canvas, at) => {
    const lines = outline('finger-print');
    const zoom = 140 / 512;
    const transform = `translate(10 14) scale(${zoom})`;
    const y = 14 + 142 * hill(at);
    // The blur is divided by the zoom because the transform shrinks it as well, to 4 points in the
    // picture.
    canvas.path(lines, { fill: glow.color, opacity: 0.7, filter: canvas.blur(4 / zoom), transform });
    canvas.path(lines, { fill: glow.color, transform });
    // Only the lines within 40 of the scan line are repainted in the core colour. The clip is in
    // picture coordinates, as the group itself is not scaled.
    const lit = canvas.clip(`M0 ${y - 40}H160V${y + 40}H0Z`);
    canvas.group({ clip: lit }, () => canvas.path(lines, { fill: glow.core, transform }));
    beam(canvas, `M8 ${y}H152`, 2.8, glow);
  });

/** A glint that sweeps across a title. */
export const glint = (glow: Glow, plate?: Drawing): Frames =>
  round(18, 260, 72, (canvas, at) => {
    if (plate) canvas.place(plate, 0, 0);
    // The band is out of sight at both ends, -80 and 340, and waits at the right for the last
    // three eighths of the loop.
    const x = -80 + 420 * Math.min(1, at * 1.6);
    const band = canvas.between([x - 34, 0], [x + 34, 0], ['#ffffff00', [0.5, `${glow.core}cc`], '#ffffff00']);
    canvas.group({ clip: canvas.clip('M56 14H204L220 36L204 58H56L40 36Z') }, () =>
      canvas.path(`M${x - 14} 0H${x + 54}L${x + 14} 72H${x - 54}Z`, { fill: band }),
    );
    star(canvas, 56 + 148 * Math.min(1, at * 1.6), 15, 13 * hill(at * 1.6), glow, hill(at * 1.6));
  });

/** A glint that sweeps across a VIP badge of 66 × 28 and stays within it, since texts surround it. */
export const badgeGlint = (glow: Glow): Frames =>
  round(18, 66, 28, (canvas, at) => {
    const x = -22 + 112 * Math.min(1, at * 1.6);
    const band = canvas.between([x - 16, 0], [x + 16, 0], ['#ffffff00', [0.5, `${glow.core}cc`], '#ffffff00']);
    canvas.group({ clip: canvas.clip(cut(2, 2, 62, 24, 6)) }, () =>
      canvas.path(`M${x - 9} 0H${x + 21}L${x + 9} 28H${x - 21}Z`, { fill: band }),
    );
  });

/** Arrows that point to the left, one after the other. */
export const pointer = (glow: Glow): Frames =>
  round(10, 100, 70, (canvas, at) => {
    for (let i = 0; i < 3; i++) {
      const x = 66 - i * 24 - 6 * hill(at);
      // Adding 1 keeps the value positive before the modulo: the third arrow starts at 0.56. Each
      // arrow further left lags by 0.22.
      beam(canvas, `M${x + 16} 14L${x} 35L${x + 16} 56`, 5, glow, 0.3 + 0.7 * hill((at - i * 0.22 + 1) % 1));
    }
  });

/** A small fire. */
export const flame = (glow: Glow): Frames =>
  round(12, 100, 120, (canvas, at) => {
    spot(canvas, 50, 78, 41, embers(glow), 0.6);
    const tongues = [
      { width: 30, height: 92, color: glow.color, phase: 0 },
      { width: 22, height: 70, color: glow.light, phase: 0.35 },
      { width: 12, height: 44, color: glow.core, phase: 0.7 },
    ];
    for (const { width, height, color, phase } of tongues) {
      const sway = Math.sin((at + phase) * Math.PI * 2) * width * 0.35;
      // Flickers twice per loop, a whole number, so that the loop closes. The tallest tongue's tip
      // moves between 12 and 30.4.
      const top = 104 - height * (0.9 + 0.1 * Math.sin((at * 2 + phase) * Math.PI * 2));
      // The foot stays at (50, 106) while the tip takes the full sway and the left side about
      // half, which bends the tongue instead of shifting it.
      const d = `M50 106C${50 - width} 106 ${50 - width} 74 ${50 - width * 0.5 + sway * 0.4} 62C${50 - width * 0.2 + sway * 0.5} 48 ${50 + sway} 40 ${50 + sway} ${top}C${54 + sway} 52 ${50 + width} 66 ${50 + width} 82C${50 + width} 98 ${50 + width * 0.6} 106 50 106Z`;
      canvas.path(d, { fill: color, opacity: 0.9, filter: canvas.blur(1.2) });
    }
    const pick = randomOf(4);
    for (let i = 0; i < 5; i++) {
      const [x, phase] = [pick(30, 70), pick(0, 1)];
      const way = (at + phase) % 1;
      spot(canvas, x + 6 * Math.sin(way * 6), 80 - 74 * way, 4, glow, hill(way));
    }
  });
