import { groupBy } from 'es-toolkit';
import { afterAll, describe, expect, test } from 'vitest';
import copies from '#content/tables/cfg_instance';
import { openPage } from '../game';
import { fightModes } from './modes';
import { FightPlayer } from './playFight';

/** Fights take real time but little of the processor, so several pages play side by side. */
const LANES = 5;
const MODE_MS = 20 * 60_000;

test('every kind of copy has a fight mode in the table', () => {
  const played = Object.values(fightModes).map(({ copy }) => copy);
  expect(copies.filter(({ instance_type }) => !played.includes(instance_type))).toEqual([]);
});

const names = Object.keys(fightModes);
for (const [lane, own] of Object.entries(groupBy(names, (name) => names.indexOf(name) % LANES))) {
  describe.concurrent(`page ${lane}`, () => {
    const player = new FightPlayer(() => openPage({ framesPerSecond: 10 }));
    afterAll(() => player.game?.page.close());

    test.for(own)(
      '%s is played from the main screen and back',
      { concurrent: false, timeout: MODE_MS },
      async (name, { expect }) => {
        try {
          await player.play(fightModes[name]!);
        } catch (error) {
          await player.game?.shot(`shots/failed ${name}.png`);
          throw error;
        } finally {
          expect.soft(player.game?.errors.splice(0), 'errors in the page').toEqual([]);
        }
      },
    );
  });
}
