/*
 * Paints a tall hall in one-point perspective with a glowing ring gate at its end. One canvas
 * passes through six painters, and each covers what is already there, so their order is the depth
 * order. The gate reaches down to y 1080 and must follow the floor, which starts at 985; haze and
 * dark edges come last. Walls and ceiling lights pull their points towards a shared centre, and
 * the gate builds its rings from arcs around that same centre.
 */
import { Canvas, type Drawing, type Point, polygon } from './Canvas';
import { randomOf } from './random';

const width = 914;
const height = 1624;
/** Centre of the gate behind the heroes, and the hall's vanishing point. */
const [x, y] = [width / 2, 740];
/**
 * Edges of the far wall, read by the far wall, ceiling and floor painters. The side walls reach it
 * only through their own corners and shares, so a change here needs one there too.
 */
const far = { left: 190, right: width - 190, top: 250, floor: 985 };
const line = '#03060c';

/**
 * Moves a point along the straight line to the centre: share 0 leaves it in place and 1 puts it on
 * the centre. Lengths shrink to match, so at 0.62 a 52 wide bar end becomes about 20 wide.
 */
const toward = ([px, py]: Point, share: number): Point => [px + (x - px) * share, py + (y - py) * share];
/**
 * Formats a point on a circle around the centre as path data. Angles are in degrees from the right
 * and grow clockwise, since y points down: a turn of 90 at radius 100 gives "457.0 840.0".
 */
const arc = (turn: number, radius: number): string => {
  const angle = (turn * Math.PI) / 180;
  return `${(x + Math.cos(angle) * radius).toFixed(1)} ${(y + Math.sin(angle) * radius).toFixed(1)}`;
};

/** A part of a ring around the gate's middle. */
const segment = (from: number, to: number, inner: number, outer: number): string => {
  // SVG needs this flag to take the longer way round once the span passes 180 degrees. Full rings
  // ask for 359.9 degrees instead of 360, because an arc whose two ends coincide is not drawn.
  const large = to - from > 180 ? 1 : 0;
  return (
    `M${arc(from, outer)}A${outer} ${outer} 0 ${large} 1 ${arc(to, outer)}` +
    `L${arc(to, inner)}A${inner} ${inner} 0 ${large} 0 ${arc(from, inner)}Z`
  );
};

/** The hall in which a new hero steps out of the gate. It is dim, so that the hero's own light fills it. */
export function roleHall(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#03060d', '#0a1626', '#12283e', '#060c16']) });
  farWall(canvas);
  floor(canvas);
  sideWalls(canvas);
  ceiling(canvas);
  gate(canvas);
  air(canvas);
  return canvas.drawing;
}

function farWall(canvas: Canvas): void {
  const { left, right, top, floor } = far;
  const fill = canvas.linear(['#0c1828', '#1a3650', '#16304a']);
  canvas.rect(left, top, right - left, floor - top, { fill });
  const columns = Array.from({ length: 9 }, (_, i) => left + ((right - left) / 8) * i);
  canvas.path(columns.map((at) => `M${at - 1.5} ${top}h3V${floor}h-3Z`).join(''), { fill: line, opacity: 0.7 });
  canvas.path(columns.map((at) => `M${at + 1.5} ${top}h1.2V${floor}h-1.2Z`).join(''), {
    fill: '#7fb4dd',
    opacity: 0.25,
  });
  for (let row = top + 70; row < floor; row += 92) {
    canvas.rect(left, row, right - left, 2.5, { fill: line, opacity: 0.55 });
    canvas.rect(left, row + 2.5, right - left, 1, { fill: '#7fb4dd', opacity: 0.2 });
  }
}

/** Tall wall panels in perspective, separated by light strips. */
function sideWalls(canvas: Canvas): void {
  const corners: Point[] = [
    [-560, -780],
    [-560, 1620],
  ];
  // Depths of the panel borders, closer together towards the back. Six borders make five panels,
  // and each panel picks its dark colour by index, so a further share needs a further colour. The
  // last share puts the lower corner at y 982, just above the far wall's foot.
  const shares = [0, 0.3, 0.47, 0.585, 0.665, 0.725];
  for (const side of [1, -1]) {
    const mirrored = ([px, py]: Point): Point => [side === 1 ? px : width - px, py];
    shares.slice(0, -1).forEach((share, i) => {
      const next = shares[i + 1]!;
      const [upper, lower] = corners as [Point, Point];
      const panel = [toward(upper, share), toward(upper, next), toward(lower, next), toward(lower, share)];
      const [dark, lit] = [`#${['060b14', '081120', '0a1728', '0d1d31', '10243b'][i]}`, '#1b3a57'];
      const [from, to] = [mirrored(panel[0]!), mirrored(panel[1]!)];
      canvas.path(polygon(panel.map(mirrored)), { fill: canvas.between(from, [to[0], from[1]], [dark, lit]) });
      // The light strip takes the last bit of each panel, and its share shrinks with the distance
      // left to the centre: 0.0098 at border 0.3, but only about 0.0039 at 0.725.
      const strip = next - 0.014 * (1 - next);
      const light = [toward(upper, strip), toward(upper, next), toward(lower, next), toward(lower, strip)].map(
        mirrored,
      );
      const glow = canvas.linear(['#4fb8ff00', [0.3, '#6fd0ff'], [0.62, '#c9f1ff'], '#4fb8ff22']);
      canvas.path(polygon(light), { fill: '#3fa9f5', filter: canvas.blur(9), opacity: 0.55 });
      canvas.path(polygon(light), { fill: glow });
      for (const at of [0.34, 0.52, 0.7, 0.84]) {
        // Finds a point on the wall by depth and by height, with level 0 at the upper edge and 1
        // at the lower. The wall gets lower with depth, so the seams converge and thin out with
        // it.
        const across = (share: number, level: number): Point => {
          const [a, b] = [toward(upper, share), toward(lower, share)];
          return mirrored([a[0], a[1] + (b[1] - a[1]) * level]);
        };
        const seam = [across(share, at), across(strip, at), across(strip, at + 0.0035), across(share, at + 0.0035)];
        canvas.path(polygon(seam), { fill: line, opacity: 0.8 });
      }
    });
  }
}

function ceiling(canvas: Canvas): void {
  const { left, right, top } = far;
  const shape = polygon([
    [0, 0],
    [width, 0],
    [right, top],
    [left, top],
  ]);
  canvas.path(shape, { fill: canvas.linear(['#02050b', '#0b1828']) });
  for (const [near, reach] of [
    [-330, 0.62],
    [330, 0.62],
    [0, 0.62],
  ] as const) {
    const bar = [
      [x + near - 26, -60],
      [x + near + 26, -60],
    ] as const satisfies readonly Point[];
    const shape = polygon([bar[0], bar[1], toward(bar[1], reach), toward(bar[0], reach)]);
    canvas.path(shape, { fill: '#4fb8ff', filter: canvas.blur(16), opacity: 0.4 });
    canvas.path(shape, { fill: canvas.linear(['#9adfff22', '#e2f8ff']), opacity: 0.75 });
  }
}

/** Plates that mirror the gate. */
function floor(canvas: Canvas): void {
  const { left, right, floor } = far;
  const area = polygon([
    [left, floor],
    [right, floor],
    [width + 330, height],
    [-330, height],
  ]);
  canvas.path(area, { fill: canvas.between([0, floor], [0, height], ['#1c3d5a', [0.35, '#0c1b2c'], '#04080f']) });
  const seams: string[] = [];
  for (let column = -9; column <= 9; column++) {
    const [near, end] = [x + column * 190, x + column * 62];
    seams.push(`M${end - 0.6} ${floor}h1.2L${near + 3} ${height}h-6Z`);
  }
  for (let row = 0; row < 9; row++) {
    // The power bunches the rows near the far wall: row 1 lies about 10 below it, row 8 about 512.
    // A row 9 would land at 1625, next to the picture's lower edge.
    const at = floor + 640 * (row / 9) ** 1.9;
    seams.push(`M0 ${at}H${width}V${at + 1 + row * 0.5}H0Z`);
  }
  canvas.path(seams.join(''), { fill: '#02050a', opacity: 0.75 });
  const mirrored = canvas.radial(['#a8e6ff66', [0.4, '#3fa9f52e'], '#3fa9f500']);
  canvas.ellipse(x, floor + 70, 430, 190, { fill: mirrored });
  canvas.rect(left, floor - 2, right - left, 3, { fill: '#9adfff', opacity: 0.5 });
}

/** A standing ring of steel, full of light. */
function gate(canvas: Canvas): void {
  canvas.circle(x, y, 400, { fill: canvas.radial(['#3fa9f555', [0.6, '#2b7fc42e'], '#2b7fc400']), blend: 'screen' });
  canvas.circle(x, y, 268, { fill: canvas.radial(['#4f8fbd', [0.35, '#28587f'], [0.8, '#12304b'], '#0a1a2b']) });
  const random = randomOf(11);
  const threads = Array.from({ length: 46 }, () => {
    const turn = random(0, 360);
    // An exponent below 1 pushes the threads outwards: a draw of 0.15 gives a radius of about 79
    // and a draw of 1 gives 246, still inside the bright ring that starts at 254.
    const radius = random(0.15, 1) ** 0.6 * 246;
    return segment(turn, turn + random(10, 70), radius, radius + random(0.8, 2.6));
  });
  canvas.path(threads.join(''), { fill: '#bdeaff', opacity: 0.22 });
  for (const [inner, outer, lamps] of [
    [262, 284, 6],
    [300, 312, 0],
  ] as const) {
    canvas.path(segment(0, 359.9, inner - 4, outer + 4), { fill: line });
    canvas.path(segment(0, 359.9, inner, outer), { fill: canvas.linear(['#8ba5bf', '#3a5068', '#1b2836']) });
    // Twenty notches per lamp, one every 3 degrees: 6 lamps give 120 notches and close the circle,
    // and 0 leaves the outer ring plain.
    for (let turn = 0; turn < lamps * 20; turn++) {
      const at = turn * 3;
      canvas.path(segment(at, at + 0.7, inner + 3, outer - 3), { fill: line, opacity: 0.55 });
    }
  }
  for (const [from, to] of [
    [200, 250],
    [290, 340],
    [20, 70],
    [110, 160],
  ] as const) {
    canvas.path(segment(from, to, 322, 340), {
      fill: canvas.linear(['#52697f', '#1c2a39']),
      stroke: line,
      strokeWidth: 3,
    });
    canvas.path(segment(from + 3, to - 3, 329, 333), { fill: '#ffc65c' });
    canvas.path(segment(from + 3, to - 3, 326, 336), { fill: '#ff9f2e', filter: canvas.blur(5), opacity: 0.5 });
  }
  canvas.path(segment(0, 359.9, 254, 258), { fill: '#d6f5ff' });
  canvas.path(segment(0, 359.9, 249, 263), { fill: '#5cc6ff', filter: canvas.blur(7), opacity: 0.8 });
}

/** Mist over the floor, dust in the light, and dark corners. */
function air(canvas: Canvas): void {
  const random = randomOf(5);
  const mist = canvas.radial(['#8fd3ff40', '#8fd3ff00']);
  canvas.ellipse(x, far.floor + 14, 560, 90, { fill: mist, blend: 'screen' });
  for (let i = 0; i < 90; i++) {
    // Cubing the draw keeps most specks small: 0.5 gives about 1.1, and only draws near 1 approach
    // 3.7.
    const size = random(0, 1) ** 3 * 3 + 0.7;
    canvas.circle(random(60, width - 60), random(260, 1250), size, { fill: '#cdefff', opacity: random(0.08, 0.5) });
  }
  const corners = canvas.radial([[0.45, '#00000000'], '#000000cc'], [0.5, 0.46], 0.72);
  canvas.rect(0, 0, width, height, { fill: corners });
  canvas.rect(0, height - 560, width, 560, { fill: canvas.linear(['#03070e00', [0.55, '#03070ecc'], '#03070ef2']) });
}
