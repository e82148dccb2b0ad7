/** Parts shared by the two boss camps. */
import { campFrame, campGear, campLength, campWidth } from '#content/maps/camps';
import { chance } from '#content/models/kit/chance';
import type { Daylight } from '#content/models/kit/Scenery';
import { bonfire, logBench, tent } from '../campGear';
import { steps } from './floors';
import { ModeSite, type Spot } from './ModeSite';
import { addLantern, crate, drum, rust, sandbags, tankTrap, tyre } from './props';

export const campExtent = { across: [-18, 18], ahead: [-18, campLength + 30] } as const;
export const campLight = [campLength / 2, 72, 12] as const;

/** Returns the distance from the trail, which winds between the bosses. */
export const offTrail = (x: number, z: number): number => Math.abs(x + Math.cos(((z - 7) * Math.PI) / 5) * 0.9);

/** Spots around the walkable ground, `out` metres beyond its edge. The camera's side stays open. */
export function verge(apart: number, out: number): Omit<Spot, 'far'>[] {
  const random = chance(apart + out);
  const half = campWidth / 2 + out;
  const sides = steps(-10, campLength + out, apart).flatMap((z) =>
    [1, -1].map((side) => ({ x: side * half, z, yaw: side * 90 })),
  );
  const end = steps(apart - half, half, apart).map((x) => ({ x, z: campLength + out, yaw: 0 }));
  return [...sides, ...end].map(({ x, z, yaw }, seed) => ({
    x: x + (random() - 0.5) * 0.6,
    z: z + (random() - 0.5) * apart * 0.5,
    yaw,
    seed,
  }));
}

/** Starts a camp with the hunters' tents and their fire, beside the place where players arrive. */
export function campSite(light: Daylight): ModeSite {
  const site = new ModeSite(light, campFrame);
  const at = (name: keyof typeof campGear) => [campGear[name][0], campGear[name][1]] as const;
  site.put(tent(0), ...at('leftTent'), 60, 0.75);
  site.put(tent(1), ...at('rightTent'), -55, 0.75);
  site.put(bonfire(), ...at('fire'), 0, 0.55);
  site.shine([campGear.fire[0], 0.8, campGear.fire[1]], 0xff9840, 1.2);
  site.put(logBench(), ...at('bench'), 10, 0.8);
  site.put(crate(), ...at('crates'), 30);
  addLantern(site, 3.4, -0.9);
  site.put(sandbags(4), 2.4, -4.2, -12);
  site.put(sandbags(3), -2.6, -4.6, 15);
  site.put(drum(rust), 2.4, -3.4, 0, 0.9);
  site.put(tankTrap(), -1.6, -6, 20, 0.8);
  site.put(tyre(), 1.7, -5.6);
  return site;
}
