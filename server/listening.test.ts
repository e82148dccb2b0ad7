/*
 * Checks the names that `namesOf` accepts and the advice that `whyNotListening` gives.
 */
import { hostname } from 'node:os';
import { expect, test } from 'vitest';
import { namesOf, whyNotListening } from './listening';

test('on all addresses, the machine may be called by its own names', () => {
  // `namesOf` returns lower case, whatever the system reports.
  const name = hostname().split('.')[0]!.toLowerCase();
  expect(namesOf('0.0.0.0')).toEqual(expect.arrayContaining([name, `${name}.local`]));
  expect(namesOf('127.0.0.1')).not.toContain(name);
  expect(namesOf('127.0.0.1', ['Game.Example'])).toContain('game.example');
});

test('a host that is no address of the machine leads to options that work', () => {
  const error = Object.assign(new Error(), { code: 'ENOTFOUND' });
  expect(whyNotListening(error, { host: 'oldpc.lan' })).toMatch(/--host 0\.0\.0\.0 .*--name oldpc\.lan/);
  // Browsers can use an address without `--name`, so the advice leaves the option out for one.
  expect(whyNotListening(error, { host: '192.0.2.1' })).not.toContain('--name');
});
