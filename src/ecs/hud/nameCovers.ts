import type { NameArea, Named } from './spreadNames';

export interface Coverable extends Named {
  /** Whether the name is hidden because a control lies over it. */
  isCovered: boolean;
}

let covers: readonly NameArea[] = [];

/** Sets the stage areas of the controls that lie over the scene. */
export function coverNames(areas: readonly NameArea[]): void {
  covers = areas;
}

/** Hides the names that controls cover, since only pieces of them would show. */
export function hideCoveredNames(views: readonly Coverable[]): void {
  for (const view of views) {
    const area = view.nameArea;
    view.isCovered =
      area !== undefined &&
      covers.some(
        ({ left, right, top, bottom }) =>
          area.left < right && left < area.right && area.top - view.lift < bottom && top < area.bottom - view.lift,
      );
  }
}
