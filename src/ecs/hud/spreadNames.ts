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
  /** How far the name is moved up. */
  lift: number;
}

const GAP = 4;
/** Maximum lift. Names that would need more are not moved. */
const HIGHEST = 90;
/** Easing rate of the lift. Larger is faster. */
const PACE = 12;

/** Separates overlapping names. The nearer character's name keeps its position and the others move up. */
export function spreadNames(views: readonly Named[], seconds: number): void {
  const share = 1 - Math.exp(-PACE * seconds);
  const named = views.flatMap((view) => {
    const area = view.nameArea;
    return area ? [{ view, area }] : [];
  });
  named.sort((a, b) => b.area.bottom - a.area.bottom);
  const placed: NameArea[] = [];
  for (const { view, area } of named) {
    const wanted = wayUp(area, placed);
    const lift = wanted > HIGHEST ? 0 : wanted;
    placed.push({ ...area, top: area.top - lift, bottom: area.bottom - lift });
    placed.sort((a, b) => b.bottom - a.bottom);
    const left = lift - view.lift;
    view.lift = Math.abs(left) < 1 ? lift : view.lift + left * share;
  }
}

/** Returns the lift needed to clear `placed`, which is sorted from bottom to top. */
function wayUp(area: NameArea, placed: readonly NameArea[]): number {
  let lift = 0;
  for (const { left, right, top, bottom } of placed) {
    const meets = area.left < right && left < area.right && area.bottom - lift > top && area.top - lift < bottom;
    if (meets) lift = area.bottom - top + GAP;
  }
  return lift;
}
