/*
 * Tests the server's clock and what runs by it: alarms, the open day that changes at 05:00, and
 * lists of callbacks. The clock's state lives in statics of DateUtil and ServerTime, so it
 * outlasts a test unless it is put back. Time moves by hand: advancing the fake timers shifts Date
 * and performance together, while setSystemTime shifts Date alone, which a tick of ServerTime
 * takes for a jump of the device's clock.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Handler, timer } from '#engine';
import { openDayOf } from '#src/config/gameDay';
import { localZone } from '#src/config/timeZone';
import { MIDNIGHT_EVENT, NEW_DAY_EVENT } from '../events/playerEvents';
import { setManagers } from '../testManagers';
import { Handlers } from '../util/Handlers';
import { Alarms } from './Alarms';
import { DateUtil } from './DateUtil';
import { ServerTime } from './ServerTime';

const lasting = (run: () => void) => Handler.create(null, run, [], false);
/**
 * Months count from 0, so these are days of January 2021, in the device's time zone.
 */
const at = (day: number, hour: number, minute = 0, second = 0) =>
  new Date(2021, 0, day, hour, minute, second).getTime();

beforeEach(() => {
  // setImmediate stays real, so that awaiting `nextTurn` can still let promises settle.
  vi.useFakeTimers({ toFake: ['Date', 'performance'] });
});
afterEach(() => {
  vi.useRealTimers();
  DateUtil.setServerTime(Date.now());
});

test('alarms run in the order of their seconds, also when the clock jumps', () => {
  const ran: number[] = [];
  const alarms = new Alarms(100);
  for (const second of [300, 160, 99, 161])
    alarms.arm(
      second,
      lasting(() => ran.push(second)),
    );
  // Second 99 lies before the start at 100 and never runs; 161 has to wait for the jump to 500.
  alarms.advance(160);
  expect(ran).toEqual([160]);
  alarms.advance(500);
  expect(ran).toEqual([160, 161, 300]);

  // The clock goes back from 500 to 200, so 250 lies ahead again and its alarm must run.
  alarms.advance(200);
  alarms.arm(
    250,
    lasting(() => ran.push(250)),
  );
  alarms.advance(250);
  expect(ran.at(-1)).toBe(250);
});

test('an alarm that sets itself again for the same second runs only once', () => {
  // Arms second 7 while second 7 is being run; if that counted, `advance(10)` would call it again.
  const run = vi.fn(() => alarms.arm(7, again));
  const again = lasting(run);
  const alarms = new Alarms(0);
  alarms.arm(7, again);
  alarms.advance(10);
  expect(run).toHaveBeenCalledOnce();
});

test('an alarm is set once for each callback, and cancelled by its id', () => {
  const run = vi.fn();
  const alarms = new Alarms(0);
  const callback = lasting(run);
  const id = alarms.arm(7, callback);
  // The same handler at the same second gives 0, but a new handler around the same function gets
  // its own id. Disarming the first therefore leaves one call.
  expect([id, alarms.arm(7, callback), alarms.arm(7, lasting(run))]).toEqual([70000, 0, 70001]);
  alarms.disarm(id);
  alarms.advance(10);
  expect(run).toHaveBeenCalledOnce();
});

test.each([
  ['opened and now before 05:00', at(1, 4, 30), at(1, 4, 59), 1],
  ['opened before 05:00, now after it', at(1, 4, 30), at(1, 5), 2],
  ['opened after 05:00, now the same day', at(1, 5, 30), at(1, 23), 1],
  ['opened after 05:00, now before 05:00 the next day', at(1, 5, 30), at(2, 4, 59), 1],
  ['opened late, now after 05:00 the next day', at(1, 23), at(2, 5), 2],
  ['three weeks later', at(1, 5), at(22, 5), 22],
])('the open day changes at 05:00: %s', (_case, opening, now, day) => {
  expect(openDayOf(opening, now)).toBe(day);
});

test.each([
  // The same moment is 05:00 on Monday in Shanghai and 13:00 on Sunday in Los Angeles.
  ['America/Los_Angeles', 'Asia/Shanghai', Date.UTC(2026, 0, 4, 21)],
  ['Asia/Shanghai', 'UTC', Date.UTC(2026, 0, 5, 5)],
  ['Asia/Shanghai', 'Asia/Kolkata', Date.UTC(2026, 0, 4, 23, 30)],
  // In these nights the clocks change, of the player or of the server.
  ['America/Los_Angeles', 'UTC', Date.UTC(2026, 2, 8, 5)],
  ['Asia/Shanghai', 'Europe/Berlin', Date.UTC(2026, 2, 29, 3)],
  ['Europe/Berlin', 'Europe/Berlin', Date.UTC(2026, 9, 25, 4)],
  // Unknown to the browser.
  ['Asia/Shanghai', 'Etc/Nowhere', Date.UTC(2026, 0, 4, 21)],
])("a player in %s sees the days begin at 05:00 in the server's time zone, %s", (device, server, dawn) => {
  vi.stubEnv('TZ', device);
  setManagers({ gEventMgr: { event: vi.fn() } });
  const hour = DateUtil.MS_PER_HOUR;
  // The opening stays at dawn minus ten hours in all four cases. Twelve hours before dawn the
  // seconds passed are 10 h − 12 h = −2 h, an opening still to come, which counts as day 1.
  const daysAt = [-12 * hour, -hour, 0, 19 * hour].map((passed) => {
    vi.setSystemTime(dawn + passed);
    DateUtil.setServerTime(Date.now());
    // The server opened ten hours before dawn, at 19:00 or an hour off.
    const clock = new ServerTime();
    clock.updateOpenTime(10 * 3600 + passed / 1000, server);
    const toFive = DateUtil.getTimeTo(5);
    // At dawn itself the next 05:00 is a day away, not 0 hours, so long waits are reported as
    // words.
    return [clock.serOpenDay, toFive > 20 * hour ? 'next day' : toFive / hour];
  });
  vi.setSystemTime(dawn);
  // Must be read before the zone is put back, because it uses the one that the last
  // `updateOpenTime` left in DateUtil.
  const clock = ServerTime.formet;
  DateUtil.zone = localZone;
  vi.unstubAllEnvs();
  expect(clock).toBe('05:00:00');
  expect(daysAt).toEqual([
    [1, 12],
    [1, 1],
    [2, 'next day'],
    [2, 5],
  ]);
});

test("the open day follows the server's clock, and changes a second after five", async () => {
  const days: number[] = [];
  const listener = (day: number) => days.push(day);
  ServerTime.serOpenDayChange.add(listener);
  // A new page doesn't know the server's time yet, and this device is a day behind.
  Object.assign(DateUtil, { _serverTime: 0, firstOffset: undefined });
  vi.setSystemTime(at(1, 20));
  let behind = at(2, 0) - at(1, 0);
  const request = vi.fn((_id: number, _data: object, reply: (message: object) => void) =>
    reply({ data: { time: (Date.now() + behind) / 1000 } }),
  );
  const passUntil = (time: number) => {
    // Date and performance advance together here, so the tick sees no jump and goes straight to
    // the alarms.
    vi.advanceTimersByTime(time - Date.now());
    timer.update(1000);
  };
  const event = vi.fn();
  const on = vi.fn();
  setManagers({ netMgr: { request, on }, gEventMgr: { event } });
  // Runs before the server's time is known. The opening is kept in steady time, so the correction
  // by a whole day that follows leaves the open day at 1 and is no news.
  ServerTime.inst.updateOpenTime(3600);
  ServerTime.init();
  ServerTime.init();
  expect(request).toHaveBeenCalledOnce();
  // The reply passes through a promise, so it takes effect only after a real turn.
  await nextTurn();
  expect(days).toEqual([1]);
  expect(event).not.toHaveBeenCalledWith(NEW_DAY_EVENT);
  event.mockClear();

  passUntil(at(2, 0, 0, 0));
  expect(event).not.toHaveBeenCalled();
  // Alarms are set for the second after a boundary: nothing happens at 00:00:00, and the event
  // comes at 00:00:01.
  passUntil(at(2, 0, 0, 1));
  expect(event).toHaveBeenCalledExactlyOnceWith(MIDNIGHT_EVENT);
  passUntil(at(2, 5, 0, 0));
  expect(days).toEqual([1]);
  passUntil(at(2, 5, 0, 1));
  expect(days).toEqual([1, 2]);
  expect(event.mock.calls).toEqual([[MIDNIGHT_EVENT], [NEW_DAY_EVENT]]);

  // The player sets the device's clock to the right day.
  vi.setSystemTime(Date.now() + behind);
  behind = 0;
  // This tick notices that Date moved a day without performance, asks for the time and holds the
  // alarms. Once the reply is in, the next tick may run them, and no day is added.
  timer.update(1000);
  await nextTurn();
  timer.update(1000);
  expect([days, DateUtil.serverTime - Date.now()]).toEqual([[1, 2], 0]);
  passUntil(at(4, 5, 0, 1));
  expect(days).toEqual([1, 2, 3]);

  // Somebody sets the server's clock.
  on.mock.calls[0]![1]({ data: { time: at(6, 12) / 1000 } });
  expect([days, DateUtil.serverTime]).toEqual([[1, 2, 3, 5], at(6, 12)]);
  ServerTime.serOpenDayChange.remove(listener);
  timer.clearAll(ServerTime);
});

test('callbacks may be added and removed while their list runs', () => {
  const ran: string[] = [];
  const list = Handlers.create();
  const added = lasting(() => ran.push('added'));
  const second = lasting(() => ran.push('second'));
  const first = lasting(() => {
    ran.push('first');
    list.remove(first);
    // `second` still runs this time, since a run keeps the list it began with, and it isn't
    // recovered while that run is in progress.
    list.remove(second, true);
    list.add(added);
  });
  list.add(first);
  list.add(second);
  list.add(second);
  list.run();
  expect(ran).toEqual(['first', 'second']);
  list.run();
  expect(ran).toEqual(['first', 'second', 'added']);
});
