/** Logs in on a device whose clock is off, which must change nothing that the player sees. */
import { afterEach, expect, test, vi } from 'vitest';
import { handlerOf } from '#server/game/handlers';
import { keptStates } from '#server/game/keptState';
import { nextGameDay } from '#src/config/gameDay';
import { GiftPackMsg, GmMsg } from '#src/proto';
import { openDevelopedClient, pass } from './testClient';

const HOUR = 3_600_000;
const FIRST_DAY = 0b1;

// The test leaves `Date` faked, and the next row would start with that time.
afterEach(() => {
  vi.useRealTimers();
});

/** Some servers tell their time only to players who have logged in. */
function tellTimeLate(): void {
  const handler = handlerOf(GmMsg.serverTime)!;
  // Taken before the spy replaces it; calling `handler.run` inside the mock would call the mock
  // again.
  const { run } = handler;
  vi.spyOn(handler, 'run').mockImplementation((from, body) => ('player' in from && from.player ? run(from, body) : {}));
}

test.each([
  ['before the login', () => {}],
  ['only after the login', tellTimeLate],
])('the server tells its time %s', async (_, prepare) => {
  // Has to precede the client, whose first login would otherwise still get the time early.
  prepare();
  const { server, line, player, reload, idle } = await openDevelopedClient();
  const { clock, game } = server;
  // With the first day claimed, each login must show day 1 and nothing to collect.
  keptStates.get(player)!.set('payments.firstCharge.gift', { since: nextGameDay(clock.now), claimed: FIRST_DAY });
  const [pack] = game.tables.cfg_timeLimlitedGift.rows.values();
  keptStates.get(player)!.set('payments.limitedGifts.offers', new Map([[pack!.id, game.seconds + 600]]));
  // Keeps `line.sent` complete between the places where this test empties it itself.
  vi.spyOn(line, 'forget').mockReturnValue();
  const offers = () => m.active_m.getTimeLimlitedGiftIds(pack!.trigger_type);

  const logins = [];
  // 0 is the login with a correct clock, and 30 hours always lead to another date.
  for (const hours of [0, -30, -3, 3, 30]) {
    vi.useFakeTimers({ toFake: ['Date'], now: clock.now + hours * HOUR });
    line.sent.length = 0;
    await reload();
    const { active_m } = m;
    logins.push([line.sent.length, active_m.curDay, active_m.canGetOne, offers()]);
  }
  expect(logins).toEqual(logins.map(() => [expect.any(Number), 1, false, [pack!.id]]));
  expect(new Set(logins.map(([count]) => count)).size, `the same requests: ${logins.map(([count]) => count)}`).toBe(1);

  // Moves both clocks by the same amount, so the device stays 30 hours ahead after the loop above.
  const pastSeconds = async (seconds: number) => {
    clock.now += 1000 * seconds;
    vi.setSystemTime(Date.now() + 1000 * seconds);
    line.sent.length = 0;
    // The first second notices that the device's clock has moved, and asks for the time.
    for (const _ of [1, 2]) {
      pass(1000);
      await idle();
    }
    return [line.bodies(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE).length, offers().length];
  };
  // The offer lasts 600 seconds. After 590 it is still there and nothing is requested; 20 more
  // make 610, so it is gone and one request has been sent.
  expect([await pastSeconds(590), await pastSeconds(20)]).toEqual([
    [0, 1],
    [1, 0],
  ]);
});
