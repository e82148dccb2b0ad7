import { expect, test, vi } from 'vitest';
import { nextGameDay } from '#src/config/gameDay';
import { openDevelopedClient, pass } from '#src/game/testClient';

test('daily counts start again at 05:00 without a new login', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 });
  const { server, idle } = await openDevelopedClient();
  const { dungons, dungeons_exp_m, arena_m } = m;
  const counts = () => [
    dungons.challenge.challenge_num,
    dungeons_exp_m.challenge.challenge_num,
    arena_m.arenaItem.challengeDatas.challenge_num,
  ];
  pass(1000); // The clock starts.
  for (const feature of [dungons, dungeons_exp_m, arena_m]) feature.displayRedDot();
  await idle();
  const fresh = counts();
  dungons.send_EnterBattle(1);
  await idle();
  await dungons.send_Exit();
  await dungons.send_ChallengeNum();
  expect(counts()).not.toEqual(fresh);

  server.clock.now = nextGameDay(server.clock.now) + 1000;
  vi.setSystemTime(server.clock.now);
  pass(1000);
  await idle();
  expect(counts()).toEqual(fresh);
});
