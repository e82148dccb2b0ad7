/*
 * Starts the whole controller for tests, with map files, tables and a server that exist only in
 * memory. `openCtrl` pauses the previous controller, replaces the global loader, tables and
 * managers, and only then builds and starts a new one. It returns the controller with the fake
 * server and a log of the waiting screen. The other helpers advance frames or prepare and read
 * entities.
 */
import { vi } from 'vitest';
import { loader } from '#assets';
import { Signal, services, timer } from '#engine';
import type { FixtureRows } from '#src/config/fixture';
import { frame, openD3, settle } from '#src/d3/testD3';
import { packScene } from '#src/engine/d3/format/index';
import { AudioMgr } from '#src/framework/audio/AudioMgr';
import { setManagers } from '#src/framework/testManagers';
import type { MapFile } from '#src/map/MapFile';
import { type Id, type Pt_WarHeroAtt, SceneMsg, StageMsg } from '#src/proto';
import { EAFCompType, ECSWorld, type Entity, getBaseComp, MovementSystem, NODE } from './core';
import { ECSCtrl } from './ECSCtrl';
import { useTables } from './testTables';

const size = 60;
/**
 * Positions by monster id for each map. Each id used here has its row in `cfg_monster` below.
 */
const maps: Record<number, MapFile['itemData']> = {
  401001: { 40000: [], 45150: [{ x: 20, y: 20 }], 44101: [{ x: 24, y: 20, euler: '270' }] },
  411001: { 40000: [], 45150: [{ x: 5, y: 5 }] },
};

const ground = {
  type: 'PhysicsCollider',
  shapes: [{ type: 'BoxColliderShape', center: [0, 0, 0], size: [99, 0.5, 99] }],
};
const joystick = {
  type: 'view',
  props: { width: 200, height: 200, mouseEnabled: false },
  children: [{ type: 'image', props: { name: 'barBtn' }, children: [] }],
};

const sceneText = packScene(
  {
    name: 'town',
    children: [
      { name: 'camera', camera: {}, pos: [0, 30, 0], rot: [-90, 0, 0] },
      { name: 'ground', layer: 0, components: [ground] },
    ],
  },
  {},
);

/**
 * Returns undefined for a file it doesn't know, and `openCtrl` then asks the original host.
 */
const files = (url: string): string | undefined => {
  const [, mapId] = /map_(\d+)\.json$/.exec(url) ?? [];
  if (mapId)
    return JSON.stringify({
      mapId: Number(mapId),
      mapWidth: size,
      mapHeight: size,
      itemData: maps[Number(mapId)] ?? {},
    });
  if (url.endsWith('RoleCtrlView.scene')) return JSON.stringify(joystick);
  if (url.endsWith('rocker.atlas')) return '{"prefix":"","frames":{}}';
  // Matches both town.ls and town2.ls, so the two maps share one scene, while gone.ls gets none
  // from here.
  return url.includes('town') ? sceneText : undefined;
};

const tables: FixtureRows = {
  cfg_map: [
    { id: 401001, mapUrl: 'd3Res/d3Scenes/town.ls' },
    { id: 411001, mapUrl: 'd3Res/d3Scenes/town2.ls' },
    { id: 411002, mapUrl: 'd3Res/d3Scenes/gone.ls' },
  ],
  cfg_monster: [
    { id: 40000, monstertype: 0 },
    { id: 45150, monstertype: 6 },
    { id: 44101, monstername: '向导', monstertype: 4, profession: 2001 },
  ],
  cfg_hero: [1, 2, 3, 2001].map((id) => ({ id, type: id, name: `class ${id}`, model_id: id, radius: 0.5 })),
  cfg_mode: [1, 2, 3, 2001].map((id) => ({ id, url: `model${id}.lh` })),
  cfg_title: [{ id: 7, title_path: 'title/7.png' }],
};

/** Builds the server's record of a hero in the player's team. */
export function warHero(hid: Id, classId: number, attributes: Record<number, number> = {}): Pt_WarHeroAtt {
  // Attributes passed in override the defaults: `{ 11003: 50 }` replaces the 1000 and leaves 11023
  // at 5. Object keys are strings, hence the `Number(id)` below.
  const att_list = Object.entries({ 11003: 1000, 11023: 5, ...attributes });
  return {
    heroatt: {
      hid,
      hero_id: classId,
      index_id: 1,
      att_list: att_list.map(([id, att_value]) => ({ att_id: Number(id), att_value })),
    },
    camp_type: 1,
    hero_lvl: 1,
    fightPower: 10,
    rank_grade: 1,
    skill_items: [],
    p_skill_items: [],
  };
}

type Handler = (message: { data: unknown }) => void;

/** All worlds receive the same ticks, so the previous test's world has to be paused. */
let last: ECSCtrl | undefined;

/** Test setup: the whole controller with a fake server. Files for which `isMissing` returns true fail to load. */
export async function openCtrl(isMissing = (_url: string) => false) {
  // Comes before the managers are replaced, so the old controller leaves its map with its own.
  last?.onLeaveSafeMap();
  openD3();
  // Ties the clock to the engine's timer instead of real time.
  vi.spyOn(services, 'now').mockImplementation(() => timer.currTimer);
  const { host } = loader;
  loader.host = {
    ...host,
    text: async (url) => {
      // Checked first, so a test can also make the files above fail.
      if (isMissing(url)) throw new Error(url);
      return files(url) ?? host.text(url);
    },
  };
  useTables(tables);
  // These signals are static and outlive a test. They are cleared before the new controller
  // exists, so its own listeners are kept.
  for (const signal of [ECSWorld.onTickUpdate, ECSWorld.onFrameUpdate]) signal.removeAll();
  for (const signal of [ECSWorld.onEntityAdded, ECSWorld.onEntityDestroy]) signal.removeAll();
  for (const signal of [ECSWorld.onEntityAddToKind, ECSWorld.onEntityRemoveFromKind]) signal.removeAll();
  MovementSystem.onEntityNavEnd.removeAll();
  // Holds one handler per message id, so a later `on` replaces the earlier one.
  const handlers = new Map<number, Handler>();
  // Tests can change `team`, `entry` and `isConnected` at any time, since they are read anew at
  // each request or query.
  const server = {
    sent: [] as (readonly [id: number, body: object])[],
    team: [warHero(12, 2), warHero(11, 1)],
    /** Result code for entering a shared map. */
    entry: 1,
    isConnected: true,
    // Delivers a message at once, or does nothing if no handler is registered for the id.
    push: (id: number, data: unknown) => handlers.get(id)?.({ data }),
  };
  const netMgr = {
    get isConnected() {
      return server.isConnected;
    },
    getErrByCode: (code: number) => `error ${code}`,
    showNetError: () => {},
    abandon: () => {},
    offAll: (id: number) => handlers.delete(id),
    on: (id: number, handler: Handler) => handlers.set(id, handler),
    request: (id: number, body: object, callback?: Handler) => {
      server.sent.push([id, body]);
      const replies: Record<number, unknown> = {
        [StageMsg.getWarHeroAtt]: { war_heros: server.team },
        [SceneMsg.enter]: { res: { result: server.entry } },
      };
      // Answers in a microtask, so the callback never runs inside `request`. The clone keeps the
      // receiver from changing `server.team`, and an id without a reply yields undefined data.
      if (callback) queueMicrotask(() => callback({ data: structuredClone(replies[id]) }));
    },
  };
  const waits: string[] = [];
  const YMain = {
    plyId: 1,
    isPreloading: true,
    showChangeWait: async () => void waits.push('show'),
    updateWaitViewContent: (text: string) => void waits.push(text),
    hideChangeWait: () => void waits.push('hide'),
  };
  const role_m = {
    onRoleUpGrade: new Signal<[hid: Id]>(),
    getRoleById: (hid: Id) => ({ h_name: `hero ${hid}`, grade: 9 }),
    getRoleByIndex: () => ({ h_id: 11 }),
    getEquipingIdByPos: () => undefined,
  };
  const nothing = () => undefined;
  const uiMgr = { getUI: nothing, registUI: nothing, getUIIns: nothing, loadUIAsync: async () => undefined };
  setManagers({ netMgr, YMain, role_m, uiMgr, audioMgr: new AudioMgr() });
  const ctrl = new ECSCtrl();
  last = ctrl;
  // Set before `start`, because code such as `groundHeight` reaches the controller through `m`.
  m.ecsCtrl = ctrl;
  ctrl.start();
  ctrl.afterStart();
  await whileRunning(ctrl.initECS());
  return { ctrl, server, waits };
}

/** Runs frames until `work` settles. */
export async function whileRunning<Result>(work: Promise<Result>): Promise<Result> {
  let isOver = false;
  // `finally` passes the outcome on, so a rejection also ends the loop and reaches the caller
  // through `ended`. Work that never settles keeps the loop going forever.
  const ended = work.finally(() => {
    isOver = true;
  });
  while (!isOver) await settle();
  return ended;
}

/** Gives an entity a stub node, because only entities with a node move. */
export function giveNode(entity: Entity | undefined): Entity {
  if (!entity) throw new Error('no figure');
  if (!entity[NODE]) m.ecsCtrl.world.addComp(entity, getBaseComp(NODE));
  return entity;
}

/** Runs the engine for a while, frame by frame. */
export function run(seconds: number): void {
  // Rounds up to whole frames: 0.04 seconds takes three steps, or 50 ms, and 0 takes none.
  for (let time = 0; time < seconds; time += 1 / 60) frame(1000 / 60);
}

export function placeOf(entity: Entity | undefined) {
  const transform = entity?.[EAFCompType.Transform];
  // Rounds to tenths, so 12.34 becomes 12.3 and tests can compare places exactly. Without an
  // entity or transform the result is undefined.
  return transform && [Math.round(transform.x * 10) / 10, Math.round(transform.y * 10) / 10];
}
