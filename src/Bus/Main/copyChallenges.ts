/*
 * Looks up how many entries the player has left for a kind of copy, reading the count from that
 * copy's module at each call.
 */
import { ECopy } from './playerTypes';

/** Remaining entries for each copy type that limits them. */
const challengesLeft: Readonly<Partial<Record<ECopy, () => number | undefined>>> = {
  [ECopy.Dungeons]: () => m.dungons.challenge.challenge_num,
  [ECopy.NeutralBoss]: () => m.neutral_m.CurChallengeNum,
  [ECopy.TeamTrial]: () => m.teamtrial_m.model.challengeCountData?.challenge_num,
  [ECopy.DungeonsExp]: () => m.dungeons_exp_m.challenge.challenge_num,
  [ECopy.Arena]: () => m.arena_m.arenaItem.challengeDatas.challenge_num,
};

/**
 * A kind that isn't listed and a count that is undefined both give 0.
 */
export const getCopyChallengeNum = (kind: ECopy): number => challengesLeft[kind]?.() ?? 0;
