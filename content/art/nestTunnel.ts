/*
 * Paints a tunnel in perspective from back to front: walls, floor, hanging growths, eggs and
 * finally a dark vignette over everything. The walls and the floor share `midX` and `horizon`, and
 * their numbers are matched by hand, so moving one means adjusting the other. One generator
 * supplies the growths in turn, which makes their order part of the picture.
 */
import { Canvas, type Drawing } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';

const [width, height] = [680, 600];
const [midX, horizon] = [340, 330];
const [bile, pulse] = ['#a6ec4a', '#ff5a78'];

type Random = ReturnType<typeof randomOf>;

/** A railway tunnel that the swarm has grown over. The boss stands on its track. */
export function nestTunnel(): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(38);
  canvas.rect(0, 0, width, height, { fill: '#0c1517' });
  arches(canvas);
  floor(canvas);
  // One growth per strip of about 31 units, at a random place within it, so they look irregular
  // but leave no wide gap.
  for (let i = 0; i < 22; i++) tendril(canvas, random, (i + random(0, 1)) * (width / 22));
  // The size grows with y, from 0.38 at 400 to about 1.2 at 530, to suggest distance.
  for (const [x, y, size] of [
    [150, 420, 0.55],
    [186, 404, 0.4],
    [520, 416, 0.55],
    [486, 400, 0.38],
    [86, 492, 0.9],
    [30, 530, 1.2],
    [590, 488, 0.85],
    [650, 528, 1.25],
  ] as const) {
    canvas.group({ transform: `translate(${x} ${y}) scale(${size})` }, () => egg(canvas));
  }
  canvas.rect(0, 0, width, height, {
    fill: canvas.radial(['#00000000', [0.55, '#00000000'], `${ink}dd`], [0.5, 0.5], 0.75),
  });
  return canvas.drawing;
}

/** The arches, from the nearest one to the glow at the end of the tunnel. */
function arches(canvas: Canvas): void {
  const walls = ['#1d3034', '#22363a', '#2c353e', '#3d3040', '#582c44', '#8a3450'];
  for (const [depth, fill] of walls.entries()) {
    // Half widths shrink from 400 to about 89. The last arch has its foot near 374, where the
    // floor begins with a half width of 88.
    const half = 400 * 0.74 ** depth;
    const [foot, shoulder] = [horizon + half * 0.5, horizon - half * 0.2];
    const arch = `M${midX - half} ${foot}V${shoulder}A${half} ${half * 0.85} 0 0 1 ${midX + half} ${shoulder}V${foot}Z`;
    canvas.path(arch, { fill, stroke: '#0a1012', strokeWidth: half / 14 });
    canvas.path(arch, { stroke: '#6f9690', strokeWidth: 1.2, opacity: 0.4 });
  }
  canvas.ellipse(midX, horizon - 10, 130, 130, { fill: canvas.radial([`${pulse}cc`, `${pulse}00`]) });
}

function floor(canvas: Canvas): void {
  const far = horizon + 44;
  canvas.path(`M0 ${horizon + 170}L${midX - 88} ${far}H${midX + 88}L${width} ${horizon + 170}V${height}H0Z`, {
    fill: canvas.linear(['#4a2c3c', '#202c2e', '#0e1618']),
  });
  for (let i = 1; i < 10; i++) {
    // The power crowds the sleepers towards the far end: the first lies near y 378, the fifth near
    // 452 and the eighth near 557.
    const near = (i / 9) ** 1.8;
    const half = 34 + 190 * near;
    canvas.rect(midX - half, far + (height - far) * near, 2 * half, 2 + 12 * near, { fill: '#3d3a36', opacity: 0.8 });
  }
  for (const side of [-1, 1]) {
    canvas.path(`M${midX + side * 22} ${far}L${midX + side * 150} ${height}h${side * 12}Z`, { fill: '#8a9aa0' });
  }
  canvas.ellipse(midX, 486, 170, 32, { fill: ink, opacity: 0.55, filter: canvas.blur(10) });
}

/** A tendril on the ceiling. Those near the walls are longer. */
function tendril(canvas: Canvas, random: Random, x: number): void {
  // `midX` is also half the width, so the extra part is zero in the middle and reaches 120 to 300
  // at the walls.
  const long = random(30, 80) + (Math.abs(x - midX) / midX) ** 2 * random(120, 300);
  const [thick, sway] = [random(8, 20), random(-26, 26)];
  const outline = `M${x - thick} 0Q${x + sway} ${long / 2} ${x} ${long}Q${x + sway + thick / 2} ${long / 2} ${x + thick} 0Z`;
  canvas.path(outline, { fill: canvas.linear(['#2a1020', '#8a3450']), stroke: '#16080f', strokeWidth: 1.5 });
  if (random(0, 1) < 0.4) canvas.circle(x, long, 3, { fill: bile, filter: canvas.shadow(0, 0, 4, bile) });
}

/**
 * Drawn around its foot at the origin, so the caller's translation sets where it stands and
 * scaling makes it grow upwards.
 */
function egg(canvas: Canvas): void {
  canvas.ellipse(0, 0, 58, 16, { fill: '#5a2238', stroke: '#1c0a12', strokeWidth: 2 });
  canvas.path('M0 -92C26 -92 40 -52 40 -32C40 -8 22 4 0 4C-22 4 -40 -8 -40 -32C-40 -52 -26 -92 0 -92Z', {
    fill: canvas.radial(['#e4ff9a', [0.4, '#7fb040'], '#24401e'], [0.45, 0.42], 0.6),
    filter: canvas.shadow(0, 0, 10, bile, 0.5),
  });
  canvas.path('M-22 0Q-32 -34 -14 -66M4 4Q12 -22 2 -44M26 -2Q34 -30 20 -60', { stroke: '#5a2238', strokeWidth: 4 });
}
