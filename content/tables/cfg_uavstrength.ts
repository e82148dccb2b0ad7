/*
 * Computes the upgrade rows of each drone, from its activation at step 0 to the last level of the
 * last grade. Each row holds the totals for its step.
 */
import { range } from 'es-toolkit';
import { drones, GRADES, LEVELS_OF_GRADE } from '#content/features/drones';

/** Activating a drone, and each grade that it reaches, count as this many steps. */
const GRADE_WORTH = 3;

/**
 * The extra row is step 0, the activated drone without upgrades. Ids leave room for steps up to 99
 * per drone.
 */
export default drones.flatMap(({ id, adds }) =>
  range(GRADES * LEVELS_OF_GRADE + 1).map((step) => {
    // Rounding up keeps the last level of a grade in that grade: step 1 and step `LEVELS_OF_GRADE`
    // are both grade 1, while step 0 is grade 0.
    const grade = Math.ceil(step / LEVELS_OF_GRADE);
    // The lower bound of 1 counts the activation, so step 0 is worth 3 and already gives bonuses.
    // Step 1 is worth 4, and the first step of grade 2 gains 4 at once: 1 for the step and 3 for
    // the grade.
    const worth = step + GRADE_WORTH * Math.max(1, grade);
    // `rank` counts from 1 within each grade and is 0 only at step 0. `limit` starts at 40 and
    // adds 10 per step through grade 3; from grade 4 the factor is 2 for all steps, so it jumps
    // there.
    return {
      id: 100 * id + step,
      uav_id: id,
      lv: grade,
      rank: step === 0 ? 0 : ((step - 1) % LEVELS_OF_GRADE) + 1,
      limit: 40 + 10 * step * Math.max(1, Math.ceil(grade / 3)),
      attributes: adds.map(([attribute, value]) => [attribute, value * worth] as const),
    };
  }),
) satisfies Tables['cfg_uavstrength'][];
