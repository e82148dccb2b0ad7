/*
 * Plays every fight mode and visits every camp in a browser, spread over lanes that run at the
 * same time. Each lane keeps one player, and so one page, for all its names, and a Wanderer
 * explores the fight, its result and the camp on the way.
 */
import { groupBy } from 'es-toolkit';
import { afterAll, describe, expect, test } from 'vitest';
import copies from '#content/tables/cfg_instance';
import { takeOverFrames } from '../clock';
import { type GamePage, PHONE } from '../GamePage';
import { openPage } from '../game';
import { isBack } from '../isBack';
import { camps, fightModes } from './modes';
import { FightPlayer, findFighters } from './playFight';
import { Wanderer } from './Wanderer';

/** Fights take real time but little of the processor, so several pages play side by side. */
const LANES = 5;

test('every kind of copy has a fight mode in the table', () => {
  const played = Object.values(fightModes).map(({ copy }) => copy);
  expect(copies.filter(({ instance_type }) => !played.includes(instance_type))).toEqual([]);
});

/** A phone loses its connection meanwhile. */
async function lookAtAnotherApp(game: GamePage): Promise<void> {
  await game.lookAway(0);
  await isBack(game);
}

async function wanderCamp(game: GamePage): Promise<void> {
  await lookAtAnotherApp(game);
  await new Wanderer(game).wander('camp');
}

/**
 * A name that is no fight mode is taken as a camp.
 */
function play(player: FightPlayer, name: string): Promise<void> {
  const mode = fightModes[name];
  if (!mode) return player.visit(camps[name]!, wanderCamp);
  return player.play(mode, {
    async onFight(game) {
      // A live fight would end with the connection, so only the others are interrupted; their
      // fighters must show up again before the windows are explored.
      if (!mode.isLive) {
        await lookAtAnotherApp(game);
        await findFighters(game);
      }
      await new Wanderer(game, mode.result).wander('fight');
    },
    onResult: (game) => new Wanderer(game).wander('result'),
    onCamp: wanderCamp,
  });
}

const modes = Object.keys(fightModes);
/**
 * Deals the modes out in table order: with 5 lanes, indexes 0 and 5 (stage and worldBoss) share
 * "page 0".
 */
const lanes = groupBy(modes, (name) => `page ${modes.indexOf(name) % LANES}`);
for (const [lane, names] of Object.entries({ ...lanes, camps: Object.keys(camps) })) {
  describe.concurrent(lane, () => {
    const player = new FightPlayer(
      () => openPage({ framesPerSecond: 10, userAgent: PHONE }),
      ({ page }) => page.evaluate(takeOverFrames, 1),
    );
    afterAll(() => player.game?.page.close());

    // Names in a lane share a page, so they run one after another while the lanes overlap.
    test.for(names)(
      '%s is played from the main screen and back, and neither a look at another app nor a window takes away the way out',
      { concurrent: false },
      async (name, { expect }) => {
        try {
          await play(player, name);
          await new Wanderer(player.game!).arriveHome();
        } catch (error) {
          await player.game?.shot(`shots/failed ${name}.png`);
          throw error;
        } finally {
          // Emptying the list keeps one test's errors out of the next. The soft check doesn't
          // throw, so an error from the play itself still gets through.
          expect.soft(player.game?.errors.splice(0), 'errors in the page').toEqual([]);
        }
      },
    );
  });
}
