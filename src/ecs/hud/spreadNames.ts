/** The area of a name in stage coordinates. */
export interface NameArea {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

export interface Named {
  /** The area without `lift`, or undefined while no name is shown. */
  readonly nameArea: NameArea | undefined;
  /** The area of the title above the name, also without `lift`. */
  readonly titleArea?: NameArea | undefined;
  /** How far the name is moved up. */
  lift: number;
}

const GAP = 4;
/** Room for a name above another one with a title. */
const HIGHEST = 130;
/** Easing rate of the lift. Larger is faster. */
const PACE = 12;

/**
 * Separates overlapping names, or bars. The nearer character's name keeps its position and the others move up. Those
 * that would have to move by more than `highest` stay.
 */
export function spreadNames(views: readonly Named[], seconds: number, highest = HIGHEST): void {
  const share = easedShare(seconds);
  const named = views.flatMap((view) => {
    const area = view.nameArea;
    return area ? [{ view, area }] : [];
  });
  // A name that has moved up counts as further away, so that two characters side by side don't keep swapping.
  const nearness = ({ view, area }: (typeof named)[number]): number => area.bottom - view.lift / 2;
  named.sort((a, b) => nearness(b) - nearness(a));
  const placed: NameArea[] = [];
  for (const { view, area } of named) {
    const areas = view.titleArea ? [area, view.titleArea] : [area];
    const wanted = wayUp(areas, placed);
    const lift = wanted > highest ? 0 : wanted;
    for (const each of areas) placed.push({ ...each, top: each.top - lift, bottom: each.bottom - lift });
    placed.sort((a, b) => b.bottom - a.bottom);
    view.lift = eased(view.lift, lift, share);
  }
}

/** Returns the share of a movement that is done after `seconds`. */
export const easedShare = (seconds: number): number => 1 - Math.exp(-PACE * seconds);

export const eased = (from: number, to: number, share: number): number =>
  Math.abs(to - from) < 1 ? to : from + (to - from) * share;

/** Returns the lift that `areas` need together to clear `placed`, which is sorted from bottom to top. */
export function wayUp(areas: readonly NameArea[], placed: readonly NameArea[]): number {
  let lift = 0;
  for (const { left, right, top, bottom } of placed) {
    for (const area of areas) {
      const meets = area.left < right && left < area.right && area.bottom - lift > top && area.top - lift < bottom;
      if (meets) lift = area.bottom - top + GAP;
    }
  }
  return lift;
}
