import { expect, test } from 'vitest';
import { passSecond } from '#server/game/moments';
import { startTestServer } from '#server/testServer';

const HOUR = 3600;

test('who plays for long has to register, and is sent off without', async () => {
  const { enter, game, clock } = await startTestServer();
  const play = (seconds: number) => {
    clock.now += seconds * 1000;
    passSecond(game);
  };
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  play(HOUR);
  await ann.pushed(10620001);
  const register = (name: string, card: string) => ann.try(10620003, { name, card });
  expect([await register('林晓', '123'), await register(' ', '11010119900101123X')]).toEqual([620, 620]);
  expect(await register('林晓', '11010119900101123X')).toBe(1);
  play(2 * HOUR);
  await bob.pushed(10620002);
  expect((await bob.pushed(10620004)).res.result).toBe(621);
  expect(await ann.try(10010003, {})).not.toBe(621);
  expect(ann.heard.some(({ id }) => id === 10620002 || id === 10620004)).toBe(false);

  const back = await enter('bob');
  await back.pushed(10620001);
  play(300);
  await back.pushed(10620004);
});
