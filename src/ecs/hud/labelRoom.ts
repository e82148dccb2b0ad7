import type { Point } from '#engine';
import type { NameArea } from './spreadNames';

/** Priority of a label when two need the same position. */
export enum LabelWeight {
  plainHit = 1,
  skillName,
  specialHit,
}

export interface FloatingLabel {
  /** The stage area where it comes to rest, or drifts while fading, without `shift`. */
  readonly restArea: NameArea;
  readonly weight: LabelWeight;
  /** Offset from its flight path. */
  shift: Point;
  readonly alpha: number;
  visible: boolean;
}

const floating = new Set<FloatingLabel>();

/**
 * Gives a new label the first of `shifts` at which it covers no other label. In a crowd it takes the place that costs
 * least and hides the labels there; if one of those outweighs it, the new label is hidden instead.
 */
export function takeRoom(label: FloatingLabel, shifts: readonly Point[]): void {
  const others = [...floating]
    .filter(({ visible, alpha }) => visible && alpha === 1)
    .map((other) => ({ other, area: areaOf(other) }));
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

/** Called every frame. A fading label reserves no space, and is hidden early if it overlaps a more opaque one. */
export function hideCoveredLabels(): void {
  for (const label of floating) {
    if (!label.visible || label.alpha === 1) continue;
    const area = areaOf(label);
    for (const other of floating) {
      if (other.visible && other.alpha > label.alpha && overlap(area, areaOf(other))) label.visible = false;
    }
  }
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

const areaOf = ({ restArea, shift }: FloatingLabel): NameArea => shifted(restArea, shift);

const overlap = (a: NameArea, b: NameArea): boolean =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
