/*
 * Plays a new player's way from the start of the story to the main city in WebKit, and fails if
 * the page noted an uncaught error.
 */
import { expect, inject, onTestFinished, test } from 'vitest';
import { MAIN_CITY_MAP } from '#src/map/mapIds';
import { hasWebKit } from './hasWebKit.mjs';
import { Newcomer } from './Newcomer';
import { beginStory } from './steps';
import { openWebKit } from './webkit';

test.runIf(hasWebKit())(
  'in the engine of Safari, a new player wins the first fight and arrives in the city',
  async () => {
    // The address must already have a query, since these options are appended with "&".
    const game = await openWebKit(`${inject('address')}&antialias=off&resolution=0.5`);
    onTestFinished(game.close);
    await beginStory(game, 'WebKit');
    const player = new Newcomer(game);
    await player.takeOverTime();
    await player.playUntil(({ map }) => map === MAIN_CITY_MAP);
    expect(await game.page.evaluate(() => uncaught)).toEqual([]);
  },
);
