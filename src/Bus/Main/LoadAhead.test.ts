/*
 * Checks which files LoadAhead fetches for different players, using a test host that notes text
 * and byte requests in `fetched`. Each test first sets up who is at the login page, through local
 * storage, `openId` and the server cache, and then starts the lanes. These work in the background,
 * so the tests poll for results. The loader is shared between tests, so the setup's cleanup
 * empties it and puts its host back.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { loader, openAssets } from '#assets';
import { override, startClient } from '#src/game/testClient';
import { LoadAhead } from './LoadAhead';
import { writeLastStart } from './lastStart';

/** A file that is a scene as well as an atlas. */
const anyFile = '{"prefix":"","frames":{}}';
/**
 * Each scene marks one outcome of `needsOf`: hall for a new player, city for the main city's map,
 * and field only for a start remembered on this device.
 */
const hall = 'd3Res/d3Scenes/createrole.ls';
const city = 'd3Res/d3Scenes/maincity.ls';
const field = 'd3Res/d3Scenes/field.ls';
const atlas = 'res/atlas/uiRes/battle.atlas';
const sheet = 'res/atlas/uiRes/battle.png';

const fetched: string[] = [];
let isLineLost: boolean;
let ahead: LoadAhead;

beforeEach(async () => {
  const client = await startClient();
  fetched.length = 0;
  isLineLost = false;
  const fetch = async (url: string): Promise<void> => {
    // Noted before the failure, so that an attempt on a lost line counts too.
    fetched.push(url);
    if (isLineLost) throw new Error('no line');
  };
  const { host } = loader;
  openAssets({
    text: (url) => fetch(url).then(() => anyFile),
    bytes: (url) => fetch(url).then(() => new ArrayBuffer(1)),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
  });
  client.stored.clear();
  override({ login: { isViewShow: true }, manifest: { getGroupUrls: () => [] } });
  m.platform.data.openId = '';
  // Makes the first screen at least 10 s old, past the 5 s of HURRY_MS. Otherwise a device without
  // an account would load nothing yet.
  vi.spyOn(performance, 'getEntriesByName').mockReturnValue([{ startTime: -10_000 } as PerformanceEntry]);
  ahead = new LoadAhead();
  ahead.open();
  onTestFinished(() => {
    // The lanes end first, or they could load again what the next line clears.
    ahead.stop();
    for (const path of loader.paths) loader.clear(path);
    loader.host = host;
  });
});

const remember = (account: string) =>
  writeLastStart({
    account,
    server: 1,
    release: '',
    mapId: 1,
    files: [field, sheet, atlas],
    messages: ['Sc_10010001', 'gone'],
  });

const serverOf = (id: number) => ({ ...m.login.curServer!, id });

/** Types an account name, whose servers then arrive. The account may have a role on the first. */
function choose(account: string, hasRole: boolean, server = 1): void {
  m.platform.data.openId = account;
  const { cache } = m.login;
  cache.updateHistServerList({ servers: [serverOf(1)], total: 2, limit: 2, hasHist: hasRole });
  cache.updateServerList(1, [serverOf(1), serverOf(2)]);
  cache.updateSelect(serverOf(server));
}

test.each([
  { who: 'a new device', prepare: () => {}, files: [hall] },
  { who: 'the account that was last on this device', prepare: () => login('ann'), files: [field] },
  { who: 'a known account on a new device', prepare: () => choose('bob', true), files: [city] },
  {
    who: 'a new account on the device of another one',
    prepare: () => {
      login('ann');
      choose('bob', false);
    },
    files: [hall],
  },
  {
    who: 'a player who has looked through the servers for one to begin anew on',
    // Only server 1 has a role, so selecting server 2 leads to the role creation despite the
    // remembered start.
    prepare: () => {
      login('ann');
      choose('ann', true, 2);
    },
    files: [hall],
  },
  {
    who: 'a player whose last role on this device is on another server',
    // The remembered start is for server 1 but the role is on server 2, so its map doesn't count
    // and the main city is loaded.
    prepare: () => {
      login('ann');
      m.platform.data.openId = 'ann';
      m.login.cache.updateHistServerList({ servers: [serverOf(2)], total: 2, limit: 2, hasHist: true });
    },
    files: [city],
  },
])('the login page loads ahead what $who needs', async ({ prepare, files }) => {
  prepare();
  ahead.start();
  await vi.waitFor(() => expect(fetched).toEqual(expect.arrayContaining(files)));
  const others = [hall, city, field].filter((file) => !files.includes(file));
  expect(fetched.filter((file) => others.includes(file))).toEqual([]);
});

function login(account: string): void {
  localStorage.setItem('usrName', account);
  localStorage.setItem('pwd', '1');
  remember(account);
}

test('another account changes what is loaded, and the login frees what it does not need', async () => {
  login('ann');
  ahead.start();
  const all = [field, sheet, atlas];
  await vi.waitFor(() => expect(all.every((file) => loader.isLoaded(file))).toBe(true));
  choose('bob', false);
  await vi.waitFor(() => expect(loader.isLoaded(hall)).toBe(true));
  // Without this, a lane could go on loading while `settle` decides what to free.
  ahead.stop();
  m.login.account_id = 'bob';
  // Field is neither in the hall's files nor in the city's, so it is freed. The atlas and its
  // sheet aren't 3D and stay.
  await ahead.settle(true);
  expect([hall, field].map((file) => loader.isLoaded(file))).toEqual([true, false]);
  expect(
    [sheet, atlas].map((file) => loader.isLoaded(file)),
    'what windows show by now',
  ).toEqual([true, true]);
});

test('on a lost line nothing is kept, and whoever needs a file fetches it again', async () => {
  isLineLost = true;
  login('ann');
  ahead.start();
  await vi.waitFor(() => expect(fetched).toContain(field));
  isLineLost = false;
  // The failed attempt must not stick: `need` has to fetch the file anew.
  await loader.need(field);
  expect(loader.isLoaded(field)).toBe(true);
});
