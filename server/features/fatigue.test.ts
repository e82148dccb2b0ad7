/*
 * Plays two accounts through the play-time limit on a clock that is moved by hand, one tick for
 * each second. Ann registers after the first hour and plays on, while Bob is asked to register and
 * then logged out. He comes back to use up the few minutes he is still granted.
 */
import { expect, test } from 'vitest';
import { passSecond } from '#server/game/moments';
import { startTestServer } from '#server/testServer';
import { IdentityMsg, LoginMsg } from '#src/proto';

const HOUR = 3600;

test('a player without a registered identity is disconnected after three hours', async () => {
  const { enter, game, clock } = await startTestServer();
  const play = (seconds: number) => {
    for (let i = 0; i < seconds; i++) {
      clock.now += 1000;
      passSecond(game);
    }
  };
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  play(HOUR);
  await ann.pushed(IdentityMsg.playedLong);
  const register = (name: string, card: string) => ann.try(IdentityMsg.register, { name, card });
  expect([await register('林晓', '123'), await register(' ', '11010119900101123X')]).toEqual([620, 620]);
  expect(await register('林晓', '11010119900101123X')).toBe(1);
  play(2 * HOUR);
  await bob.pushed(IdentityMsg.required);
  expect((await bob.pushed(IdentityMsg.forcedOffline)).res.result).toBe(621);
  expect(await ann.try(LoginMsg.HeartBeatProto, {})).not.toBe(621);
  expect(ann.received.some(({ id }) => id === IdentityMsg.required || id === IdentityMsg.forcedOffline)).toBe(false);

  const back = await enter('bob');
  await back.pushed(IdentityMsg.playedLong);
  // The clock jumps without a tick, so nothing is counted. The logout left the count at 10500: 299
  // ticks bring it to 10799, and one more reaches the limit of 10800.
  clock.now += 2 * HOUR * 1000;
  play(299);
  expect(await back.try(LoginMsg.HeartBeatProto, {}), 'the computer has slept').toBeUndefined();
  expect(back.received.some(({ id }) => id === IdentityMsg.forcedOffline)).toBe(false);
  play(1);
  await back.pushed(IdentityMsg.forcedOffline);
});
