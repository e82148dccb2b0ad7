/*
 * Checks the native record together with EnvMgr, using a hand-written shell. Build values are
 * passed to the record, the shell answers for the device id alone, and the manager merges the two.
 * Login and payment then go straight through the record.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { EnvMgr } from './EnvMgr';
import { Env, type NativeShell } from './NativeEnv';

afterEach(() => vi.unstubAllGlobals());

test('in a shell, the values of the build fill in missing ones, and logins and orders reach the shell', () => {
  const values: Readonly<Record<string, string>> = { getImei: 'x1' };
  const orders: unknown[] = [];
  const shell: NativeShell = {
    call: (name) => values[name],
    callWithValue: () => undefined,
    // Just the login call yields a token, so onLogin receiving it shows which function was called.
    callWithCallback: (name, callback) => callback(name === 'loginSDK' ? 'token' : undefined),
    // Orders cross to the shell as JSON text, hence the parsing before they are compared.
    callWithValueAndCallback: (name, value) => void orders.push([name, JSON.parse(value)]),
    captureScreen: (file) => file,
  };
  const record = new Env(shell, { httpUrl: 'https://api', game_channel_id: 30004 });
  vi.stubGlobal('env', record);
  const manager = new EnvMgr();
  manager.start();
  manager.afterStart();
  expect(manager.env).toMatchObject({ httpUrl: 'https://api', game_channel_id: 30004, imei: 'x1' });

  const onLogin = vi.fn();
  record.startupSdk(onLogin);
  record.recharge({ price: 6 }, vi.fn());
  expect([onLogin.mock.calls, orders]).toEqual([[['token']], [['recharge', { price: 6 }]]]);
});
