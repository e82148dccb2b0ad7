import type { Point } from '#engine';
import type { NameArea } from './spreadNames';

/** Priority of a label when two need the same position. */
export enum LabelWeight {
  plainHit = 1,
  skillName,
  specialHit,
}

export interface FloatingLabel {
  /** The stage area where it comes to rest, without `shift`. */
  readonly restArea: NameArea;
  /** The stage area that it covers in this frame, or undefined before it shows. */
  readonly area: NameArea | undefined;
  /** True until it has come to rest. */
  readonly isFlying: boolean;
  readonly weight: LabelWeight;
  /** Offset from its flight path. */
  shift: Point;
  readonly alpha: number;
  visible: boolean;
  /** Called when the label is hidden for good before its flight has ended. */
  onCovered?: (() => void) | undefined;
}

/** The labels that are not hidden for good, oldest first. */
const floating = new Set<FloatingLabel>();

/** Less than the cost of covering a label. */
const BAR_COST = 0.5;
let bars: readonly NameArea[] = [];

/** Sets the stage areas of the fighters' bars. New labels avoid them if another position is free. */
export function avoidBars(areas: readonly NameArea[]): void {
  bars = areas;
}

/**
 * Gives a new label the first of `shifts` at which it covers no other label and no bar. In a crowd it takes the place
 * that costs least and hides the labels there; if one of those outweighs it, the new label is hidden instead.
 */
export function takeRoom(label: FloatingLabel, shifts: readonly Point[]): void {
  const others = [...floating]
    .filter(({ alpha }) => alpha === 1)
    .map((other) => ({ other, area: shifted(other.restArea, other.shift) }));
  const { restArea } = label;
  const places = shifts.map((shift) => {
    const wanted = shifted(restArea, shift);
    const covered = others.filter(({ area }) => overlap(area, wanted)).map(({ other }) => other);
    const hiddenBars = bars.filter((bar) => overlap(bar, wanted)).length;
    return { shift, covered, cost: covered.reduce((sum, { weight }) => sum + weight ** 2, hiddenBars * BAR_COST) };
  });
  const { shift, covered } = places.reduce((best, place) => (place.cost < best.cost ? place : best));
  label.shift = shift;
  floating.add(label);
  if (covered.some(({ weight }) => weight > label.weight)) hide(label);
  else for (const other of covered) hide(other);
}

/**
 * Called every frame. Where two labels overlap, it shows the more important one. A label on its way to its place
 * appears again once it is clear of the others.
 */
export function hideCoveredLabels(): void {
  const shown: NameArea[] = [];
  for (const label of [...floating].sort(byImportance)) {
    const { area } = label;
    label.visible = !!area && !shown.some((other) => overlap(area, other));
    if (label.visible) shown.push(area!);
    else if (!label.isFlying) hide(label);
  }
}

export function leaveRoom(label: FloatingLabel): void {
  floating.delete(label);
}

function hide(label: FloatingLabel): void {
  label.visible = false;
  floating.delete(label);
  label.onCovered?.();
}

/** Labels that fade come last, since they are about to go. */
const byImportance = (a: FloatingLabel, b: FloatingLabel): number =>
  b.alpha - a.alpha || b.weight - a.weight || Number(a.isFlying) - Number(b.isFlying);

const shifted = ({ left, right, top, bottom }: NameArea, { x, y }: Point): NameArea => ({
  left: left + x,
  right: right + x,
  top: top + y,
  bottom: bottom + y,
});

const overlap = (a: NameArea, b: NameArea): boolean =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
