/** Parts of the duel arenas. They look the same from both ends, since the defender's camera is on the far side. */
import { range } from 'es-toolkit';
import { chance } from '#content/models/kit/chance';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, box, column, type Point2, type Solid } from '#content/models/kit/Solid';
import { stroke } from './floors';
import type { ModeSite } from './ModeSite';
import { block, pick } from './props';

const [halfWidth, halfLength] = [4.9, 7.7];
const POWER = 3.4;

/** A closed line that runs `out` metres outside the edge of the court. */
export const courtLine = (out: number, count = 48): Point2[] =>
  range(count + 1).map((step) => {
    const angle = (step / count) * Math.PI * 2;
    const boxy = (value: number): number => Math.sign(value) * Math.abs(value) ** (2 / POWER);
    return [(halfWidth + out) * boxy(Math.sin(angle)), (halfLength + out) * boxy(Math.cos(angle))];
  });

/** A wall or step around the court. The profile runs from the inside outwards: distance from the edge, and height. */
export const courtWall = (profile: readonly Point2[], paints: readonly Paint[]): Solid =>
  column(
    profile
      .toReversed()
      .map(([out, y]) => ({ at: [0, y, 0], size: [halfWidth + out, halfLength + out], power: POWER })),
    paints.toReversed(),
    48,
    { caps: 'none', crease: 30 },
  );

/** Returns points at even distances along a line. */
function along(line: readonly Point2[], apart: number): Point2[] {
  let left = 0;
  return line.slice(1).filter(([x, z], index) => {
    left -= Math.hypot(x - line[index]![0], z - line[index]![1]);
    if (left > 0) return false;
    left += apart;
    return true;
  });
}

const skins = [0xf0c4a0, 0xd79f74].map((color) => paint(color));
const hairs = [0x30282a, 0x6a4428, 0xd8b060].map((color) => paint(color));

function spectator(shirt: Paint, seed: number, isCheering: boolean): Solid[] {
  const head = ball(0.15, pick(skins, seed), 5).paint(pick(hairs, seed), ({ y, z }) => y > 0.08 || z > 0.02);
  const arms = isCheering
    ? [-1, 1].map((side) =>
        box(0.08, 0.4, 0.08, shirt)
          .turn(0, 0, side * -20)
          .move(side * 0.25, 0.56, 0),
      )
    : [];
  return [
    block(0.38, 0.42, 0.24, shirt)
      .filter(({ y }) => y > 0)
      .creased(100),
    head.move(0, 0.56, 0),
    ...arms.map((arm) => arm.creased(100)),
  ];
}

/** Adds a fence with a strip of light and five rows of spectators. */
export function addStands(site: ModeSite, fence: Paint, light: number, seats: Paint, shirts: readonly number[]): void {
  site.add(
    courtWall(
      [
        [0, 0],
        [0.08, 0.42],
        [0.11, 0.56],
        [0.14, 0.7],
        [0.4, 0.7],
        [0.4, 0.3],
      ],
      [fence, glowing(light), fence, fence, fence],
    ),
  );
  const random = chance(light);
  for (const row of range(5)) {
    const [out, y] = [0.4 + row * 0.8, 0.4 + row * 0.42];
    const step: Point2[] = [
      [out, y - 0.42],
      [out, y],
      [out + (row === 4 ? 9 : 0.8), y],
    ];
    site.add(courtWall(step, [paint(0x242838), seats]));
    along(courtLine(out + 0.45, 900), 0.62).forEach(([x, z], seed) => {
      if (Math.abs(x) > 6.2 || Math.abs(x) < 0.5 || random() < 0.12) return;
      const shirt = paint(pick(shirts, Math.floor(random() * shirts.length)));
      site.put(spectator(shirt, seed + row, random() < 0.25), x, z, (Math.atan2(x, z) * 180) / Math.PI, 1, y);
    });
  }
}

/** Three chevrons in each half that point at the other team. */
export const chevrons = (color: Paint): Solid[] =>
  [0, 180].flatMap((yaw) =>
    range(3).map((index) => {
      const line: Point2[] = [
        [-0.8, -0.45],
        [0, 0],
        [0.8, -0.45],
      ];
      return stroke(line, 0.16, color)
        .move(0, 0, -5.4 - index * 0.5)
        .turn(0, yaw, 0);
    }),
  );
