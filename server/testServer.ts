/*
 * Runs a real HTTP and WebSocket server around a small made-up game, one for each call of
 * startTestServer. Tests reach it through clients from connect or enter, or through post, and can
 * look into the game object directly. Time and chance are fixed, so results repeat: the clock
 * stands still until a test changes it. Everything is torn down when the test finishes, and the
 * final state must then pass a save and restore.
 */
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, vi } from 'vitest';
import { WebSocket } from 'ws';
import { type FixtureRows, tablesOf } from '#src/config/fixture';
import { signature } from '#src/config/signature';
import type { MapFile } from '#src/map/MapFile';
import { UNKNOWN_GOODS } from './features/knownGoods';
import { Game } from './game/Game';
import { makeServer } from './makeServer';
import { restore, snapshot } from './saves/snapshot';
import { TestClient } from './TestClient';
import { testBag } from './testBag';

export { TestClient };

const CITY = 401001;
/**
 * Fields shared by the missions below. It is spread first, so a row can override it, as 320001
 * does with mis_line 2.
 */
const walk = { mis_line: 1, mis_name: '', progress_detection: [1] };

/** A small game: two classes, two tasks, one map. */
const rows: FixtureRows = {
  cfg_hero: [
    {
      id: 1,
      name: '战士',
      attribute: [
        [11001, 100],
        [11023, 5],
      ],
      skill_initi: [10101],
    },
    { id: 2, name: '医师', attribute: [[11001, 80]] },
  ],
  cfg_herolvl: [
    { lvl: 1, exp: 100, limit_exp: 1000, attribute: [[11001, 10]] },
    { lvl: 2, exp: 200, limit_exp: 2000, attribute: [[11001, 20]] },
  ],
  cfg_heroCreate: [1, 2].map((id) => ({ id, type: 1, create_id: [[1], [2]] })),
  cfg_roleunlock: [{ id: 2, lvl_num: 0 }],
  cfg_general: [
    { id: 1, value: 4 },
    { id: 2, value: 1 },
    { id: 42, value: 60 },
    { id: 43, value: 60 },
  ],
  cfg_instanceplot: [
    {
      id: 200001,
      drop_exp: 10,
      drop_gold: 20,
      drop_item: [200102],
      afk_monster: [[5100101, 3]],
      walking_time: 4,
      chapter: 1,
      boss: [[5100101, 1]],
      gold_firstawd: [[2, 200]],
      item_firstawd: [[200102, 3]],
    },
    { id: 200002, chapter: 2, boss: [[5100101, 1]], open_lv: [1, 9] },
  ],
  cfg_instanceBossPerson: [101, 102].map((id) => ({
    id,
    classify: 1,
    name: '',
    map_boss_id: 1,
    monster_id: [1],
    time: 20,
    award: [600101],
    lv: [1, id === 101 ? 1 : 50],
    expend: [[200104, 1]],
  })),
  cfg_quickbattle: [
    {
      id: 1,
      use_num: [[0, 2]],
      use_cost: [
        [0, 0],
        [1, 70],
      ],
      time: 1200,
      time_add: 60,
      time_limit: 1800,
    },
  ],
  cfg_identifyTreasures: [{ id: 1, appear: 1, drop_id: 600101 }],
  cfg_maskword: [{ id: 1, remark: '管理员,G+M*' }],
  cfg_mission: [
    { ...walk, mis_id: 310001, target1_type: 1, next_mis: [310002], award_gold: [[2, 100]], award_exp: 150 },
    { ...walk, mis_id: 310002, target1_type: 23, award_item: [[200104, 2]] },
    { ...walk, mis_id: 320001, mis_line: 2, target1_type: 23, award_gold: [[1, 5]] },
    { ...walk, mis_id: 320002, mis_line: 2, target1_type: 23, need_level: [2, 1], progress_detection: [0] },
  ],
  cfg_team: [
    { team_level: 1, team_mission: [320001, 320002] },
    { team_level: 2, team_mission: [], team_attribute: [[11001, 50]] },
  ],
  cfg_item: [
    { id: 200101, type: 1, dropid: 600101 },
    { id: 200102, overlay_num: 99, price: [2, 10], put_entrepot: 1 },
    { id: 200104, overlay_num: 99, add_exp: 5 },
    { id: 2, type: 13 },
    { id: 3, type: 13 },
    { id: 7001, type: 1, dropid: 7001, overlay_num: 99 },
    { id: 7002, type: 1, dropid: 7002, overlay_num: 99 },
    { id: 7003, type: 1, dropid: 7003, buy_price: [1, 60], time: 10 },
  ],
  cfg_drop: [
    { id: 600101, show_item: [[200102, 5]] },
    {
      id: 7001,
      package_id: [1],
      show_item: [
        [200102, 1],
        [200104, 1],
      ],
    },
    {
      id: 7002,
      package_id: [2],
      show_item: [
        [200102, 1],
        [2, 30],
      ],
    },
    { id: 7003, show_item: [[2, 30]] },
  ],
  cfg_dropPackage: [
    { id: 1, type: 3 },
    { id: 2, type: 2, rate: [0, 1] },
  ],
  cfg_map: [{ id: CITY }],
  cfg_monster: [{ id: 45150, monstertype: 6 }],
};

/**
 * The one object on this map, 45150, has its row in cfg_monster, so the two ids must stay equal.
 */
const city: MapFile = { mapId: CITY, mapWidth: 20, mapHeight: 20, itemData: { 45150: [{ x: 10, y: 10 }] } };

/** Content that replaces the small game. */
type Services = ConstructorParameters<typeof Game>[0];
/**
 * A pack is spread over the defaults below. If it brings tables, they replace the small game
 * entirely, including any rows passed as the first argument.
 */
type Pack = Pick<Services, 'tables' | 'maps' | 'allowsGm' | 'startingBag'>;

/** Starts a server for one test, with a clock that only the test moves. Its tables can be extended or replaced. */
export async function startTestServer(more: FixtureRows = {}, pack?: Pack, servedRelease?: Services['servedRelease']) {
  // Local time, because game days begin at 05:00 local time.
  const clock = { now: new Date(2023, 10, 14, 22, 13, 20).getTime() };
  const log = vi.fn();
  // The merge of rows is shallow: a table named in the extra rows replaces the default one as a
  // whole. To add a single mission, a test has to repeat the others it needs.
  const game = new Game({
    tables: tablesOf({ ...rows, ...more }),
    maps: (id) => (id === CITY ? city : undefined),
    startingBag: testBag,
    ...pack,
    servedRelease,
    log,
    // Reads the clock object on each call, so a test moves time by assigning clock.now on the
    // returned object.
    now: () => clock.now,
    // A constant makes every draw predictable, but code that draws again until the number differs
    // would not end.
    random: () => 0.1,
  });
  const server = makeServer(game, (_, response) => response.writeHead(404).end());
  // Port 0 lets the system pick a free one, so servers can run side by side. The address read
  // further down exists only once the server is listening, hence the wait.
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  // Vitest accepts this hook only while a test is running, so the server has to be started inside
  // one. It also runs after a failed test, which keeps the port from staying open.
  onTestFinished(() => {
    server.close();
    // Applies to every test that starts a server: a logged message containing this text fails it,
    // even if its own checks passed.
    expect(log).not.toHaveBeenCalledWith(expect.stringContaining(UNKNOWN_GOODS));
    // Whatever a test leaves behind must survive a restart.
    restore(new Game({ tables: game.tables, maps: game.maps, log: () => {} }), snapshot(game));
  });
  const { port } = server.address() as AddressInfo;

  async function connect(page = '', release = ''): Promise<TestClient> {
    const socket = new WebSocket(`ws://127.0.0.1:${port}?page=${page}&release=${release}&gm=${game.gmKey}`);
    const client = new TestClient(socket);
    // Without the error branch, a refused connection would leave the test waiting until its
    // timeout.
    await new Promise((done, failed) => socket.once('open', done).once('error', failed));
    return client;
  }

  return {
    game,
    clock,
    log,
    port,
    connect,
    /** Returns a client whose player has a role and is logged in. */
    async enter(account: string, nickname = account): Promise<TestClient> {
      const client = await connect();
      const { res } = await client.login(account);
      // Any result but 1 leads to a new role and a second login. Entering again with an account
      // that has a role therefore reuses it, and the nickname is ignored.
      if (res.result !== 1) {
        await client.create(account, nickname);
        await client.login(account);
      }
      return client;
    },
    // The signature is spread last, so its fields win over fields of the same name in the body.
    // The response is returned as it comes, whatever its status.
    post: (route: string, body: object) =>
      fetch(`http://127.0.0.1:${port}/api/${route}`, {
        method: 'POST',
        body: JSON.stringify({ ...body, ...signature() }),
      }),
  };
}
