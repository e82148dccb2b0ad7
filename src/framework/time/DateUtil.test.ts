/*
 * Checks the texts that DateUtil, FormatUtil and MiscUtil make from durations, timestamps and
 * numbers, and the moments that DateUtil derives from the server time. The server offset and the
 * zone are static state of DateUtil, and the countdowns run on the shared timer. A test that
 * changes the clock, the zone or the environment therefore puts it back at its end.
 */
import { expect, test, vi } from 'vitest';
import { timer } from '#engine';
import { localZone, zoneOf } from '#src/config/timeZone';
import { FormatUtil } from '../util/FormatUtil';
import { MiscUtil } from '../util/MiscUtil';
import { DateUtil } from './DateUtil';

/**
 * Built from local fields because the formatters read local fields too, so the expected texts do
 * not depend on the machine's time zone.
 */
const moment = new Date(2021, 0, 22, 9, 5, 3).getTime() / 1000;

test.each([
  ['STYLE_1', '1时2分5'],
  ['STYLE_2', '0天1时2分5'],
  ['STYLE_3', '01:02:05'],
  ['STYLE_4', '62分5'],
  ['STYLE_5', '1时2'],
  ['STYLE_6', '0天1'],
  ['STYLE_7', '0月0日1'],
] as const)('an hour, two minutes and five seconds are formatted in %s', (style, text) => {
  // The fraction is dropped, and the largest unit is not reduced: 3725 s give 62 minutes in
  // STYLE_4.
  expect(DateUtil.getFormatTimeByStyle(3725.9, DateUtil[style])).toBe(text);
});

test('dates are formatted by style, and invalid input gives zeros or an empty text', () => {
  expect(DateUtil.getTimeStampDate1(moment, DateUtil.STYLE_7)).toBe('1月22日9');
  expect(DateUtil.getTimeStampDate1(moment, DateUtil.STYLE_3)).toBe('09:05:03');
  expect(DateUtil.getFormatTimeByStyle(-5)).toBe('0时0分0');
  // Unit 3 is the day, which lies above the style's largest unit, the hour.
  expect(DateUtil.getFormatTimeByStyle(5, { ...DateUtil.STYLE_1, from: 3 })).toBe('');
});

test.each([
  [3725, 1, 2, '01:02:05'],
  [360_000, 1, 2, '100:00:00'],
  [moment, 2, 2, '2021-1-22 9:5:3'],
  [3725, 3, 2, '02:05'],
  [3725, 4, 2, '1小时前'],
  [30, 4, 2, '0分钟前'],
  [3725, 5, 4, '0天01时02分05秒'],
  [90_061, 5, 2, '1天01时'],
  [moment, 6, 2, '09:05:03'],
  [3599, 7, 2, ' <1小时'],
  [moment, 8, 2, '2021-1-22 9:05'],
  [3725, 9, 2, '01时02分05秒'],
  [3725, 10, 2, '62分05秒'],
  [3725, 11, 4, '0天01:02:05'],
  [3725, 11, 2, '0天01:'],
  [3725, 12, 2, ''],
])('%d s are formatted in format %d with %d parts', (seconds, format, count, text) => {
  expect(DateUtil.getFormatBySecond(seconds, format, count)).toBe(text);
});

test("moments are shown in the device's time zone, wherever the server is", () => {
  vi.stubEnv('TZ', 'America/Los_Angeles');
  DateUtil.zone = zoneOf('Asia/Shanghai');
  // This is 13:05:09 in Los Angeles but 05:05:09 of the next day in Shanghai, so using the wrong
  // zone would show.
  const seconds = Date.UTC(2026, 0, 4, 21, 5, 9) / 1000;
  const shown = [
    ...[2, 6, 8].map((format) => DateUtil.getFormatBySecond(seconds, format)),
    DateUtil.getTimeStampDate1(seconds, DateUtil.STYLE_7),
    MiscUtil.formatTimeStampToDate(seconds),
    MiscUtil.formatTimeStampToDate(seconds, 1),
  ];
  // Restored before the assertion, so that a failure does not leave the zone to later tests.
  DateUtil.zone = localZone;
  vi.unstubAllEnvs();
  expect(shown).toEqual([
    '2026-1-4 13:5:9',
    '13:05:09',
    '2026-1-4 13:05',
    '1月4日13',
    '2026年1月4日 13:05',
    '13:05:09',
  ]);
});

test('a countdown ends at 0, whatever it starts from', () => {
  const left: number[] = [];
  const owner = {};
  DateUtil.countdownMs(owner, 250, (ms) => left.push(ms));
  DateUtil.countdown(owner, 0, (seconds) => left.push(seconds));
  for (let i = 0; i < 5; i++) timer.update(100);
  // The second countdown starts at 0, so it reports once and sets no timer. The first goes 250,
  // 150, 50, then stops at 0 instead of -50, and the last two updates add nothing.
  expect(left).toEqual([250, 0, 150, 50, 0]);
});

test('dates relative to today follow the server time', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2021, 0, 12, 4) });
  // A Friday.
  DateUtil.setServerTime(new Date(2021, 0, 22, 6).getTime());
  const hour = DateUtil.MS_PER_HOUR;
  // It is 06:00, so 05:00 has passed and the next one is 23 hours away.
  expect(DateUtil.getTimeTo(5)).toBe(23 * hour);
  expect(DateUtil.getTimeInADay(29)).toBe(-23 * hour);
  expect(DateUtil.getTodayTick('07:00:00') - DateUtil.serverTime).toBe(hour);
  // Going back skips today's Friday, the 22nd, while going forward counts it.
  expect([5, 0].map((day) => DateUtil.getPreXDayDate(day).getDate())).toEqual([15, 17]);
  expect([5, 0].map((day) => DateUtil.getNxtXDayDate(day).getDate())).toEqual([22, 24]);
  expect(new Date(DateUtil.getLastSundayTime()).getDate()).toBe(24);
  vi.useRealTimers();
  // The real clock must be back first, or the offset would be measured against the fake one.
  DateUtil.setServerTime(Date.now());
});

// `numTranfer` cuts digits off instead of rounding, so 999,999,999 stays at 99999万, whereas
// `formatMillonKeepFourDigit` rounds 1.2345 up to 1.235.
test.each([
  [FormatUtil.numTranfer(99_999), '99999'],
  [FormatUtil.numTranfer(123_456, 1), '12.3万'],
  [FormatUtil.numTranfer(199_900, 2), '19.99万'],
  [FormatUtil.numTranfer(999_999_999), '99999万'],
  [FormatUtil.numTranfer(1_234_567_890, 2), '12.34亿'],
  [FormatUtil.numTranfer(12_345_678_901_234, 1), '12.3万亿'],
  [FormatUtil.numTranfer(12, 2), '12.00'],
  [FormatUtil.numTranfer(1, 0, 2), ''],
  [FormatUtil.numTranfer(-5), ''],
  [FormatUtil.returnValOfType(1234, 3), '12.3%'],
  [FormatUtil.showHMS(90_000), '01:00:00'],
  [FormatUtil.showHMS2(90_000), '25:00:00'],
  [FormatUtil.showHMS3(3725), '02:05'],
  [FormatUtil.showDHMS(90_061), '01天01时01分01秒'],
  [FormatUtil.offOnlineTime(59), '刚刚'],
  [MiscUtil.formatSecondsToTime(90_000), '1天01:00:00'],
  [MiscUtil.formatSecondsToTime(3725, 1), '01时02分05秒'],
  [MiscUtil.formatGreaterNumber(23_456_789), '23456789'],
  [MiscUtil.formatMillonKeepFourDigit(123_456_789), '1.235亿'],
])('a value is formatted as %s', (text, expected) => {
  expect(text).toBe(expected);
});

test.each([
  [0, ''],
  [10, '一十'],
  [105, '一百零五'],
  [1010, '一千零一十'],
  [10_005, '一万零五'],
  [10_050, '一万零五十'],
  [100_000, '一十万'],
  [12_345, '一万二千三百四十五'],
  [99_999_999, '九千九百九十九万九千九百九十九'],
])('%d is written as %s in Chinese', (value, text) => {
  expect(FormatUtil.toChineseNum(value)).toBe(text);
});
