import type { Sc_10270004 } from '#src/proto';

type Score = Pick<Sc_10270004, 'treasure_integral' | 'integral_state'>;

const rows = () => [...(m.st.getGuildBox()?.values() ?? [])].sort((a, b) => a.id - b.id);

/** Rewards of the boxes' score. Their ids count from 1, whatever their rows are called. */
export const boxRewards = {
  rows,

  /** How many rewards the score is enough for, up to the first one that it isn't. */
  reached(score: number): number {
    const next = rows().findIndex(({ integral_need }) => integral_need > score);
    return next < 0 ? rows().length : next;
  },

  isClaimed: ({ integral_state }: Score, place: number): boolean =>
    integral_state.some(({ integral_id }) => integral_id === place + 1),

  /** The place of the first reward that waits to be claimed, else of the first one still to be reached. */
  next(score: Score): number | undefined {
    const reached = boxRewards.reached(score.treasure_integral);
    for (let place = 0; place < reached; place++) if (!boxRewards.isClaimed(score, place)) return place;
    return reached < rows().length ? reached : undefined;
  },
};
