/*
 * Checks the tag format, the threshold and the masking of tokens, with mocks in place of the
 * console's functions.
 */
import { expect, test, vi } from 'vitest';
import { LOG_LEVEL, Log, withoutSecrets } from './Log';

test('log lines are tagged, and the log level also applies to the console', () => {
  const own = { log: vi.fn(), trace: vi.fn(), warn: vi.fn(), error: vi.fn(), info: vi.fn(), debug: vi.fn() };
  // `Log` replaces the functions of `out`, so `own` keeps the mocks to be checked.
  const out = { ...own };
  const log = new Log(out);
  log.it('way', 1);
  expect(own.trace).toHaveBeenCalledWith('%c 【--TAG:I--】: way', 'color:green', 1);
  out.info('a', 2);
  // A line without tag and colour still begins with the format's two separators, hence the two
  // spaces.
  expect(own.log).toHaveBeenCalledWith('  ', 'a', 2);

  log.logLv = LOG_LEVEL.WARN;
  log.i('quiet');
  out.log('quiet');
  log.w('loud');
  expect(own.log).toHaveBeenCalledOnce();
  expect(own.warn).toHaveBeenCalledWith('%c 【--TAG:W--】: loud', 'color:#FFA500');
  log.logLv = LOG_LEVEL.NOLOG;
  out.error('never');
  expect([log.enable, own.error.mock.calls]).toEqual([false, []]);
});

test('login tokens are masked, wherever they are', () => {
  const request = { route: 'login', data: { token: 'secret', pid: 1, list: [{ tokenvro: 'secret' }] } };
  expect(JSON.stringify(withoutSecrets(request))).not.toContain('secret');
  expect(withoutSecrets('{"token": "secret", "uid":"7"}')).toBe('{"token": "***", "uid":"7"}');
  // Masking works on a copy, so the request can still be sent with its token.
  expect(request.data.token).toBe('secret');
});
