import type { Point } from '#engine';
import type { NameArea } from './spreadNames';

/** Which label stays when two need the same place. */
export enum LabelWeight {
  plainHit = 1,
  skillName,
  specialHit,
}

export interface FloatingLabel {
  /** Where it comes to rest on the stage, without its shift. */
  readonly restArea: NameArea;
  readonly weight: LabelWeight;
  /** How far it is drawn from its flight path. */
  shift: Point;
  readonly alpha: number;
  visible: boolean;
}

/** A label that has faded below this opacity no longer holds its place. */
const FADED = 0.7;

const floating = new Set<FloatingLabel>();

/**
 * Gives a new label the first of `shifts` at which it covers no other label. In a crowd it takes the place that costs
 * least and hides the labels there; if one of those outweighs it, the new label is hidden instead.
 */
export function takeRoom(label: FloatingLabel, shifts: readonly Point[]): void {
  const others = [...floating]
    .filter(({ visible, alpha }) => visible && alpha >= FADED)
    .map((other) => ({ other, area: shifted(other.restArea, other.shift) }));
  const { restArea } = label;
  const places = shifts.map((shift) => {
    const wanted = shifted(restArea, shift);
    const covered = others.filter(({ area }) => overlap(area, wanted)).map(({ other }) => other);
    return { shift, covered, cost: covered.reduce((sum, { weight }) => sum + weight ** 2, 0) };
  });
  const { shift, covered } = places.reduce((best, place) => (place.cost < best.cost ? place : best));
  label.shift = shift;
  floating.add(label);
  if (covered.some(({ weight }) => weight > label.weight)) label.visible = false;
  else for (const other of covered) other.visible = false;
}

export function leaveRoom(label: FloatingLabel): void {
  floating.delete(label);
}

const shifted = ({ left, right, top, bottom }: NameArea, { x, y }: Point): NameArea => ({
  left: left + x,
  right: right + x,
  top: top + y,
  bottom: bottom + y,
});

const overlap = (a: NameArea, b: NameArea): boolean =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
