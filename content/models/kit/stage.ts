import { BufferAttribute, Color, SphereGeometry } from 'three';
import { type ClipSource, type NodeSource, packScene } from '#src/engine/d3/format/index';
import { type Area, bakeGround, groundNode, type RawPicture } from './Ground';
import type { Scenery } from './Scenery';
import type { Face, Point } from './Solid';

export interface SceneFiles {
  readonly text: string;
  /** Accompanying pictures, by path below "d3Res/". */
  readonly pictures: Readonly<Record<string, RawPicture>>;
}

export interface StagePlan {
  readonly name: string;
  /** `settle` must have been called on it. */
  readonly scenery: Scenery;
  readonly floor: readonly Face[];
  /** The part of the ground that gets sharp shadows. */
  readonly area: Area;
  /** Texels per metre. */
  readonly detail?: number;
  /** Opposite corners of the area where characters can stand. */
  readonly ground: readonly [from: readonly [x: number, z: number], to: readonly [x: number, z: number]];
  readonly camera: { readonly pos: Point; readonly rot: Point; readonly fieldOfView: number } & Partial<
    Pick<NodeSource, 'name' | 'children'>
  >;
  /** The camera's near plane. A camera that keeps its distance gets a finer depth buffer from a larger one. */
  readonly near?: number;
  readonly fog: { readonly start: number; readonly range: number; readonly color: Point };
  readonly sky: Sky;
  /** Edge length of the chunks that the scenery is split into. */
  readonly part?: number;
  readonly more?: readonly NodeSource[];
  /** Clips for the camera's parent node, "holder". */
  readonly flights?: readonly ClipSource[];
}

/** Ground height. It is not 0, because a measured height of 0 would be measured again every time. */
const GROUND = 0.03;

export function packStage({
  name,
  scenery,
  floor,
  area,
  detail = 8,
  ground,
  camera,
  near = 0.4,
  fog,
  sky,
  part = 24,
  more = [],
  flights,
}: StagePlan): SceneFiles {
  const light = `d3Textures/${name}_light.jpg`;
  const [[x1, z1], [x2, z2]] = ground;
  const box = {
    type: 'BoxColliderShape',
    center: [(x1 + x2) / 2, GROUND - 0.5, (z1 + z2) / 2],
    size: [Math.abs(x2 - x1) / 2, 0.5, Math.abs(z2 - z1) / 2],
  };
  const { fieldOfView, ...cameraNode } = camera;
  const lens = { fieldOfView, near, far: 420, clearColor: fog.color };
  const text = packScene(
    {
      name,
      children: [
        flights ? flown(lens, flights) : { name: 'MainCamera', ...cameraNode, camera: lens },
        {
          name: 'ground',
          components: [{ type: 'PhysicsCollider', shapes: [box] }],
          children: [groundNode('floor', floor, area)],
        },
        { name: 'scenery', children: scenery.nodes(part) },
        skyDome(sky),
        ...more,
      ],
    },
    {
      // Lighting is baked into the vertices and the ground's light map.
      ambient: [1, 1, 1],
      light: { color: [0, 0, 0], direction: [0, -1, 0] },
      fog,
      lightMaps: [{ path: `d3Res/${light}` }],
    },
  );
  return { text, pictures: { [light]: bakeGround(scenery, area, detail) } };
}

/** An animated camera. Its parent node faces forward the way characters do. */
const flown = (camera: NodeSource['camera'], clips: readonly ClipSource[]): NodeSource => ({
  name: 'flight',
  animator: { clips, playOnWake: false },
  children: [{ name: 'holder', children: [{ name: 'MainCamera', rot: [0, 180, 0], camera }] }],
});

export interface Sky {
  readonly horizon: number;
  readonly middle: number;
  readonly zenith: number;
  /** Colour of the sky around the sun. */
  readonly glow: number;
  readonly at: Point;
}

const RADIUS = 260;

function skyDome({ horizon, middle, zenith, glow, at }: Sky): NodeSource {
  const sphere = new SphereGeometry(RADIUS, 24, 14);
  const { position } = sphere.attributes;
  const colors = new Float32Array(position!.count * 3);
  const [low, half, high, sun] = [horizon, middle, zenith, glow].map((color) => new Color(color)) as [
    Color,
    Color,
    Color,
    Color,
  ];
  for (let vertex = 0; vertex < position!.count; vertex++) {
    const up = Math.max(0, position!.getY(vertex) / RADIUS);
    const color = up < 0.3 ? low.clone().lerp(half, up / 0.3) : half.clone().lerp(high, (up - 0.3) / 0.7);
    const towards = Math.max(0, (position!.getX(vertex) * 0.75 + position!.getZ(vertex) * 0.66) / RADIUS);
    color.lerp(sun, towards ** 6 * 0.8 * (1 - up)).toArray(colors, vertex * 3);
  }
  sphere.setAttribute('color', new BufferAttribute(colors, 3));
  sphere.deleteAttribute('uv');
  // The sphere is seen from inside.
  const index = sphere.getIndex()!;
  for (let corner = 0; corner < index.count; corner += 3) {
    const first = index.getX(corner);
    index.setX(corner, index.getX(corner + 2));
    index.setX(corner + 2, first);
  }
  return { name: 'sky', geometry: sphere, material: { type: 'Unlit' }, pos: at };
}
