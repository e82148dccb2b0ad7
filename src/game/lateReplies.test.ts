/** Presses every button, and goes on to something else before the server's pushes and reply arrive. */
import { uniqBy } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { services } from '#engine';
import { bagOf } from '#server/features/bag/index';
import { found, guildOf, leave } from '#server/features/guild/Guild';
import { makeRoom, start } from '#server/simulation/completion';
import type { Pair } from '#src/config/rows/Row';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { giveBelongings } from './testBelongings';
import { openClient, override } from './testClient';
import { withCuts } from './testCuts';
import { hiddenWindows, lastSteps, meetOthers } from './testHiddenWindows';
import { Impatient } from './testImpatience';
import { SUNDAY_NOON } from './testOpenPages';
import { openableWindows } from './testWindows';

const FUNDS = 1_000_000_000;
const SPARE_PIECES = 4;
const PICTURE = { width: 60, height: 60 };

/**
 * Builds the player's state on the server first and reloads, so that the page starts with it. What
 * is replaced on the page comes after the reload.
 */
async function openImpatient(): Promise<Impatient> {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  const client = await openClient({}, {}, ['develop', 'add_vip_exp 3000']);
  const { server, player } = client;
  server.clock.now = SUNDAY_NOON;
  makeRoom(player.game);
  start(player);
  giveBelongings(player);
  const white = [...player.game.tables.cfg_itemequip.rows.values()].filter(({ rare }) => rare === 1);
  // Each round adds the first white piece of each part as a separate entry. With 3 parts, 4 rounds
  // would make 12 pieces.
  for (let count = 0; count < SPARE_PIECES; count++)
    bagOf(player).addApart(uniqBy(white, ({ parts }) => parts).map(({ id }): Pair => [id, 1]));
  // He has to be out of any guild he is in before he founds one with the funds for its buttons.
  const own = guildOf(player);
  if (own) leave(own, player);
  found(player, '测试团', { funds: FUNDS });
  meetOthers(client);
  await client.reload();

  // Taken before `withCuts` and put back by `override` after it, so the page's own waiting screen
  // is in force.
  const { showChangeWait, updateWaitViewContent } = m.YMain;
  await withCuts(client);
  override({
    // Whoever is held up can't go on.
    YMain: { showChangeWait, updateWaitViewContent },
    common_tips: { showTipsDialog: async ({ sureBtn }) => sureBtn?.cb?.() },
    main_m: { noField: false, updateBtnById() {} },
  });
  // What consists of its picture can be tapped, too.
  const { pictures } = services;
  services.pictures = { ...pictures, get: (url) => ({ url, sheet: url, ...PICTURE }) };
  // `services` is shared beyond this client, so the pictures are restored even if the test fails.
  onTestFinished(() => {
    services.pictures = pictures;
  });
  m.gEventMgr.event(LOGIN_END_EVENT);
  const impatient = new Impatient(client);
  for (let times = 0; times < 4; times++) await impatient.settle();
  impatient.ignoreOpen();
  return impatient;
}

test('a late reply opens and closes nothing, and changes nothing that was chosen since', async () => {
  const impatient = await openImpatient();
  // The steps in `lastSteps` wait until these visits are over.
  for (const window of [...hiddenWindows(), ...openableWindows()]) await impatient.visit(window);
  for (const [window, button] of lastSteps) await impatient.pressOnce(window, button);
  expect([...impatient.faults]).toEqual([]);
  // Guards against passing because hardly any button was found.
  expect(impatient.presses).toBeGreaterThan(500);
});
