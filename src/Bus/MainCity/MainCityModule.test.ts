/*
 * Drives a real `MainCityModule` through entering the city, the solo map of new players and the
 * idle fight. The map controller is replaced by `world`, which `enter` changes and the module
 * reads back, so the tests move the player by writing to it. Progress is the single number `task`,
 * and unlocked functions are the set `openViews`; both are reset before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Signal } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { FIELD_VIEW_ID, MAIN_CITY_VIEW_ID } from '#src/config/viewIds';
import { FUNC_OPEN_EVENT_KEY, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { openClient, override } from '#src/game/testClient';
import { MAIN_CITY_MAP, NEWER_MAP_ID } from '#src/map/mapIds';
import { GOTOMainTaskIdCfgId, MainCityModule } from './MainCityModule';

const LAST_NEWBIE_TASK = 310004;
/** The main tasks below this one are done. */
let task: number;

/** The player's location. The server refuses entry to the city while `isClosed` is set. */
const world = { isInSafeMap: false, curMapId: 0, isClosed: false };
/**
 * False means either a refusal or that the player is already on the map. `show` has to tell them
 * apart by looking at `isInSafeMap` and `curMapId`.
 */
const enter = vi.fn(async (mapId: number) => {
  if (world.isClosed || (world.isInSafeMap && world.curMapId === mapId)) return false;
  Object.assign(world, { isInSafeMap: true, curMapId: mapId });
  return true;
});
const onTaskComplete = new Signal<[taskId: number]>();
const showMainView = vi.fn(async () => {});
const startBackFieldFight = vi.fn(async () => {});
const scene = { lock: true };

let city: MainCityModule;
let openViews: Set<number>;

/**
 * The view is added before the event is sent, so a listener that asks `get_is_open` already gets
 * true.
 */
const openField = () => {
  openViews.add(FIELD_VIEW_ID);
  m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: FIELD_VIEW_ID });
};

beforeEach(async () => {
  vi.clearAllMocks();
  Object.assign(world, { isInSafeMap: false, curMapId: 0, isClosed: false });
  // `taskIsComplete` is `id < task`, so the last task is still open at 310004 and done once `task`
  // is 310005.
  task = LAST_NEWBIE_TASK;
  openViews = new Set([MAIN_CITY_VIEW_ID]);
  await openClient({ cfg_general: [{ id: GOTOMainTaskIdCfgId, value: LAST_NEWBIE_TASK }] });
  override({
    YMain: { get_is_open: (viewId: number) => openViews.has(viewId) },
    ecsCtrl: {
      // Getters, because the tests change `world` after the override.
      get isInSafeMap() {
        return world.isInSafeMap;
      },
      get curMapId() {
        return world.curMapId;
      },
      getLastSafePos: () => undefined,
      onEnterSafeMap: enter,
      onEnterSingleMap: enter,
    },
    main_m: { showMainView, showMainScene: async () => void (await city.show()) },
    battle_m: { startBackFieldFight },
    task_m: { onTaskComplete, taskIsComplete: (id) => id < task },
  });
  vi.spyOn(m.yd3Mgr, 'getCurShowScene').mockReturnValue(scene as never);
  city = new MainCityModule();
});

// In the second pair `enter` returns false for the repeated call, but the player is on that map,
// so the main screen is shown again and the result is undefined.
test('the main screen opens with the city, but not if the server refuses the map', async () => {
  world.isClosed = true;
  expect([await city.show(), showMainView.mock.calls]).toEqual([false, []]);
  world.isClosed = false;
  expect([await city.show(), await city.show()]).toEqual([undefined, undefined]);
  expect(showMainView.mock.calls).toEqual([[MainViewState.MAIN_CITY], [MainViewState.MAIN_CITY]]);
});

// The rejected entry must clear `arrival`, or each later `show` would return at once. Of the two
// parallel calls only the first reaches `enter`, which makes two calls with the failed one.
test('the city can be entered again after a failure, and a second entry at the same time is ignored', async () => {
  enter.mockRejectedValueOnce(new Error('no scene'));
  await expect(city.show()).rejects.toThrow('no scene');
  await Promise.all([city.show(), city.show()]);
  expect(enter.mock.calls.map(([mapId]) => mapId)).toEqual([MAIN_CITY_MAP, MAIN_CITY_MAP]);
});

test('the idle fight starts behind the city once it is unlocked', async () => {
  await city.show();
  expect(startBackFieldFight).not.toHaveBeenCalled();
  openField();
  // The second event must not start another fight, because the wait ends with the first. The later
  // `show` finds the field open and starts the fight itself.
  openField();
  expect(startBackFieldFight).toHaveBeenCalledOnce();
  await city.show();
  expect(startBackFieldFight).toHaveBeenCalledTimes(2);
});

test('a new player is alone on the solo map until its last task is won, and then comes home to the city', async () => {
  city.enableNewerScene();
  await city.show();
  expect(world.curMapId).toBe(NEWER_MAP_ID);
  // Puts the player into a fight on map 1, away from the safe maps.
  Object.assign(world, { isInSafeMap: false, curMapId: 1 });
  await city.show();
  expect(world.curMapId).toBe(NEWER_MAP_ID);
  Object.assign(world, { isInSafeMap: false, curMapId: 1 });
  task++;
  // The player is still in the fight, so the scene is unlocked but the map stays 1 until the next
  // `show`.
  onTaskComplete.dispatch(LAST_NEWBIE_TASK);
  expect([scene.lock, world.curMapId, showMainView.mock.calls.length]).toEqual([false, 1, 2]);
  await city.show();
  expect(world.curMapId).toBe(MAIN_CITY_MAP);
});

test.each([
  ['hands in the last task there', () => onTaskComplete.dispatch(LAST_NEWBIE_TASK)],
  ['has gone on with the tasks on another device', () => m.gEventMgr.event(RECONNECTED_EVENT)],
])('a player on the solo map who %s is taken to the city', async (_, happen) => {
  city.enableNewerScene();
  await city.show();
  // Happens once too early: with the last task open, the player must stay on the solo map.
  happen();
  expect(world.curMapId).toBe(NEWER_MAP_ID);
  task++;
  happen();
  // The way to the city is started without being awaited, so the test has to poll for the arrival.
  await vi.waitFor(() => expect(world.curMapId).toBe(MAIN_CITY_MAP));
  expect(showMainView.mock.lastCall).toEqual([MainViewState.MAIN_CITY]);
});
