/*
 * Builds a long gorge with a small crater at each of the stands in campStands. The floor and the
 * props read the same list, so a stand that moves takes its scorched ground, rocks, cracks,
 * crystals and banner along. What lines the trail comes from verge, in rows that grow larger with
 * their distance from it.
 */
import { range } from 'es-toolkit';
import { campStands } from '#content/maps/camps';
import { glowing, paint } from '#content/models/kit/Paints';
import type { SceneFiles } from '#content/models/kit/stage';
import { banner } from '../campGear';
import { campExtent, campLight, campSite, offTrail, verge } from './camp';
import { coats, crack, fade, noise, paintedFloor } from './floors';
import {
  cactus,
  crag,
  crystals,
  pebble,
  pick,
  ribcage,
  sandbags,
  sandstone,
  skull,
  strew,
  tankTrap,
  tuft,
} from './props';

const slag = paint(0x5c4238);

const floor = paintedFloor(
  'sand',
  (x, z) => {
    // Distance to the nearest stand, so that craters close together merge instead of adding up.
    const fromBoss = Math.min(...campStands.map(([across, ahead]) => Math.hypot(x - across, z - ahead)));
    // The crater comes last and covers the trail. Noise can only shrink it: beyond 2.9 m there is
    // no scorch, and within 0.4 m it is at its full 0.9.
    return coats(
      0xd09c64,
      [0xb07c50, fade(noise(x, z, 2), 0.45, 0.65)],
      [0xdcb078, fade(offTrail(x, z) + noise(x, z, 0.8), 1.6, 1.2)],
      [0x543830, fade(fromBoss + noise(x, z, 0.7) * 1.2, 2.9, 1.6) * 0.9],
    );
  },
  campExtent,
);

/**
 * These are functions, so that each spot on the verge builds its own prop. The cactus is listed
 * twice to come up more often.
 */
const relics = [cactus, tankTrap, () => sandbags(3), cactus, ribcage, () => skull()];

/** The camp of the world bosses: a gorge with a small crater for each of them. */
export function huntersCamp(): SceneFiles {
  const site = campSite({
    sun: [0.5, 0.78, -0.3],
    sunColor: [0.7, 0.56, 0.38],
    skyColor: [0.5, 0.48, 0.56],
    groundColor: [0.56, 0.42, 0.3],
  });
  campStands.forEach(([x, z], stand) => {
    // Nine rocks at 40 degrees close a ring 1.9 m out. The odd indexes add four cracks on the
    // diagonals, short enough at 1.7 m to end inside it.
    for (const index of range(9)) {
      site.put([crag([0.42, 0.28, 0.24], slag, stand + index).move(0, 0, 1.9)], x, z, index * 40);
      if (index % 2) site.put(crack(index + stand, 1.7, 0.12, glowing(0xff8a30)), x, z, index * 45);
    }
    // Crystals go to the stand's own side of the trail and the banner to the opposite one. This
    // relies on x not being 0, which would put both on the centre line.
    site.put(crystals(0xff7a24, stand), x * 1.75, z + 1.2);
    site.shine([x * 1.75, 0.7, z + 1.2], 0xff7a24, 0.8);
    site.put(banner(), -x * 1.9, z + 1, 0, 0.65);
  });
  for (const { x, z, yaw, seed } of verge(3.4, 0.6))
    if (z > 5) site.put(pick(relics, seed)(), x, z, yaw + seed * 9, 0.9);
  for (const [apart, out, size] of [
    [2.6, 3, 1.7],
    [4.6, 6.6, 3.4],
  ] as const) {
    for (const { x, z, yaw, seed } of verge(apart, out)) {
      site.put([crag([1.1, 1.2 + (seed % 3) * 0.3, 1], pick(sandstone, seed), seed)], x, z, yaw, size);
    }
  }
  strew(site, 220, (seed) => (seed % 4 ? [pebble(pick(sandstone, seed), seed)] : tuft(paint(0xb8a050))), [-8, 54]);
  return site.pack({ name: 'huntersCamp', floor, haze: 0xd8a478, lit: campLight });
}
