/*
 * Breaks the screen like glass in two animations that share one set of shards, cut once when the
 * module loads. The first spreads cracks from the centre and darkens the shards until they are
 * opaque. The second starts from that full dark screen and drops the pieces, so it has to follow
 * the first.
 */
import type { Canvas, Point } from '../Canvas';
import { polygon } from '../Canvas';
import { randomOf } from '../random';
import { type Frames, fastFirst, once } from './light';

/** Drawn at half its display size. */
const [width, height] = [400, 820];
const centre: Point = [width / 2, height / 2];
const SPOKES = 13;
/**
 * Seven radii make six bands of 13 shards, 78 in all. The first radius is 0, so the innermost
 * shards are triangles. The last one, even at its shortest of about 482, lies beyond the corners
 * of the picture at about 456.
 */
const rings = [0, 46, 104, 180, 280, 400, 560];

interface Shard {
  readonly corners: readonly Point[];
  readonly middle: Point;
  /** Distance from the centre: 0 at the centre, 1 at the edge. */
  readonly far: number;
  /**
   * A random value from 0 to 1 that picks the fill, the strength of the outline and how late the
   * shard falls.
   */
  readonly tone: number;
  readonly spin: number;
}

/** Cuts the screen into shards along irregular spokes and rings. */
function breakGlass(): Shard[] {
  // The fixed seed gives the same pattern on each run.
  const pick = randomOf(23);
  const knots = rings.map((radius, ring) =>
    Array.from({ length: SPOKES }, (_, spoke): Point => {
      // Odd rings are turned by about a third of a spoke, so the cracks do not run straight
      // outwards. The jitter of 0.2 is too small for neighbouring spokes to swap places.
      const angle = ((spoke + (ring % 2 ? 0.32 : 0) + pick(-0.2, 0.2)) / SPOKES) * Math.PI * 2;
      const reach = radius * pick(0.86, 1.14);
      return [centre[0] + Math.cos(angle) * reach, centre[1] + Math.sin(angle) * reach];
    }),
  );
  return rings.slice(1).flatMap((_, ring) =>
    Array.from({ length: SPOKES }, (_unused, spoke): Shard => {
      const next = (spoke + 1) % SPOKES;
      const [inner, outer] = [knots[ring]!, knots[ring + 1]!];
      // Neighbouring shards use the same knots, so they meet without gaps.
      const corners = [inner[spoke]!, outer[spoke]!, outer[next]!, inner[next]!];
      const middle: Point = [
        corners.reduce((sum, [x]) => sum + x, 0) / 4,
        corners.reduce((sum, [, y]) => sum + y, 0) / 4,
      ];
      return { corners, middle, far: ring / (rings.length - 2), tone: pick(0, 1), spin: pick(-70, 70) };
    }),
  );
}

const shards = breakGlass();
const body = (tone: number) => (tone < 0.33 ? '#101b27' : tone < 0.66 ? '#152331' : '#1b2d3e');

function draw(canvas: Canvas, { corners, tone }: Shard, filled: number, transform?: string): void {
  const path = polygon(corners);
  canvas.path(path, { fill: body(tone), opacity: filled, transform });
  canvas.path(path, { stroke: '#dff0ff', strokeWidth: 0.8 + tone * 1.6, opacity: 0.35 + tone * 0.5, transform });
}

/** The screen cracks from the centre, and the shards darken until they hide everything. */
export const crack = (): Frames =>
  once(10, width, height, (canvas, at) => {
    const reach = fastFirst(Math.min(1, at * 1.6)) * 1.1;
    for (const shard of shards) {
      if (shard.far > reach) continue;
      // Darkening starts at 0.25 in the centre and at 0.55 on the edge, behind the spreading
      // cracks.
      const filled = Math.min(1, Math.max(0, (at - 0.25 - shard.far * 0.3) * 2.3));
      draw(canvas, shard, at === 1 ? 1 : filled);
    }
  });

/** The pieces fall out of the screen. */
export const fall = (): Frames =>
  once(12, width, height, (canvas, at) => {
    for (const shard of shards) {
      // Shards with a higher tone wait longer, up to 0.3, so the pane does not drop as one piece.
      const way = Math.max(0, at * 1.35 - shard.tone * 0.3);
      const [x, y] = shard.middle;
      const [right, down] = [(x - centre[0]) * 0.5 * way, 60 * way + 900 * way ** 2];
      if (y + down > height + 120) continue;
      // Written after the translation and therefore applied first: the shard turns about its own
      // middle and is then moved.
      const turn = `rotate(${shard.spin * way} ${x} ${y})`;
      draw(canvas, shard, 1, `translate(${right} ${down}) ${turn}`);
    }
  });
