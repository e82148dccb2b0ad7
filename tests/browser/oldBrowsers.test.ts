/*
 * Plays the game in a browser that has lost newer parts of JavaScript, and loads it once with a
 * script that cannot be parsed. The first test must still get to a fight; the second must get the
 * notice that the browser is too old.
 */
import { expect, test } from 'vitest';
import { missing } from '#tools/oldBrowsers';
import { openGame, openPage } from './game';
import { Newcomer } from './Newcomer';
import { beginStory } from './steps';

/** Runs in the page before its own scripts, and makes it as poor as Chrome 94 and Safari 15 together. */
function forget(names: readonly string[]): void {
  // The prototype that all built-in iterators share, two steps above an array's iterator. Deleting
  // the global `Iterator` would leave its methods in place.
  const iterator = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
  for (const name of [
    'drop',
    'every',
    'filter',
    'find',
    'flatMap',
    'forEach',
    'map',
    'reduce',
    'some',
    'take',
    'toArray',
  ])
    delete iterator[name];
  for (const name of names) {
    const path = name.split('.');
    const last = path.pop()!;
    // For 'Array.prototype.at' the owner is `Array.prototype` and 'at' goes; for 'Iterator' the
    // path is empty, so the owner is `globalThis`. A name whose owner is already gone would throw
    // here.
    const owner = path.reduce<object>((object, key) => Reflect.get(object, key), globalThis);
    Reflect.deleteProperty(owner, last);
  }
  // Safari before version 17 has this one, and no popovers.
  Reflect.set(globalThis, 'GestureEvent', Event);
}

/** What libraries look for before they use it, or what the page provides. */
const alsoMissing = [
  'Array.prototype.at',
  'Array.prototype.with',
  'HTMLElement.prototype.popover',
  'Iterator',
  'Object.hasOwn',
  'OffscreenCanvas',
  'Set.prototype.difference',
  'Set.prototype.intersection',
  'Set.prototype.union',
  'String.prototype.at',
  'structuredClone',
];

test('a new player gets from the login to the first fight in a browser that is some years old', async () => {
  const game = await openGame();
  const { page } = game;
  // An init script takes effect with the next load, hence the reload.
  await page.addInitScript(forget, [...missing, ...alsoMissing]);
  await page.reload();
  await game.ready();
  // Shows that the names were really deleted, as otherwise the test would pass in a modern
  // browser.
  expect(await page.evaluate(() => 'toSorted' in Array.prototype)).toBe(false);

  await beginStory(game, 'OldPhone');
  const player = new Newcomer(game);
  await player.takeOverTime();
  await player.playUntil(({ isFighting }) => isFighting);
});

test('a browser that cannot read the game is to be updated', async () => {
  const { page } = await openPage();
  // Matches addresses that end in a slash, with or without a query, so the page itself is changed.
  await page.route(/\/(\?.*)?$/, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll('#count', '@count') });
  });
  await page.reload();
  await page.locator('text=浏览器版本过旧').waitFor();
  await page.close();
});
