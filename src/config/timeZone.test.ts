/*
 * Checks that the zone name which one machine reports gives the same offset when another machine
 * reads it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { localZoneName, zoneOf } from './timeZone';

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
});

test.each([
  ['Asia/Shanghai', 'Asia/Shanghai', 'Asia/Shanghai'],
  // Without zone data, a machine in Shanghai knows only "CST".
  ['Asia/Shanghai', 'America/Chicago', '+08:00'],
  ['America/St_Johns', 'Etc/Unknown', '-03:30'],
  ['UTC-8', undefined, '+08:00'],
])('a server in %s that takes its time zone for %s calls it %s', (place, taken, name) => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2026, 0, 5) });
  vi.stubEnv('TZ', place);
  const format = Intl.DateTimeFormat().resolvedOptions();
  // Replaces only the reported zone name, while the clock still follows TZ. The two can thus
  // disagree.
  vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue({ ...format, timeZone: taken as string });
  const offset = -60_000 * new Date().getTimezoneOffset();
  expect(localZoneName()).toBe(name);
  // Berlin is at +01:00 on this date, so a fallback to the local zone would fail the next check.
  vi.stubEnv('TZ', 'Europe/Berlin');
  expect(zoneOf(name)(Date.now())).toBe(offset);
  vi.useRealTimers();
});
