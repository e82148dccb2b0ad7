/*
 * Lays out each bloodline's growth as consecutive rows, one per step from 0 to the last, with the
 * cost of leaving a step stored on that step.
 */
import { bloodlines, levels, ranks, skillOfBlood } from '#content/features/bloodlines';
import { bloodId, growthItems } from '#content/features/growthGoods';

type Row = Tables['cfg_bloodstrengthen'];

/** A bloodline's steps. The first is the dormant state, and the last has no cost. */
export default bloodlines.flatMap(({ id, onlyRanks, adds }) => {
  const perRank = onlyRanks ? 1 : levels;
  const last = ranks * perRank;
  return Array.from({ length: last + 1 }, (_, step): Row => {
    // Rounding up keeps a rank's steps together: with 10 steps per rank, steps 1 to 10 give rank 1
    // and step 11 gives rank 2.
    const rank = Math.ceil(step / perRank);
    // True on step 0 and on a rank's final step, where the next step opens a new rank.
    const isRankUp = step % perRank === 0;
    const essence = [growthItems.essence, (onlyRanks ? 10 : 3) * (rank + 1)] as const;
    return {
      id: 1000 * id + step,
      blood_id: id,
      rare: Math.max(1, Math.min(6, rank)),
      rank,
      ...(!onlyRanks && { lv: step && ((step - 1) % perRank) + 1 }),
      ...(step > 0 && {
        skill_lv: [skillOfBlood(id), rank],
        attributes: adds.map(([attribute, value]) => [attribute, value * step] as const),
      }),
      ...(step < last && { cost: isRankUp ? [[bloodId(id), 2 * (rank + 1)], essence] : [essence] }),
    };
  });
}) satisfies Row[];
