import type { Point } from './Canvas';

const [from, to]: [Point, Point] = [
  [88, 424],
  [424, 88],
];
const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
const across = Math.SQRT1_2;
const bend = 78;
const thickness = 34;
const rungWidth = 20;
/** The strands cross at every whole number, and are open at both ends. */
const [start, end] = [0.38, 2.62];

/** Returns the point at `along` (0 to 1) of the axis and `away` from it. */
const at = (along: number, away: number): Point => [
  from[0] + (to[0] - from[0]) * along + away * across,
  from[1] + (to[1] - from[1]) * along + away * across,
];

const spread = (along: number): number => bend * Math.sin(Math.PI * (start + (end - start) * along));

const closed = (points: readonly Point[]): string =>
  `M${points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}Z`;

function strand(side: 1 | -1): string {
  const steps = Array.from({ length: 49 }, (_, step) => step / 48);
  const edge = (half: number): Point[] =>
    steps.map((along) => {
      const slope = ((spread(along + 0.001) - spread(along - 0.001)) / 0.002 / length) * side;
      const size = Math.hypot(1, slope);
      return at(along - (half * slope) / size / length, side * spread(along) + half / size);
    });
  return closed([...edge(thickness / 2), ...edge(-thickness / 2).reverse()]);
}

function rungAt(along: number): string {
  const [half, reach] = [rungWidth / 2 / length, Math.abs(spread(along))];
  return closed([at(along - half, reach), at(along + half, reach), at(along + half, -reach), at(along - half, -reach)]);
}

const rungs = [0.035, 0.12, 0.36, 0.453, 0.547, 0.64, 0.88, 0.965];

/** A diagonal piece of DNA, as an SVG path in a 512 × 512 box. */
export const helix = [strand(1), strand(-1), ...rungs.map(rungAt)].join('');
