/*
 * Builds a night picture as one tall Drawing, painting from back to front so that each layer
 * covers the ones before it. The exported function sets the order: sky, moon, clouds and beams
 * first, then rows of towers with the helix between them, then traffic, roof and hero, and last a
 * darkening of the top and the rim. One random source is handed from layer to layer, so an extra
 * or moved draw changes whatever is drawn after it. The constants at the end are palettes for that
 * function, and their colours have to be written as # and six digits.
 */
import { Canvas, type Drawing, type Point, polygon } from './Canvas';
import { randomOf } from './random';

interface CityLight {
  /**
   * Starts the shared random source and also seeds the noise of the clouds and the mist, so one
   * number settles the whole layout.
   */
  seed: number;
  /** Sky colours from the zenith down to the horizon. */
  sky: readonly string[];
  /** Colour of the air: far towers fade into it. */
  haze: string;
  /** The light at the horizon and on the edges of the towers. */
  glow: string;
  /** Colours of the helix in the middle. */
  helix: readonly [string, string];
  /**
   * Earlier colours are picked more often for the windows, and the first one also colours most
   * traffic trails, so the list must not be empty.
   */
  windows: readonly string[];
}

const width = 914;
const height = 1624;
const middle = width / 2;
/**
 * The y where the farthest towers stand. Beams, helix, mist and roof are all placed relative to
 * it, so moving it moves the scene together.
 */
const horizon = 930;
/** The y of the foreground roof. */
const roofline = horizon + 250;

/** Night over the city, seen from a roof: towers in five depths of haze around a tower of light. */
export function city(light: CityLight): Drawing {
  const canvas = new Canvas(width, height);
  // Stars, beams, towers, signs, traffic and roof draw from this in turn. The moon, clouds, helix,
  // mist and hero take nothing from it and can change without shifting the rest.
  const random = randomOf(light.seed);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(light.sky) });
  stars(canvas, random);
  moon(canvas, light);
  canvas.ellipse(middle, horizon - 40, 620, 420, {
    fill: canvas.radial([`${light.glow}cc`, [0.45, `${light.glow}44`], `${light.glow}00`]),
  });
  clouds(canvas, light);
  beams(canvas, light, random);
  // Rows 0 and 1 go behind the helix and rows 2 to 4 in front of it, which sets the helix inside
  // the city. Mist follows rows 1 and 3, so it veils those rows and is itself covered by the next
  // one.
  for (let depth = 0; depth < 5; depth++) {
    if (depth === 2) helix(canvas, light);
    towers(canvas, light, depth, random);
    if (depth === 1 || depth === 3) mist(canvas, light, depth);
  }
  const shine = canvas.radial([`${light.helix[0]}66`, [0.4, `${light.helix[0]}22`], `${light.helix[0]}00`]);
  // Laid over the finished towers with screen, which can only lighten, so the light of the helix
  // seems to spill onto the rows in front of it.
  canvas.ellipse(middle, horizon - 160, 430, 470, { fill: shine, blend: 'screen' });
  traffic(canvas, light, random);
  roof(canvas, light, random);
  hero(canvas, light);
  canvas.rect(0, 0, width, 300, { fill: canvas.linear(['#02040a99', '#02040a00']) });
  const vignette = canvas.radial(
    [
      [0.6, '#00000000'],
      [1, '#00000099'],
    ],
    [0.5, 0.5],
    0.78,
  );
  // Comes after everything else, so the hero and the roof are darkened towards the corners too.
  canvas.rect(0, 0, width, height, { fill: vignette });
  return canvas.drawing;
}

type Random = ReturnType<typeof randomOf>;

function stars(canvas: Canvas, random: Random): void {
  for (let i = 0; i < 190; i++) {
    // The fourth power keeps most stars tiny: a draw of 0.5 gives 0.0625 * 1.7 + 0.35, about 0.46,
    // while the largest possible radius is 2.05.
    const size = random(0, 1) ** 4 * 1.7 + 0.35;
    canvas.circle(random(0, width), random(0, 700), size, { fill: '#dcebff', opacity: random(0.2, 0.95) });
  }
}

/** A large, pale moon behind the clouds, lit from the upper right. */
function moon(canvas: Canvas, { glow, helix: [, warm] }: CityLight): void {
  const [x, y, radius] = [690, 330, 150];
  const halo = canvas.radial([
    [0.5, `${glow}55`],
    [0.7, `${glow}18`],
    [1, `${glow}00`],
  ]);
  canvas.circle(x, y, radius * 2, { fill: halo, blend: 'screen' });
  // The matrix turns noise into the opacity of dark blue patches: 2.6 * noise - 1.1, so noise
  // below about 0.42 leaves no mark. The composite step trims the patches to the disc before they
  // are merged over it. The noise seed is fixed, so the marks are the same in each palette.
  const marks = canvas.filter(
    `<feTurbulence type="fractalNoise" baseFrequency="0.018" numOctaves="4" seed="7" result="n"/>
     <feColorMatrix in="n" type="matrix" values="0 0 0 0 0.05  0 0 0 0 0.1  0 0 0 0 0.2  2.6 0 0 0 -1.1" result="c"/>
     <feComposite in="c" in2="SourceGraphic" operator="in" result="d"/>
     <feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="d"/></feMerge>`,
  );
  // The group is blended as a whole. Black adds nothing under screen, so the part shaded by the
  // second circle melts into the sky instead of showing as a dark disc.
  canvas.group({ blend: 'screen' }, () => {
    canvas.circle(x, y, radius, {
      fill: canvas.linear([mix(glow, '#ffffff', 0.55), mix(glow, warm, 0.25)]),
      filter: marks,
    });
    // The gradient is centred at the upper right of the disc, so the black gathers at the lower
    // left.
    canvas.circle(x, y, radius, {
      fill: canvas.radial(
        [
          [0.42, '#00000000'],
          [0.95, '#000000'],
        ],
        [0.68, 0.3],
        0.78,
      ),
    });
  });
}

/** Torn clouds, lit from the city below. */
function clouds(canvas: Canvas, { glow, seed }: CityLight): void {
  // Limits the filter region to the rect itself. The SVG default would reach a tenth of the size
  // further on each side.
  const area = 'x="0" y="0" width="100%" height="100%"';
  // Cuts holes into a filled rect: its opacity becomes strength * noise - threshold, clamped to 0
  // and 1. With 3.4 and 1.35 the cloud is gone where the noise is below about 0.40 and solid above
  // about 0.69. The scale holds the x and y frequencies, and the lower x value stretches the
  // shapes sideways.
  const noise = (scale: string, strength: number, threshold: number) =>
    canvas.filter(
      `<feTurbulence type="fractalNoise" baseFrequency="${scale}" numOctaves="5" seed="${seed}" result="n"/>
       <feColorMatrix in="n" type="matrix" values="0 0 0 0 1  0 0 0 0 1  0 0 0 0 1  ${strength} 0 0 0 ${-threshold}" result="c"/>
       <feComposite in="SourceGraphic" in2="c" operator="in"/>`,
      area,
    );
  const dark = canvas.linear(['#02040a00', [0.3, '#03060dcc'], [0.7, '#060a1499'], '#060a1400']);
  canvas.rect(0, 60, width, 760, { fill: dark, filter: noise('0.0026 0.0085', 3.4, 1.35) });
  const lit = canvas.linear([`${glow}00`, [0.45, `${glow}66`], [0.8, `${glow}cc`], `${glow}00`]);
  // Starts 200 lower than the dark layer and uses screen, so the glow lies on the lower part of
  // the clouds and brightens what is beneath.
  canvas.rect(0, 260, width, 760, { fill: lit, filter: noise('0.0031 0.011', 3.2, 1.5), blend: 'screen' });
}

/**
 * Searchlights that start 6 wide at the horizon and open to between 40 and 120 at the top. The
 * skyline drawn afterwards hides their feet.
 */
function beams(canvas: Canvas, { glow }: CityLight, random: Random): void {
  const soft = canvas.blur(9);
  for (let i = 0; i < 7; i++) {
    const x = random(40, width - 40);
    const lean = random(-260, 260);
    const spread = random(20, 60);
    const shape: Point[] = [
      [x - 3, horizon],
      [x + 3, horizon],
      [x + lean + spread, random(120, 380)],
      [x + lean - spread, 200],
    ];
    // Follows the lean of the beam, so the light fades along its length and is gone at y 220,
    // before the blunt upper end could show.
    const fade = canvas.between([x, horizon], [x + lean, 220], [`${glow}88`, `${glow}00`]);
    canvas.path(polygon(shape), { fill: fade, filter: soft, blend: 'screen', opacity: random(0.25, 0.6) });
  }
}

/** Two strands of light that turn around each other, with rungs between them. */
function helix(canvas: Canvas, { helix: [cold, warm] }: CityLight): void {
  const top = 120;
  const bottom = horizon + 20;
  // The x of a strand at height y. The swing grows from 66 * 0.35, about 23, at the top to 66 near
  // the ground. One full turn takes 2π * 66, about 415, so the height of 830 holds two turns. A
  // phase of π mirrors the strand about the middle.
  const turn = (y: number, phase: number) => {
    const taper = 0.35 + 0.65 * ((y - top) / (bottom - top));
    return middle + Math.sin((y - top) / 66 + phase) * 66 * taper;
  };
  const strand = (phase: number) => {
    const points: string[] = [];
    // Steps of 6 are short enough for straight pieces to look like a curve. The last point is at
    // 948, as 830 is not a multiple of 6.
    for (let y = top; y <= bottom; y += 6) points.push(`${turn(y, phase).toFixed(1)} ${y}`);
    return `M${points.join('L')}`;
  };
  canvas.ellipse(middle, 540, 250, 560, {
    fill: canvas.radial([`${cold}77`, [0.4, `${cold}2a`], `${cold}00`]),
    blend: 'screen',
  });
  const fade = (color: string) =>
    canvas.between([0, top], [0, bottom], [`${color}00`, [0.16, `${color}cc`], [0.6, color], color]);
  const [near, far] = [canvas.blur(14), canvas.blur(4)];
  let rungs = '';
  // Both ends come from the same function as the strands, so each rung meets them exactly and
  // shrinks to nothing where they cross.
  for (let y = top + 30; y < bottom; y += 17) {
    rungs += `M${turn(y, 0).toFixed(1)} ${y}L${turn(y, Math.PI).toFixed(1)} ${y}`;
  }
  canvas.path(rungs, { stroke: fade(cold), strokeWidth: 2, opacity: 0.55 });
  // Each strand is stroked three times, from a wide blur to a thin white core. The second strand
  // is painted last and therefore lies on top at the crossings.
  for (const [phase, color] of [
    [0, cold],
    [Math.PI, warm],
  ] as const) {
    const path = strand(phase);
    canvas.path(path, { stroke: fade(color), strokeWidth: 26, filter: near, opacity: 0.75, blend: 'screen' });
    canvas.path(path, { stroke: fade(color), strokeWidth: 9, filter: far, blend: 'screen' });
    canvas.path(path, { stroke: fade('#ffffff'), strokeWidth: 3 });
  }
  let nodes = '';
  // Starts two rungs below the first one (150 + 2 * 17 = 184) and moves two rungs at a time, so
  // the dots sit on rung ends. Change the numbers of both loops together.
  for (let y = top + 64; y < bottom; y += 34) {
    for (const phase of [0, Math.PI])
      nodes += `M${(turn(y, phase) - 3.4).toFixed(1)} ${y}a3.4 3.4 0 1 0 6.8 0a3.4 3.4 0 1 0 -6.8 0`;
  }
  canvas.path(nodes, { fill: '#ffffff' });
}

/** One row of towers. `depth` 0 is the farthest. */
function towers(canvas: Canvas, light: CityLight, depth: number, random: Random): void {
  const near = depth / 4;
  // Nearer rows stand lower: the ground is at 930 for depth 0, about 1039 for depth 2 and 1260 for
  // depth 4, where the roof covers it.
  const ground = horizon + near ** 1.6 * 330;
  const body = mix(light.haze, '#04070e', 0.25 + near * 0.72);
  // One path per window colour collects all windows of the row, so thousands of small rects become
  // a few shapes.
  const windows = light.windows.map(() => '');
  let [bodies, sides, edges, lamps] = ['', '', '', ''];
  let x = -30 - random(0, 40);
  // The widest overlap is smaller than the narrowest tower at each depth, so x always grows and
  // the loop ends.
  while (x < width + 20) {
    const across = random(34, 62) * (1 + near * 1.5);
    const aside = Math.abs(x + across / 2 - middle) / middle;
    // Leaves a gap in the skyline for the helix. In the near rows the factor is 0.25 in the middle
    // and 1.3 at the edges; in the two far rows it only runs from 0.75 to 1.2.
    const valley = depth < 2 ? 0.75 + aside * 0.45 : 0.25 + aside ** 1.3 * 1.05;
    const tall = random(260, 560) * valley * (1 + near * 0.42);
    const top = ground - tall;
    bodies += tower(x, top, across, ground + 300, random);
    // The lit edge is the one that faces the middle, where the light stands. The shaded strip
    // below goes on the opposite side.
    edges += `M${x + (x < middle ? across : 0)} ${top + 8}V${ground}`;
    if (random(0, 1) > 0.55) {
      const mast = x + across * random(0.3, 0.7);
      const tip = top - random(30, 90) * (0.6 + near);
      bodies += `M${mast - 1.2} ${top + 4}L${mast - 0.5} ${tip}h1L${mast + 1.2} ${top + 4}Z`;
      lamps += `M${mast - 2} ${tip}a2 2 0 1 0 4 0a2 2 0 1 0 -4 0`;
    }
    const size = 1.5 + near * 1.7;
    const pitch = size * 2.6;
    const busy = random(0.08, 0.36);
    const side = across * 0.24;
    // Begins 0.46 of the width below the top because the lowest shoulder of a crown is at 0.44. A
    // higher start would paint shade onto open sky, and the same holds for the windows at 0.5.
    sides += `M${x < middle ? x : x + across - side} ${top + across * 0.46}h${side}V${ground + 300}h-${side}Z`;
    for (let row = top + across * 0.5; row < ground + 60; row += pitch * 1.25) {
      // About one floor in seven is almost fully lit; the others share the share of lit windows
      // drawn for this tower.
      const lit = random(0, 1) > 0.86 ? 0.85 : busy;
      for (let column = x + 7; column < x + across - 7; column += pitch) {
        if (random(0, 1) > lit) continue;
        // The power favours the low indexes: with four colours and even draws, the first gets
        // about 44 percent of the windows and the last about 16.
        const color = Math.floor(random(0, 1) ** 1.7 * windows.length);
        windows[color] +=
          `M${column.toFixed(1)} ${row.toFixed(1)}h${size.toFixed(1)}v${(size * 1.35).toFixed(1)}h-${size.toFixed(1)}z`;
      }
    }
    // A negative gap lets neighbours overlap, so the row does not look evenly spaced.
    x += across + random(-8, 16) * (1 + near);
  }
  canvas.path(bodies, { fill: canvas.between([0, ground - 620], [0, ground], [mix(body, '#02040a', 0.35), body]) });
  canvas.path(sides, { fill: '#000208', opacity: 0.34 });
  canvas.path(edges, { stroke: light.glow, strokeWidth: 1 + near, opacity: 0.5 - near * 0.2, blend: 'screen' });
  for (const [i, path] of windows.entries()) canvas.path(path, { fill: light.windows[i], opacity: 0.4 + near * 0.5 });
  if (depth > 1) signs(canvas, light, ground, near, random);
  canvas.path(lamps, { fill: '#ff5a4a', opacity: 0.9 });
  // Haze in front of the row thickens towards its foot. It weakens from 0.78 for the farthest row
  // to 0.28 for the nearest, which gives the depth.
  const air = canvas.between([0, ground - 330], [0, ground + 40], [`${light.haze}00`, light.haze]);
  canvas.rect(0, ground - 330, width, 380, { fill: air, opacity: 0.78 - near * 0.5 });
}

/**
 * Returns the closed outline of one tower with one of four crowns: flat, slanted, stepped or
 * bevelled. The crown takes a single random draw. No shoulder lies lower than two steps, 0.44 of
 * the width, and the shade and windows of the caller rely on that.
 */
function tower(x: number, top: number, across: number, bottom: number, random: Random): string {
  const kind = Math.floor(random(0, 4));
  const right = x + across;
  const step = across * 0.22;
  const crowns = [
    `M${x} ${bottom}V${top}H${right}V${bottom}Z`,
    `M${x} ${bottom}V${top + step * 2}L${right} ${top}V${bottom}Z`,
    `M${x} ${bottom}V${top + step * 2}H${x + step}V${top}H${right - step}V${top + step * 2}H${right}V${bottom}Z`,
    `M${x} ${bottom}V${top + step}L${x + step} ${top}H${right - step}L${right} ${top + step}V${bottom}Z`,
  ];
  return crowns[kind]!;
}

/** Upright strips of coloured light on some of the towers. */
function signs(canvas: Canvas, light: CityLight, ground: number, near: number, random: Random): void {
  const soft = canvas.blur(6);
  const colors = [...light.helix, light.glow];
  for (let i = 0; i < 6; i++) {
    // Alternates between the right and left side and keeps to the outer 290 units, so no sign
    // covers the helix.
    const side = i % 2 ? random(20, 290) : random(width - 290, width - 20);
    const [y, tall, wide] = [ground - random(150, 380), random(50, 130), 3 + near * 5];
    const fill = colors[i % colors.length]!;
    canvas.rect(side, y, wide, tall, { fill, filter: soft, blend: 'screen' });
    canvas.rect(side, y, wide, tall, { fill: mix(fill, '#ffffff', 0.45), opacity: 0.9 });
  }
}

/** Light trails of the traffic between the towers. */
function traffic(canvas: Canvas, light: CityLight, random: Random): void {
  const soft = canvas.blur(2.4);
  for (let i = 0; i < 15; i++) {
    const y = random(horizon - 330, horizon + 170);
    const from = random(-80, width - 80);
    const to = from + random(90, 300);
    const path = `M${from} ${y}Q${(from + to) / 2} ${y - random(-22, 22)} ${to} ${y + random(-30, 30)}`;
    // Each third trail is red like tail lights, 5 of the 15; the rest take the first window
    // colour.
    const color = i % 3 ? light.windows[0]! : '#ff6a5a';
    // Runs from transparent to full colour, so each trail has a faint tail and a bright head on
    // the right.
    const fade = canvas.between([from, 0], [to, 0], [`${color}00`, color]);
    canvas.path(path, { stroke: fade, strokeWidth: 4, filter: soft, blend: 'screen', opacity: 0.8 });
    canvas.path(path, { stroke: fade, strokeWidth: 1.4 });
  }
}

/** Banks of mist that hide the bases of the towers. */
function mist(canvas: Canvas, { glow, haze, seed }: CityLight, depth: number): void {
  // Gives 850 for the bank after row 1 and 950 for the one after row 3. Adding the depth to the
  // noise seed keeps the two from having the same shape.
  const y = horizon - 130 + depth * 50;
  const drift = canvas.filter(
    `<feTurbulence type="fractalNoise" baseFrequency="0.004 0.016" numOctaves="4" seed="${seed + depth}" result="n"/>
     <feColorMatrix in="n" type="matrix" values="0 0 0 0 1  0 0 0 0 1  0 0 0 0 1  3 0 0 0 -1.15" result="c"/>
     <feComposite in="SourceGraphic" in2="c" operator="in"/>`,
    'x="0" y="0" width="100%" height="100%"',
  );
  const fill = canvas.linear([`${glow}00`, [0.5, mix(haze, glow, 0.5)], `${glow}00`]);
  canvas.rect(0, y, width, 330, { fill, filter: drift, opacity: 0.6 });
}

/** The wet roof on which the hero stands. */
function roof(canvas: Canvas, light: CityLight, random: Random): void {
  // Left open on purpose: the fill and the clip close it along the bottom of the picture, while
  // the rim strokes just this upper line. The raised part from 330 to 590 is where the hero
  // stands.
  const edge = `M0 ${roofline + 52}L296 ${roofline + 30}L330 ${roofline}H590L632 ${roofline + 32}L${width} ${roofline + 56}`;
  canvas.path(`${edge}V${height}H0Z`, {
    fill: canvas.between([0, roofline], [0, height], ['#0b1626', '#050a13', '#020408']),
  });
  const [cold, warm] = light.helix;
  // Blurs far more sideways than up and down, which turns the small rects into streaks on a wet
  // surface.
  const soft = canvas.blur('26 5');
  // Without the clip the blurred reflections would spill over the edge onto the city.
  canvas.group({ clip: canvas.clip(`${edge}V${height}H0Z`) }, () => {
    const pool = canvas.radial([`${cold}cc`, [0.5, `${cold}33`], `${cold}00`]);
    canvas.ellipse(middle, roofline + 54, 330, 90, { fill: pool, blend: 'screen' });
    for (let i = 0; i < 52; i++) {
      const y = random(roofline + 34, height);
      const wide = random(24, 150);
      const color = [cold, warm, light.glow, '#ffffff'][i % 4]!;
      const x = middle + random(-1, 1) * 330 - wide / 2;
      canvas.rect(x, y, wide, random(1.5, 4), {
        fill: color,
        filter: soft,
        opacity: random(0.25, 0.8),
        blend: 'screen',
      });
    }
    // Seams that fan out towards the viewer: the one at 200 starts 124 from the middle and ends
    // 380 from it at the bottom.
    for (const x of [-420, -200, 0, 200, 420]) {
      canvas.path(`M${middle + x * 0.62} ${roofline}L${middle + x * 1.9} ${height}`, {
        stroke: '#000000',
        strokeWidth: 3,
        opacity: 0.5,
      });
    }
  });
  const ends = `${light.glow}22`;
  const rim = canvas.between([0, 0], [width, 0], [ends, `${light.glow}cc`, [0.5, '#ffffff'], `${light.glow}cc`, ends]);
  canvas.path(edge, { stroke: rim, strokeWidth: 2.4 });
}

/** The hero seen from behind, with a windblown coat and a blade of light. */
function hero(canvas: Canvas, light: CityLight): void {
  const [cold, warm] = light.helix;
  // The feet are at y 196 of the figure, so they land at 196 * 1.18 - 216, about 15 below the edge
  // of the roof. Change scale and offset together.
  const transform = `translate(${middle - 62} ${roofline - 216}) scale(1.18)`;
  const figure =
    'M50 3C57 3 61 8 61 15C61 20 59 24 56 27L57 32C66 33 75 36 78 42C81 50 82 60 85 70L89 92L84 97L78 93L73 72L70 62' +
    'L69 84C74 98 82 112 98 122C108 128 118 128 126 124C118 137 102 142 88 139C92 146 92 152 90 158C82 152 76 146 72 140' +
    'L74 168L76 190L84 196H64L61 168L56 134L52 134L46 166L42 196H22L31 189L35 164L37 132C33 142 28 150 20 156' +
    'C21 132 27 108 32 86L31 64L27 74L21 93L22 101L15 104L12 95L19 68C21 56 22 46 26 41C30 36 38 33 45 32L45 27' +
    'C41 24 39 20 39 15C39 11 41 7 44 5L42 0L48 3Z';
  canvas.group({ transform }, () => {
    const [wide, near] = [canvas.blur(9), canvas.blur(2.5)];
    const blade = 'M86 92L92 90L140 176L137 181Z';
    canvas
      .path(blade, { fill: warm, filter: wide, blend: 'screen' })
      .path(blade, { fill: warm, filter: near, blend: 'screen' });
    canvas.path(blade, { fill: '#fff6e0' });
    // A blurred copy under the dark figure leaves a cold halo around its outline.
    canvas.path(figure, { fill: cold, filter: wide, opacity: 0.5 });
    canvas.path(figure, { fill: '#03060c', stroke: canvas.linear([cold, `${cold}88`, `${cold}22`]), strokeWidth: 1.6 });
    canvas.path('M50 33V84M37 40L50 52L64 40M36 86H68', { stroke: cold, strokeWidth: 0.9, opacity: 0.55 });
  });
}

/**
 * Blends two colours channel by channel; a share of 0 gives the first and 1 the second. Black to
 * white at 0.55 gives 140 per channel, so #8c8c8c. Both need six digits, since a short form leaves
 * the blue part empty and gives NaN. Padding keeps small values at two digits, so 5 becomes 05.
 */
function mix(from: string, to: string, share: number): string {
  const parts = [1, 3, 5].map((at) => {
    const [a, b] = [from, to].map((color) => Number.parseInt(color.slice(at, at + 2), 16)) as [number, number];
    return Math.round(a + (b - a) * share)
      .toString(16)
      .padStart(2, '0');
  });
  return `#${parts.join('')}`;
}

export const violetNight: CityLight = {
  seed: 29,
  sky: ['#05030f', '#12082c', '#33135c', '#7a2f86', '#43205e', '#140a20'],
  haze: '#4a2470',
  glow: '#e27bff',
  helix: ['#b06bff', '#5fe6ff'],
  windows: ['#ffc7f0', '#ffe3c0', '#9fd8ff', '#ff8fae'],
};

/**
 * The helix pair goes by position, not by hue: the drawing code calls the first colour cold and
 * the second warm, while here the first is gold and the second blue.
 */
export const dawn: CityLight = {
  seed: 47,
  sky: ['#04101c', '#0a2740', '#2a5a74', '#d98a4a', '#8a4a34', '#1a1418'],
  haze: '#5d4a52',
  glow: '#ffb066',
  helix: ['#ffc25e', '#6fe3ff'],
  windows: ['#ffdf9e', '#fff4d6', '#ffb877', '#a8e4ff'],
};

export const blueNight: CityLight = {
  seed: 11,
  sky: ['#030612', '#071029', '#10305c', '#2c6f9e', '#1b3f63', '#0a1526'],
  haze: '#1d4a74',
  glow: '#5ec8ff',
  helix: ['#3fd0ff', '#ffb454'],
  windows: ['#ffd79a', '#fff1d0', '#9fe0ff', '#ff9d6b'],
};
