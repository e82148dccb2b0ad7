/*
 * Draws a skinned mesh into a pixel array on the CPU. `draw` projects the posed vertices, keeps
 * the nearest surface at each pixel in the depth and surface buffers, then lights the covered
 * pixels from the two textures. `outline` compares the stored depths and sets the opacity, so it
 * must follow `draw`, and `fadeEdges` must come last because it scales that opacity. Use one
 * instance per mesh: a second `draw` would light everything drawn before with the new textures.
 */
import { type PerspectiveCamera, type SkinnedMesh, Vector3 } from 'three';
import { unpack } from '#src/engine/d3/format/packing';
import type { TextureFile } from '#src/engine/d3/format/types';

type Color = [red: number, green: number, blue: number];

export interface Look {
  readonly color: Texels;
  /** Red is metalness, green is roughness and blue is glow. */
  readonly surface: Texels;
}

interface Corner {
  /** Position in the picture. `z` is the distance to the camera. */
  readonly x: number;
  readonly y: number;
  readonly z: number;
  readonly normal: Vector3;
  readonly u: number;
  readonly v: number;
}

/**
 * The light directions have length 1, so that their dot products with a normal are cosines. They
 * are in world space, like the normals from `cornersOf`.
 */
const day = new Vector3(-0.5, 0.6, 0.62).normalize();
/** Direction of the rim light. */
const sky = new Vector3(0.72, 0.38, -0.58).normalize();
const glance = new Vector3(-0.3, 0.45, 0.84).normalize();
const ink: Color = [12, 15, 24];
/** Tints of lit and of unlit faces, and of the rim light. */
const DAYLIGHT: Color = [1.02, 1, 0.96];
const SHADE: Color = [0.9, 0.96, 1.12];
const RIM: Color = [0.35, 0.62, 0.85];
/** Depth difference in metres at which an inner outline is drawn. */
const STEP = 0.07;
/** Fractions of the picture over which the model fades out: at the bottom, and where long weapons end. */
const FADE = { below: 0.16, aside: 0.07, above: 0.03 };

/** A texture from a 3D file. */
export class Texels {
  private readonly data;

  constructor(private readonly file: TextureFile) {
    this.data = unpack(file.texels);
  }

  /** Reads the colour into `color`, since a picture has millions of pixels. */
  read(u: number, v: number, color: Color): void {
    const { width, height } = this.file;
    // Takes the nearest column but blends between rows, so neighbouring columns never mix.
    const column = Math.min(width - 1, Math.max(0, Math.floor(u * width)));
    // Row centres lie at half steps: in a picture 4 texels high, v = 0.5 gives 1.5, an equal mix
    // of rows 1 and 2.
    const row = Math.min(height - 1, Math.max(0, v * height - 0.5));
    const low = Math.floor(row);
    const share = row - low;
    const below = (low * width + column) * 4;
    const above = (Math.min(height - 1, low + 1) * width + column) * 4;
    for (let i = 0; i < 3; i++) color[i] = this.data[below + i]! * (1 - share) + this.data[above + i]! * share;
  }
}

/** Renders a model in toon style, with banded light, a rim light and an outline. */
export class Toon {
  readonly pixels: Uint8ClampedArray;
  private readonly depth: Float32Array;
  /** Normal and texture coordinates of the nearest surface at each pixel. */
  private readonly seen: Float32Array;

  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    this.pixels = new Uint8ClampedArray(width * height * 4);
    // Infinity marks a pixel that no surface covers. `draw` and `outline` both test for it.
    this.depth = new Float32Array(width * height).fill(Number.POSITIVE_INFINITY);
    this.seen = new Float32Array(width * height * 5);
  }

  draw(mesh: SkinnedMesh, camera: PerspectiveCamera, look: Look): void {
    const corners = this.cornersOf(mesh, camera);
    const index = mesh.geometry.getIndex()!;
    for (let i = 0; i < index.count; i += 3) {
      this.triangle(corners[index.getX(i)]!, corners[index.getX(i + 1)]!, corners[index.getX(i + 2)]!);
    }
    const { depth, seen, pixels } = this;
    const normal = new Vector3();
    const color: Color = [0, 0, 0];
    const surface: Color = [0, 0, 0];
    // Lighting waits until all triangles are in, so that each covered pixel is lit once, for its
    // nearest surface.
    for (let at = 0; at < depth.length; at++) {
      if (depth[at] === Number.POSITIVE_INFINITY) continue;
      const u = seen[at * 5 + 3]!;
      const v = seen[at * 5 + 4]!;
      look.color.read(u, v, color);
      look.surface.read(u, v, surface);
      light(color, normal.fromArray(seen, at * 5).normalize(), surface);
      for (let i = 0; i < 3; i++) pixels[at * 4 + i] = color[i]!;
    }
  }

  /** Outlines the silhouette and overlapping parts. `line` is the width in pixels. */
  outline(line: number): void {
    const { width, height, depth, pixels } = this;
    const inked = new Float32Array(depth.length);
    // The margin keeps the neighbour reads below inside the picture and its rows, so no ink is
    // drawn there.
    for (let y = line; y < height - line; y++) {
      for (let x = line; x < width - line; x++) {
        const at = y * width + x;
        const own = depth[at]!;
        let nearest = own;
        for (let step = 1; step <= line; step++) {
          const far = step * width;
          nearest = Math.min(nearest, depth[at - step]!, depth[at + step]!, depth[at - far]!, depth[at + far]!);
        }
        // Outside the model, a pixel with a covered neighbour gets full ink. Inside, the line
        // falls on the farther surface: at a depth of 3 beside 2.9, the difference of 0.1 exceeds
        // `STEP`.
        if (own === Number.POSITIVE_INFINITY) inked[at] = nearest === own ? 0 : 1;
        else if (own - nearest > STEP) inked[at] = 0.8;
      }
    }
    for (let at = 0; at < depth.length; at++) {
      const share = inked[at]!;
      const isFilled = depth[at] !== Number.POSITIVE_INFINITY;
      for (let i = 0; i < 3; i++) pixels[at * 4 + i] = pixels[at * 4 + i]! * (1 - share) + ink[i]! * share;
      // Inked pixels outside the model must become opaque too, or the silhouette line would be
      // invisible.
      pixels[at * 4 + 3] = isFilled || share ? 255 : 0;
    }
  }

  /** Fades the model out where the picture crops it. */
  fadeEdges(): void {
    const { width, height, pixels } = this;
    for (let at = 0; at < width * height; at++) {
      // Runs from 1 in the top row to almost 0 in the bottom one. In a picture 100 pixels high,
      // row 92 gives 0.08, and 0.08 / 0.16 halves the opacity.
      const below = 1 - Math.floor(at / width) / height;
      const across = (at % width) / width;
      const fade = Math.min(
        1,
        below / FADE.below,
        (1 - below) / FADE.above,
        across / FADE.aside,
        (1 - across) / FADE.aside,
      );
      pixels[at * 4 + 3] = pixels[at * 4 + 3]! * fade;
    }
  }

  private cornersOf(mesh: SkinnedMesh, camera: PerspectiveCamera): Corner[] {
    const { position, normal, uv } = mesh.geometry.attributes;
    return Array.from({ length: position!.count }, (_, i) => {
      const place = new Vector3().fromBufferAttribute(position!, i);
      // Bone transforms apply to points, so the normal is carried along as a second point close to
      // the first. Their difference after posing gives the direction. World matrices of the mesh
      // and its bones must be up to date.
      const tip = new Vector3().fromBufferAttribute(normal!, i).multiplyScalar(0.01).add(place);
      for (const point of [place, tip]) mesh.applyBoneTransform(i, point).applyMatrix4(mesh.matrixWorld);
      const direction = tip.sub(place).normalize();
      // Must come before `project`, which overwrites `place` with screen coordinates.
      const z = place.distanceTo(camera.position);
      const { x, y } = place.project(camera);
      // Maps -1 to 1 onto the picture. y is flipped because rows count downwards.
      return {
        x: ((x + 1) / 2) * this.width,
        y: ((1 - y) / 2) * this.height,
        z,
        normal: direction,
        u: uv!.getX(i),
        v: uv!.getY(i),
      };
    });
  }

  private triangle(a: Corner, b: Corner, c: Corner): void {
    const [bx, by, cx, cy] = [b.x - a.x, b.y - a.y, c.x - a.x, c.y - a.y];
    // Twice the signed area. Its sign cancels out in the divisions below, so triangles of either
    // winding are drawn.
    const area = bx * cy - cx * by;
    // A triangle seen edge-on covers no pixels and would lead to a division by almost 0.
    if (Math.abs(area) < 1e-6) return;
    const { width, height, depth, seen } = this;
    const [left, right] = [Math.max(0, Math.floor(Math.min(a.x, b.x, c.x))), Math.min(width, Math.max(a.x, b.x, c.x))];
    const [top, bottom] = [Math.max(0, Math.floor(Math.min(a.y, b.y, c.y))), Math.min(height, Math.max(a.y, b.y, c.y))];
    for (let y = top; y < bottom; y++) {
      // Samples at the pixel's centre.
      const py = y + 0.5 - a.y;
      for (let x = left; x < right; x++) {
        const px = x + 0.5 - a.x;
        // `toA`, `toB` and `toC` are the corners' shares at this pixel. They sum to 1, and a
        // negative one means that the pixel is outside.
        const toB = (px * cy - cx * py) / area;
        if (toB < 0) continue;
        const toC = (bx * py - px * by) / area;
        const toA = 1 - toB - toC;
        if (toA < 0 || toC < 0) continue;
        const at = y * width + x;
        const z = a.z * toA + b.z * toB + c.z * toC;
        // At equal depth the surface drawn first stays.
        if (z >= depth[at]!) continue;
        depth[at] = z;
        // Blended normals can be shorter than 1, which is why `draw` normalizes them again.
        seen[at * 5] = a.normal.x * toA + b.normal.x * toB + c.normal.x * toC;
        seen[at * 5 + 1] = a.normal.y * toA + b.normal.y * toB + c.normal.y * toC;
        seen[at * 5 + 2] = a.normal.z * toA + b.normal.z * toB + c.normal.z * toC;
        seen[at * 5 + 3] = a.u * toA + b.u * toB + c.u * toC;
        seen[at * 5 + 4] = a.v * toA + b.v * toB + c.v * toC;
      }
    }
  }
}

/** Lights a colour in soft bands, so that large faces look even. */
function light(color: Color, normal: Vector3, surface: Color): void {
  const [metal, rough, glow] = surface;
  const toDay = normal.dot(day);
  // Two soft steps: brightness climbs to 0.46, stays level between 0.35 and 0.45, then climbs to
  // 0.66.
  const bright = smooth(-0.15, 0.35, toDay) * 0.46 + smooth(0.45, 0.95, toDay) * 0.2;
  const level = 0.6 + 0.12 * normal.y + bright;
  const edge = smooth(0.3, 0.75, normal.dot(sky)) * 0.55;
  // The high power keeps the highlight small. A roughness of 255 removes it, and metalness
  // strengthens it.
  const shine = Math.max(0, normal.dot(glance)) ** 18 * (1 - rough / 255) * (0.35 + metal / 400);
  const glowing = (glow / 255) * 0.5;
  for (let i = 0; i < 3; i++) {
    const warm = SHADE[i]! + (DAYLIGHT[i]! - SHADE[i]!) * Math.min(1, bright);
    color[i] = color[i]! * (level * warm + glowing);
  }
  // One factor for all three channels preserves the hue. A peak of 280 is reduced to about 252,
  // while peaks below 210 stay as they are. Rim light and shine are added afterwards, so they
  // aren't compressed, and the pixel array clamps any excess.
  const exposure = exposureOf(Math.max(color[0], color[1], color[2]));
  for (let i = 0; i < 3; i++) color[i] = color[i]! * exposure + 255 * (edge * RIM[i]! * 0.6 + shine * 0.8);
}

/** Compresses highlights, so that bright paints keep their shading and hue. */
const exposureOf = (peak: number): number => (peak < 210 ? 1 : (210 + 55 * Math.tanh((peak - 210) / 70)) / peak);

/**
 * Rises from 0 at `from` to 1 at `to`, flat at both ends and clamped beyond them. A quarter of the
 * way gives about 0.16.
 */
function smooth(from: number, to: number, value: number): number {
  const share = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return share * share * (3 - 2 * share);
}
