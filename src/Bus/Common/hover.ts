import type { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';

/** Height above the pedestal in metres. The cameras of the scenes that show a mecha aim at it. */
const HEIGHT = 1.3;

/** Lifts worn models off the pedestal: their origin is where they touch the hero, not the ground. */
export function hover(models: readonly AnimModelCtrl[]): void {
  // The display resets the models' positions right after its callback returns.
  queueMicrotask(() => {
    for (const model of models) model.setLocalPos(0, HEIGHT, 0);
  });
}
