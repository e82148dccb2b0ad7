import { expect, test } from 'vitest';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { SignInMsg } from '#src/proto';
import { openDevelopedClient } from './testClient';

const DAY = 86_400_000;

test('a game that stays open gets the red dots and counts of the new day', async () => {
  const { server, idle } = await openDevelopedClient();
  const { active_m, arena_m, dailyTask_m, signin_m } = m;
  Object.assign(active_m, { hasCharged: true, curDay: 1 });
  active_m.setHasGotNum(1);
  m.netMgr.request(SignInMsg.CS_SIGNIN_ACTION, { login: 1 });
  dailyTask_m.proxy.reqInfo();
  await arena_m.send_ChallengeNum();
  await arena_m.send_BuyChallenge();
  signin_m.onCheckSignInDot();
  await idle();
  const state = () => ({
    signIn: signin_m.showRedot(),
    firstCharge: active_m.FirstChargeRedDot(),
    challenges: arena_m.arenaItem.challengeDatas.challenge_num,
    signInTask: dailyTask_m.cache.taskMsg?.find(({ daily_id }) => daily_id === 2)?.award_num,
  });
  expect(state()).toEqual({ signIn: false, firstCharge: false, challenges: 11, signInTask: 1 });

  server.clock.now += DAY;
  m.gEventMgr.event(NEW_DAY_EVENT);
  await idle();
  expect(state()).toEqual({ signIn: true, firstCharge: true, challenges: 10, signInTask: 0 });
});
