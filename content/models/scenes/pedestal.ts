/*
 * Builds a round plinth, lights it and packs it with a camera, a beam of light and drifting motes
 * into one string. The plinth is a stack of lathed rings whose top face lies at about y 0, so
 * things placed at height 0 stand on it. The solids and the lamp go into the scenery first, then
 * it is settled, and only then are its nodes taken for the scene.
 */
import { type NodeSource, packScene } from '#src/engine/d3/format/index';
import { cloud, fading, shineOf } from '../effects/parts';
import { beam, shining } from '../kit/light';
import { glowing, paint } from '../kit/Paints';
import { Scenery } from '../kit/Scenery';
import { box, lathe, type Solid } from '../kit/Solid';

/**
 * The steel, dark, amber and cyan here differ from the paints of the same names in paints.ts, so
 * importing those would recolour the plinth.
 */
const stone = paint(0x56657a);
const steel = paint(0x8fa0b4);
const dark = paint(0x2a3442);
const amber = glowing(0xffb640);
const cyan = glowing(0x6fe4ff);

/** Characters stand on its top face. */
const plinth: readonly Solid[] = [
  lathe(
    [
      [1.42, -0.42],
      [1.46, -0.38],
      [1.46, -0.3],
      [1.34, -0.24],
    ],
    [dark, stone, steel],
    36,
    { crease: 30 },
  ),
  lathe(
    [
      [1.345, -0.23],
      [1.345, -0.19],
    ],
    amber,
    36,
    { caps: 'none' },
  ),
  lathe(
    [
      [1.3, -0.25],
      [1.3, -0.14],
      [1.24, -0.07],
      [1.06, -0.05],
    ],
    [stone, steel, steel],
    36,
    { crease: 30 },
  ),
  lathe(
    [
      [1.06, -0.05],
      [1.0, -0.046],
    ],
    cyan,
    36,
    { caps: 'none' },
  ),
  lathe(
    [
      [1.0, -0.046],
      [0.98, -0.012],
      [0.94, 0],
      [0.02, 0.002],
    ],
    [dark, steel, stone],
    36,
    { crease: 30 },
  ),
  lathe(
    [
      [0.62, 0.003],
      [0.58, 0.004],
    ],
    amber,
    36,
    { caps: 'none' },
  ),
  ...[0, 45, 90, 135, 180, 225, 270, 315].map((angle) =>
    box(0.24, 0.16, 0.12, dark, 0.03).move(0, -0.32, 1.46).turn(0, angle, 0),
  ),
  ...[0, 45, 90, 135, 180, 225, 270, 315].map((angle) =>
    box(0.1, 0.03, 0.13, amber).move(0, -0.31, 1.475).turn(0, angle, 0),
  ),
];

/** The scene in which screens show heroes: a lit plinth on a transparent background. */
export function pedestal(): string {
  const scenery = new Scenery({
    sun: [-0.4, 0.75, 0.52],
    sunColor: [0.62, 0.58, 0.5],
    skyColor: [0.6, 0.68, 0.82],
    groundColor: [0.4, 0.42, 0.5],
  });
  scenery.add(...plinth);
  // A warm lamp in front of the plinth, on the camera's side, since the camera stands at z 7.5.
  scenery.lamps.push({ at: [0, 1.4, 1.6], color: 0xffe0b0, reach: 3.4, strength: 0.5 });
  // Comes after the last solid and lamp have been added and before nodes is called below.
  scenery.settle();
  // The beam starts at radius 1.02, just outside the inner cyan ring, and widens to 1.14 at height
  // 1.5.
  const light: NodeSource = {
    name: 'light',
    geometry: beam(
      [
        [1.02, 0, 0.3],
        [1.08, 0.5, 0.12],
        [1.14, 1.5, 0],
      ],
      0x3f9cd8,
      40,
    ),
    material: shining(),
  };
  // The scene's own light is black and its ambient is white, so the sun, sky and ground colours
  // given to the scenery above are the ones that shade the plinth.
  return packScene(
    {
      name: 'character_gene',
      children: [
        { name: 'MainCamera', pos: [0.1, 1, 7.5], camera: { fieldOfView: 35, near: 0.3, far: 60 } },
        ...scenery.nodes(100),
        light,
        cloud(
          'motes',
          shineOf('dot'),
          {
            rate: 9,
            max: 24,
            shape: 'ring',
            extent: 1.05,
            speed: 0,
            gravity: -0.35,
            life: [1.6, 2.8],
            size: [0.03, 0.075],
            colors: fading(0xcdf2ff, 0x5ac8ff),
          },
          { pos: [0, 0.02, 0] },
        ),
      ],
    },
    { ambient: [1, 1, 1], light: { color: [0, 0, 0], direction: [0, -1, 0] } },
  );
}
