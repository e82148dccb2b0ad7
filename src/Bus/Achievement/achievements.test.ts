/*
 * Checks which steps are listed, when the red dot shows and which point reward comes next, using a
 * small config and progress set by hand instead of server replies.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClient, override } from '#src/game/testClient';
import type { Pt_achievement } from '#src/proto';
import { AchievementModel } from './AchievementModel';
import { groupsOf, listedSteps } from './achievementSteps';

const step = (id: number, condition_para: number, pre_achieve?: number, condition = 1) => ({
  id,
  des: '',
  type: 1,
  condition,
  condition_para,
  ...(pre_achieve && { pre_achieve }),
});
const record = (achieve_id: number, num: number, flag = false) => ({ achieve_id, num, flag });
let points = 0;

beforeEach(async () => {
  // Steps 11, 12 and 13 form one chain; 21 and 31 stand alone. A chain's rows must be adjacent,
  // because `listedSteps` looks for the predecessor one place earlier. Step 31 has a target of 1,
  // not 200,040.
  await openClient({
    cfg_achievement: [step(11, 1), step(12, 5, 11), step(13, 9, 12), step(21, 3), step(31, 200_040, undefined, 1008)],
    cfg_achievementAwards: [1, 2].map((id) => ({ id, point: 50 * id, awards: [] })),
  });
  override({ YMain: { getMoney: () => points } });
});

test('only the current step of each chain is listed, claimable ones first', () => {
  const look = (...records: Pt_achievement[]) => {
    const [growth] = groupsOf(records);
    return [listedSteps(growth!.data).map(({ cfg }) => cfg.id), growth!.hasRed];
  };
  // Step 11 has no record and so counts as claimed, which opens 12 at 4 of 5. Step 31 is claimable
  // and moves ahead of it.
  expect(look(record(12, 4), record(21, 3, true), record(31, 1))).toEqual([[31, 12], true]);
  expect(look(record(12, 4), record(31, 1, true))).toEqual([[12], false]);
  expect(look(record(13, 9), record(31, 1, true))).toEqual([[13], true]);
});

test.each([
  ['the first is reached', 0, false, 60, 1, true],
  ['no points yet', 0, false, 0, 1, false],
  ['the second is not reached', 1, false, 60, 2, false],
  ['all are claimed', 2, true, 999, undefined, false],
])('the award for points can be claimed once it is reached: %s', (_, awardId, isAllClaimed, have, next, canClaim) => {
  points = have;
  const model = Object.assign(new AchievementModel(), { awardId, _value_flag: isAllClaimed });
  // The model has no progress records here, so the red dot depends on the point reward alone.
  expect([model.nextAward?.id, model.canClaimAward, model.displayRedDotGetAward()]).toEqual([next, canClaim, canClaim]);
});
