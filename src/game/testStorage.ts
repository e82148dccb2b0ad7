import { expect, onTestFinished, vi } from 'vitest';
import { roleKey } from '#src/Bus/Common/roleKey';

/** The entries that all players on a device share. Any other entry belongs to a role and needs `roleKey`. */
const shared: Readonly<Record<string, string>> = {
  imei: 'names the device',
  accountsData: 'the accounts to choose from',
  usrName: 'the account that the login page proposes',
  pwd: 'marks that account as complete',
  exp_speed: 'always 0',
  noticeId: "the publisher's news",
  serverid: 'the last server, which nothing reads',
  lastStart: 'files to load ahead, with the account that they are for',
  AudioOneKey: 'the sound of the login page',
  BgVol: 'the sound of the login page',
  EffectVol: 'the sound of the login page',
  GuideTaskIndex: 'for the authors of guides',
  hasShowOnceInMain: 'begins anew with each page',
  hasShowOnceInBattle: 'begins anew with each page',
  FIRST_FIGHT: "the barrier's guide runs once on each device",
};

/** Replaces the browser's storage. The test fails if one player's entry would reach the next one on the same phone. */
export function fakeStorage(): Map<string, string> {
  const stored = new Map<string, string>();
  const misplaced = new Set<string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => {
      stored.set(key, value);
      const isOwn = Boolean(m.YMain?.plyId) && key.includes(roleKey(''));
      if (!isOwn && !(key in shared)) misplaced.add(key);
    },
    removeItem: (key: string) => void stored.delete(key),
  });
  const tab = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => tab.get(key) ?? null,
    setItem: (key: string, value: string) => tab.set(key, value),
  });
  onTestFinished(() => {
    expect([...misplaced], 'entries of a role that lack its key').toEqual([]);
  });
  return stored;
}
