/*
 * Checks that the game's time never goes back, and that its day keeps beginning at the same hour,
 * when the machine's clock is set while the server runs or is stopped. A variable stands in for
 * the machine's clock. Reading the game's time also updates its counters, so it matters when a
 * test does so.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { restore, snapshot } from '#server/saves/snapshot';
import { tablesOf } from '#src/config/fixture';
import { nextGameDay } from '#src/config/gameDay';
import { Game } from './Game';

beforeEach(() => void vi.stubEnv('TZ', 'Asia/Shanghai'));
afterEach(() => void vi.unstubAllEnvs());

const [SECOND, MINUTE, HOUR, DAY] = [1000, 60_000, 3_600_000, 86_400_000];

/** A game on a machine whose clock the test sets. */
function start() {
  const machine = { now: new Date(2026, 0, 5, 12).getTime() };
  const make = () => new Game({ tables: tablesOf({}), maps: () => undefined, log: () => {}, now: () => machine.now });
  let game = make();
  return {
    machine,
    now: () => game.now(),
    /** Returns how far the game is ahead of the machine. */
    lead: () => game.now() - machine.now,
    /** Stops the server, and starts it again after the clock was set by some milliseconds. */
    restart(step: number) {
      // A new Game begins with `reached` at 0, so only the restored state can tell it that the
      // clock went back.
      const saved = snapshot(game);
      machine.now += step;
      game = make();
      restore(game, saved);
    },
  };
}

// Each row gives the step back and the expected lead. For an hour, 0 days plus the tolerated 10
// minutes is too little, so the lead becomes a day; 5 minutes over 30 days are tolerated and
// simply added.
test.each([
  ['a few seconds', 5 * SECOND, 5 * SECOND],
  ['an hour', HOUR, DAY],
  ['a day', DAY, DAY],
  ['not quite a day', DAY - 20 * SECOND, DAY],
  ['a month and some minutes', 30 * DAY + 5 * MINUTE, 30 * DAY + 5 * MINUTE],
  ['years', 3653 * DAY, 3653 * DAY],
])('set back by %s, the clock goes on at the same time of day', (_, step, lead) => {
  for (const isStopped of [false, true]) {
    const { machine, restart, lead: leadNow, now } = start();
    // Records the time reached, without which the step back would go unnoticed.
    now();
    if (isStopped) restart(-step);
    else machine.now -= step;
    expect(leadNow()).toBe(lead);
    machine.now += SECOND;
    expect(leadNow()).toBe(lead);
  }
});

test('the game returns to the date of the machine when nobody has played for long enough', () => {
  const { machine, now, lead } = start();
  machine.now += 3 * DAY;
  now();
  machine.now -= 3 * DAY;
  // The game has reached January 8, 12:00, with the machine back at January 5. On January 10 the
  // lead shrinks to 1 day, as the game may go no lower than January 11, 05:00.
  const leads = [1, 1, 3, 5].map((days) => {
    lead();
    machine.now += days * DAY;
    return lead() / DAY;
  });
  expect(leads).toEqual([3, 3, 1, 0]);
});

test('however often the clock is set, time never goes back and a day begins at 05:00', () => {
  const { machine, now, restart } = start();
  let seed = 1;
  const pick = (most: number) => {
    // A fixed seed repeats the same steps in every run.
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % most;
  };
  for (let day = 0; day < 300; day++) {
    const evening = machine.now;
    const reached = now();
    for (let times = pick(4); times > 0; times--) {
      const step = (pick(2) ? 1 : -1) * [5 * SECOND, HOUR, DAY, 40 * DAY, 2000 * DAY][pick(5)]!;
      if (pick(2)) restart(step);
      else machine.now += step;
      expect(now()).toBeGreaterThanOrEqual(reached);
    }
    const before = now();
    machine.now = evening + DAY;
    expect(now(), `day ${day}`).toBeGreaterThanOrEqual(before);
    const untilFive = nextGameDay(machine.now) - machine.now;
    // A lead may differ from whole days by up to 10 minutes, hence the limit of 11.
    expect(Math.abs(nextGameDay(now()) - now() - untilFive), 'distance to the next 05:00').toBeLessThan(11 * MINUTE);
  }
});
