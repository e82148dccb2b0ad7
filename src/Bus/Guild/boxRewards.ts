import type { Sc_10270004 } from '#src/proto';

type Score = Pick<Sc_10270004, 'treasure_integral' | 'integral_state'>;

const rows = () => [...m.st.getGuildBox().values()].sort((a, b) => a.id - b.id);

/** Rewards for the box score. Their ids count from 1, regardless of their row ids. */
export const boxRewards = {
  rows,

  /** Returns how many rewards the score reaches, stopping at the first that it does not. */
  reached(score: number): number {
    const next = rows().findIndex(({ integral_need }) => integral_need > score);
    return next < 0 ? rows().length : next;
  },

  isClaimed: ({ integral_state }: Score, place: number): boolean =>
    integral_state.some(({ integral_id }) => integral_id === place + 1),

  /** Returns the index of the first claimable reward, or else of the first one not yet reached. */
  next(score: Score): number | undefined {
    const reached = boxRewards.reached(score.treasure_integral);
    for (let place = 0; place < reached; place++) if (!boxRewards.isClaimed(score, place)) return place;
    return reached < rows().length ? reached : undefined;
  },
};
