import { Vector3 } from 'three';
import type { Item } from '#content/maps/plan';
import { road } from '#content/maps/road';
import type { NodeSource } from '#src/engine/d3/format/index';
import { chance } from '../kit/chance';
import { type Paint, paint } from '../kit/Paints';
import { type Daylight, type Lamp, Scenery } from '../kit/Scenery';
import type { Face, Solid } from '../kit/Solid';
import { packStage, type SceneFiles, type StagePlan } from '../kit/stage';
import type { Module } from '../textures/trim';
import { place } from './place';
import { tile } from './walls';

export interface RoadPlan extends Pick<StagePlan, 'name' | 'fog' | 'sky'> {
  readonly light: Daylight;
  readonly items: readonly Item[];
  readonly makers: Readonly<Record<string, (seed: number) => Solid[]>>;
  readonly lampOf?: (item: Item) => Lamp | undefined;
  /** What lies everywhere, then strips along the road from the widest to the narrowest: half its width, how ragged. */
  readonly ground: Module;
  readonly strips: readonly (readonly [module: Module, half: number, ragged: number])[];
  readonly tints: readonly number[];
  /** Colour of the dashed line. */
  readonly line?: number;
  readonly straight?: boolean;
  readonly more?: readonly NodeSource[];
}

const [near, far] = [-14, 100];
const [left, right] = [-31, 25];

/** A road through the wilds, low towards the camera and high on its other side. */
export function roadScene(plan: RoadPlan): SceneFiles {
  const scenery = new Scenery(plan.light);
  for (const item of plan.items) {
    scenery.add(...place(plan.makers[item.kind]!(item.seed ?? 1), item.x, item.z, item.yaw, item.size));
    const lamp = plan.lampOf?.(item);
    if (lamp) scenery.lamps.push(lamp);
  }
  scenery.settle();
  const { name, fog, sky, more = [] } = plan;
  return packStage({
    name,
    scenery,
    floor: floorOf(plan),
    area: { x: left, z: near, size: far - near },
    detail: 6,
    ground: [
      [-45, -30],
      [30, 110],
    ],
    camera: { pos: [road - 12.9, 14.3, 4.4], rot: [-36, 228, 0], fieldOfView: 40 },
    fog,
    sky,
    part: 20,
    more,
  });
}

function floorOf({ ground, strips, tints, line, straight }: RoadPlan): Face[] {
  const random = chance(4);
  const paints = tints.map((color) => paint(color));
  const any = (): Paint => paints[Math.floor(random() * paints.length)]!;
  const bend = (z: number): number => road + (straight ? 0 : Math.sin(z * 0.08) * 1.2);
  const faces: Face[] = [];
  for (let x = left; x < right; x += 2) {
    for (let z = near; z < far; z += 2) {
      const turned = random() < 0.5;
      const [across, ahead] = turned
        ? [new Vector3(0, 0, 2), new Vector3(2, 0, 0)]
        : [new Vector3(-2, 0, 0), new Vector3(0, 0, 2)];
      faces.push(tile(new Vector3(turned ? x : x + 2, 0.01, z), across, ahead, ground, any()));
    }
  }
  strips.forEach(([module, half, ragged], layer) => {
    const columns = Math.max(1, Math.round(half));
    const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), module);
    const rows = Array.from({ length: (far - near) / 2 + 1 }, (_, row) => {
      const z = near + row * 2;
      const [one, other] = [half + (random() - 0.5) * ragged, half + (random() - 0.5) * ragged];
      return Array.from(
        { length: columns + 1 },
        (_, column) => new Vector3(bend(z) + one - ((one + other) * column) / columns, 0.015 + layer * 0.006, z),
      );
    });
    rows.slice(1).forEach((upper, row) => {
      const lower = rows[row]!;
      for (let column = 0; column < columns; column++) {
        faces.push({
          corners: [lower[column]!, lower[column + 1]!, upper[column + 1]!, upper[column]!],
          paint: any(),
          lift: 0,
          uv: uv!,
        });
      }
    });
  });
  if (line === undefined) return faces;
  for (let z = near + 2; z < far - 4; z += 4.2) {
    if (random() < 0.3) continue;
    faces.push(
      tile(
        new Vector3(bend(z) + 0.08, 0.04, z),
        new Vector3(-0.16, 0, 0),
        new Vector3(bend(z + 1.5) - bend(z), 0, 1.5),
        'plain',
        paint(line),
      ),
    );
  }
  return faces;
}
