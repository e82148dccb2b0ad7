/*
 * Assembles the arena in the coordinates of ModeSite, where the fight is at the origin, and
 * returns the packed files. The floor's colour is a function of position. Solids, lamps and halos
 * are added to the site first, and pack comes last because it settles and merges what was
 * collected.
 */
import { range } from 'es-toolkit';
import { paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import type { SceneFiles } from '#content/models/kit/stage';
import { tongue } from '../campGear';
import { coats, crack, fade, noise, paintedFloor, ring, stroke } from './floors';
import { ModeSite } from './ModeSite';
import { block, drum, iron, rust, white } from './props';
import { addStands, chevrons, courtLine } from './stands';

const amber = paint(0xa88438);

/**
 * The hypot term adds nothing in the middle and 0.3 at x = 5, so the brown layer depends on
 * distance as well as noise.
 */
const floor = paintedFloor('plates', (x, z) =>
  coats(
    0x7a7e8a,
    [0x74503c, fade(noise(x, z, 1.6) + Math.hypot(x / 5, z / 8) * 0.3, 0.68, 1.05) * 0.7],
    [0x34343c, fade(noise(x + 30, z, 1.2), 0.55, 0.9) * 0.5],
  ),
);

/** The arena: a pit of scarred steel with a cog in its middle, fires at its corners and a crowd around it. */
export function arena(): SceneFiles {
  const site = new ModeSite({
    sun: [0.3, 0.92, -0.1],
    sunColor: [0.36, 0.34, 0.34],
    skyColor: [0.46, 0.48, 0.6],
    groundColor: [0.42, 0.36, 0.4],
  });
  addStands(site, iron, 0xffa030, paint(0x565c6c), [0xd9523c, 0x2f8fa8, 0xe4a12c, 0x5c9a58, 0xe8e2d4, 0x8a5fb8]);
  // Moved before being turned, so each tooth swings round the origin; the other order would stack
  // all twelve at z = 2.2.
  const teeth = range(12).map((tooth) =>
    block(0.5, 0.012, 0.44, amber)
      .move(0, 0, 2.2)
      .turn(0, tooth * 30, 0),
  );
  site.add(ring(1.85, 0.36, amber), ring(0.8, 0.14, amber), ...teeth, ...chevrons(amber));
  site.add(stroke(courtLine(-0.9), 0.08, paint(0xd8d4c8)));
  for (const end of [1, -1]) {
    // The range stops before 4, so the eight tiles run evenly from −2.8 to 2.8.
    for (const x of range(-4, 4))
      site.put([textured(block(0.7, 0.02, 0.6, white), 'hazard')], x * 0.7 + 0.35, end * 7.3);
    for (const x of range(3)) site.put([textured(block(0.7, 0.02, 0.7, white), 'grate')], end * (2.8 + x * 0.7), 0);
    site.put(crack(3 + end, 2.4, 0.08, paint(0x2a2a30), 1), end * 3.4, end * 4.6, end * 90 + 140);
    for (const side of [1, -1]) {
      const fire = [tongue(0.3, 0.7, 0xff7a24).move(0, 0.8, 0), tongue(0.17, 1, 0xffd060).move(0, 0.85, 0)];
      // On top of the fence, behind a team that waits in a row of five.
      site.put([...drum(rust), ...fire], side * 2.9, end * 7.65, 0, 0.9, 0.68);
      site.shine([side * 2.9, 1.9, end * 7.6], 0xff9040, 1.1);
    }
  }
  site.lamp([0, 5, 0], 0xfff0dc, 12, 1);
  return site.pack({ name: 'arena', floor, haze: 0x20243a, lit: [0, 22, 20] });
}
