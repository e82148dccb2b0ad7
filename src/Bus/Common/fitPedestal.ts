import { Vector3 } from '#d3';
import type { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';

/** Half the width in metres up to which a model's feet are on the pedestal, and to which wider ones shrink. */
const REACH = { most: 1.3, shrunk: 1.02 };

/** Shrinks monsters whose legs would hang beside the pedestal. */
export function fitPedestal(models: readonly AnimModelCtrl[]): void {
  // The display resets the models' scale right after its callback returns.
  queueMicrotask(() => {
    for (const model of models) {
      const bounds = model.getBounds();
      const reach = bounds ? (bounds.max.x - bounds.min.x) / 2 : 0;
      const size = reach > REACH.most ? REACH.shrunk / reach : 1;
      model.sp.transform.localScale = new Vector3(size, size, size);
    }
  });
}
