/*
 * Builds a mirrored hall in which two rows of crystals lead rays to a large crystal at the back.
 * For each side the function first works out the points where light meets the prisms, then sets
 * down prism, light and ray from that list, so all three agree. Colours come from one short
 * spectrum, shifted by side. Casings that grow with distance and a wall behind them close the
 * view.
 */
import { range } from 'es-toolkit';
import { glowing, paint } from '#content/models/kit/Paints';
import { lathe, type Point } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { addForceField, addRay, alloy, casing, hexPlates } from './energy';
import { coats, fade, paintedFloor } from './floors';
import { ModeSite } from './ModeSite';
import { addSparks, block, crystal, pick } from './props';

const FIELD = 0xb068ff;
const spectrum = [0xff70c0, 0x60d8ff, 0xc890ff, 0x70ffd0];

const floor = paintedFloor('plain', (x, z) =>
  coats(0xc080ff, [0x60e0ff, fade(Math.sin(z * 0.5 + x * 0.4), -0.6, 0.6)], [0x241c48, fade(Math.abs(x), 4.5, 6)]),
);

/**
 * One plinth serves all prisms. Its top is at 0.46, and a crystal moved up by 0.5 reaches 0.1
 * below its own origin, so it stands slightly sunk and shows no gap.
 */
const plinth = lathe(
  [
    [0.62, 0],
    [0.56, 0.3],
    [0.36, 0.46],
  ],
  [casing, alloy],
  6,
  { crease: 20 },
);

/** The barrier's middle zone: a gallery in which prisms pass the beam on. */
export function prismHall(): SceneFiles {
  const site = new ModeSite({
    sun: [0.2, 0.92, -0.3],
    sunColor: [0.3, 0.3, 0.38],
    skyColor: [0.54, 0.52, 0.7],
    groundColor: [0.46, 0.38, 0.62],
  });
  site.add(...hexPlates((x) => paint(Math.abs(x) < 2.2 ? 0x7470a4 : 0x484474)));
  addForceField(site, 10, FIELD);
  // Half the height of the large crystal: it starts at 0.8 and is 3.2 high. The rays of both sides
  // end here.
  const top: Point = [0, 2.4, 9];
  site.put([plinth.scale(1.8), crystal(0.7, 3.2, 0xe0c8ff).move(0, 0.8, 0)], 0, 9);
  site.shine(top, 0xd8b0ff, 1.8);
  for (const side of [1, -1]) {
    const prisms = [
      [2.6, -5.6, 0.8],
      [4.2, -1.4, 1.2],
      [4.5, 2.6, 1.8],
      [4.3, 6.4, 2.4],
    ] as const;
    // All points are needed before the loop, because each ray aims at the next prism. A height of
    // 1.8 gives a focus at 1.48, inside a crystal that spans about 0.4 to 2.3.
    const foci = prisms.map(([x, z, height]): Point => [side * x, 0.4 + height * 0.6, z]);
    prisms.forEach(([x, z, height], index) => {
      const color = pick(spectrum, index + side + 1);
      site.put([plinth, crystal(0.2 + height * 0.08, height, color).move(0, 0.5, 0)], side * x, z);
      site.shine(foci[index]!, color, 0.9);
      // Index 0 sends no ray. Prisms 1 and 2 aim at their successor, and the last one finds none
      // and falls back to top, which gives three rays per side.
      if (index) addRay(site, foci[index]!, foci[index + 1] ?? top, color);
    });
    for (const bay of range(9)) {
      // Casings rise from 1 metre near the camera to the limit of 5 at the sixth bay. The mirror
      // is 0.6 shorter and starts 0.3 up, which leaves an equal border above and below.
      const height = Math.min(5, 1 + bay * 0.8);
      const mirror = block(1.7, height - 0.6, 0.1, glowing(pick(spectrum, bay)))
        .move(0, 0.3, -0.3)
        .lift(-0.45);
      site.put([block(2.3, height, 0.6, casing, 0.1), mirror], side * 5.7, bay * 2.3 - 6, side * 70);
    }
  }
  site.add(block(24, 9, 1, paint(0x2c2450)).move(0, 0, 13));
  addSparks(site, 36, 0xd8b0ff);
  return site.pack({ name: 'prismHall', floor, haze: 0x1c1438, lit: [5, 32, 8] });
}
