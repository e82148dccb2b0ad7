/*
 * Checks which values a build overrides for the sources, a page and a shell, and that settings
 * left out or empty add no key at all.
 */
import { expect, test } from 'vitest';
import { buildValues } from './buildValues';

test.each([
  ['the sources', { PROD: false }, false, { buildType: 'debug' }],
  [
    'a page with empty settings',
    { PROD: true, VITE_API_URL: '', VITE_GAME_CHANNEL: '' },
    false,
    { buildType: 'release' },
  ],
  [
    'a shell',
    { PROD: true, VITE_APP_ID: '77' },
    true,
    { buildType: 'release', game_channel_id: 30004, appid: '77', channel_id: 77 },
  ],
  [
    'a page for another server',
    { PROD: true, VITE_API_URL: 'https://game.example/api/', VITE_GAME_CHANNEL: '30001', VITE_SALES_CHANNEL: '5' },
    false,
    { buildType: 'release', httpUrl: 'https://game.example/api', game_channel_id: 30001, channel_id: 5 },
  ],
])('buildValues returns the values for %s', (_, settings, isInShell, expected) => {
  // The strict comparison also fails on keys that are present but undefined, so it proves that
  // unset values are removed. In the shell case, the app id '77' serves twice: as the text `appid`
  // and as the number `channel_id`.
  expect(buildValues(settings, isInShell)).toStrictEqual(expected);
});
