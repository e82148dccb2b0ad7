/** Follows the red dots of one player at several points of his career. */
import { expect, test, vi } from 'vitest';
import { readContent } from '#server/game/content';
import { seeded } from '#server/simulation/Career';
import { playCareers } from '#server/simulation/careers';
import { UIModelShowScene } from '#src/d3/display/UIModelShowScene';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { openSavedClient, override } from './testClient';
import { DotFollower } from './testDots';
import { Visitor } from './testVisitor';
import { openableWindows } from './testWindows';

const LOGIN_ROUNDS = 8;

/**
 * Dots that go by a simpler rule than "something can be done here", with the faults that this looks like. Each entry
 * begins with the row of `cfg_uiview` or the name of the window.
 */
const simpleDots: readonly RegExp[] = [
  // They tell that something has begun, until the first look.
  /^(392012|393001) .* loses its dot by a look/,
  // They invite until the page has been opened once, whatever is left to do there.
  /^(391004|392601|393103|400501) .* loses its dot by a look/,
  /^(391004|400501) .* has no dot, but .* gives something/,
  // Only today's sign-in counts, not the cumulative rewards.
  /^391001 .* has no dot, but .*可领取/,
  // Free sweeps don't count.
  /^392010 .* has no dot, but .*免费扫荡/,
  // Each key counts, also when all prizes are drawn.
  /^Treasures\/TreasuresView has a dot/,
  // In a fusion, genes of other kinds are asked for even if an item is short.
  /^390304 .* has no dot, but .*"0\/\d+" on/,
  // Reagents count for slots without a gene on their page only.
  /^390305 .* has no dot/,
  // The buttons of the book's two halves have none.
  /^390307 .* has a dot/,
  // After the third day, the gift opens without a chosen day.
  /^400701 .* has a dot, but its page has none/,
];

test('each red dot leads to something that can be done, and whatever is free has one', async () => {
  vi.spyOn(Math, 'random').mockImplementation(seeded(1));
  // Models can't be loaded here, and the tip about it may come with any later press.
  vi.spyOn(UIModelShowScene.prototype, 'init').mockReturnValue();
  const faults: string[] = [];
  for (const { name, save, now } of playCareers(readContent('public'))) {
    vi.useFakeTimers({ toFake: ['Date'], now });
    const client = await openSavedClient(save, 'simulated', now);
    override({ common_tips: { showTipsDialog: async ({ sureBtn }) => sureBtn?.cb?.() }, main_m: { noField: false } });
    m.gEventMgr.event(LOGIN_END_EVENT);
    const newcomer = new Visitor(client);
    for (let round = 0; round < LOGIN_ROUNDS; round++) await newcomer.settle();

    const follower = new DotFollower(client);
    const windows = openableWindows();
    const visited = windows.filter((window) => follower.isReachable(window));
    for (const window of visited) await follower.look(window);
    // Their tabs lead to more pages.
    const tabs = windows.filter((window) => !visited.includes(window) && follower.isReachable(window));
    for (const window of tabs) await follower.look(window);
    for (const window of [...visited, ...tabs]) await follower.visit(window);
    const found = [...follower.faults].filter((fault) => !simpleDots.some((dot) => dot.test(fault)));
    faults.push(...found.map((fault) => `after ${name}: ${fault}`));
    client.line.close();
  }
  expect(faults).toEqual([]);
});
