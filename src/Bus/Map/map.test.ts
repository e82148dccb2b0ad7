/*
 * Runs the chapter map, the world map and the award popups in a test client with small hand-made
 * tables and a stubbed battle module. Tests move the player by changing the shared `battle`
 * object, open a map through `m.map`, and then advance fake time in small steps. They check what
 * is drawn, which windows are showing, and how often the player is sent back to the field or on to
 * the next chapter. `beforeEach` resets the client, the state and the call counts, so the tests
 * don't depend on each other's order.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Box, type DisplayNode, Image, runCallback } from '#engine';
import { tablesOf } from '#src/config/fixture';
import { openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { LayerType } from '#src/ui/layers/LayerType';
import { Map_Chapter } from './Map_Chapter';
import { Map_World } from './Map_World';
import { MapRateAwardView } from './MapRateAwardView';
import { MapRateDetailView } from './MapRateDetailView';
import { chapterRows } from './stages';

/**
 * The ids must rise in playing order, because `stageState` compares them as numbers to tell passed
 * stages from locked ones. The first one equals the fallback stage in `stages.ts`.
 */
const first = 200001;
const chest = 7;
const [gate, station, nest, bridge, forest] = [0, 1, 2, 3, 4].map((index) => first + index) as [
  ...[number, number, number, number, number],
];
/**
 * `section` must count from 1 without gaps within a chapter, since the layer finds a stage's point
 * at child index `section - 1`.
 */
const stage = (id: number, chapter: number, section: number, pos: readonly [number, number], more = {}) => ({
  id,
  chapter,
  section,
  pos,
  name: `stage ${id}`,
  point: 1,
  ...more,
});

const battle = {
  id: gate,
  chapterEnd: false,
  isOpen: true,
  // Reads the id at the time of the call, so a test moves the player by assigning `battle.id`.
  getCurBattleId: () => battle.id,
  GetBattleId: async () => {},
  stopBattleFight: vi.fn(),
  goNextChapter: vi.fn(),
};

/** Flushes the promises that wait for views to load. */
const settle = async () => {
  // One await runs only the promise callbacks that are already due; twenty turns let chains of
  // awaits follow one another without moving the clock.
  for (let i = 0; i < 20; i++) await Promise.resolve();
};
const passSlowly = async (ms: number) => {
  // Time moves in steps of 100 ms with a flush after each, so that code waiting for one tween or
  // timer can start the next before more time passes. A single large step would leave such chains
  // behind.
  for (let at = 0; at < ms; at += 100) {
    pass(100);
    await settle();
  }
};

const chapter = () => m.uiMgr.getUI(Map_Chapter)!;
const world = () => m.uiMgr.getUI(Map_World)!;
/** Returns the image name suffixes of the chapter's visible lines and points. */
const drawn = () => {
  // The title box has a name and is filtered out. Lines and points come first because the layer
  // adds them in that order; the light box after them is ignored.
  const [lines, points] = chapter().ui.nodes.children.filter((child) => child instanceof Box && child.name === '');
  // Keeps what follows the last underscore, so `btn_checkpoint_small2.png` gives `small2` and
  // `img_map_line_01.png` gives `01`. Hidden images give an empty text.
  return [lines, points].map((box) =>
    box!.children.map((image) =>
      image instanceof Image && image.visible ? image.skin.replace(/.*_(?=\w+\.png)|\.png/g, '') : '',
    ),
  );
};

beforeEach(async () => {
  await openClient({
    cfg_instanceplot: [
      stage(gate, 1, 1, [100, 900]),
      stage(station, 1, 2, [400, 900], { stage_chest: chest }),
      stage(nest, 1, 3, [400, 500]),
      stage(bridge, 1, 4, [1300, 500], { point: 3 }),
      stage(forest, 2, 1, [100, 100]),
    ],
    cfg_worldmap: [1, 2, 3].map((id) => ({ id, name: `land ${id}`, pos: [400 * id, 500] })),
    cfg_stageChest: [
      { id: chest, chapter: 1, progress: '第2关', checkpoint: station, awards: [[5, 20]], create_new_chara: 2 },
    ],
    cfg_item: [{ id: 5, name: 'ore', src: 'ore.png', rare: 2 }],
  });
  Object.assign(battle, { id: gate, chapterEnd: false, isOpen: true });
  vi.clearAllMocks();
  const { getCurBattleId, GetBattleId, stopBattleFight, goNextChapter } = battle;
  override({
    active_m: { corpsIsOpen: false, reqRank: vi.fn() },
    battle_m: {
      getCurBattleId,
      GetBattleId,
      stopBattleFight,
      goNextChapter,
      // An accessor pair instead of a copied value, so that later changes to `battle` reach the
      // client and writes by the client reach `battle`.
      get chapterEnd() {
        return battle.chapterEnd;
      },
      set chapterEnd(isEnd) {
        battle.chapterEnd = isEnd;
      },
    },
    YMain: { showChangeWait: vi.fn(async () => {}) },
    funcOpen: { isOpenOrExplain: () => battle.isOpen },
    ueMgr: { show: (_id, _parent, _at, done) => void runCallback(done) },
  });
});

test('a chapter shows the passed and the coming stages, and a tap on a chest shows its contents', async () => {
  battle.id = nest;
  await m.map.show_chapter();
  // The player is on the third stage: the lines up to it are lit, the third point is hidden
  // because the marker stands there, and the opened chest shows skin 2.
  expect(drawn()).toEqual([
    ['01', '01', '02'],
    ['small2', '2', '', 'boss'],
  ]);
  // Three lines and four points pass this filter, while the title box has only two children.
  const [lines, points] = chapter().ui.nodes.children.filter((child) => child.numChildren > 2) as [Box, Box];
  const way = () => lines.children.map(({ width, height, rotation }) => [width, height, rotation]);
  const before = way();
  // Each line starts at the earlier stage and is turned by the angle from the later one back to
  // it: from (400, 900) to (400, 500) the difference is (0, 400), hence length 400 and 90 degrees.
  expect(before.map(([width, , rotation]) => [width, rotation])).toEqual([
    [300, 180],
    [400, 90],
    [900, 180],
  ]);
  // Leaving for the other chapter and coming back lays the stages out with recycled images, so a
  // size left over from an earlier use would change the result.
  for (const id of [forest, nest]) {
    battle.id = id;
    await m.map.show_chapter();
  }
  expect(way()).toEqual(before);
  press(points.getChildAt(1)!);
  await settle();
  pass(20);
  const { ui } = m.uiMgr.getUI(MapRateDetailView)!;
  // The 2 comes from `create_new_chara` and the 20 from the count in `awards`.
  expect(textsOf(ui.camp_vbox)).toEqual(['第2关奖励', '开启第2角色创建', '奖励物品', '20']);
});

test('after a won stage its award shows, then the map moves on and returns to the field', async () => {
  battle.id = station;
  await m.map.show_chapter();
  m.map.hide_chapter();
  battle.id = nest;
  await m.map.show_chapter(true);
  await settle();
  expect([m.map.tweenChapter, m.uiMgr.isShowing(MapRateAwardView)]).toEqual([true, true]);
  m.uiMgr.hideUI(MapRateAwardView);
  await passSlowly(5000);
  expect([m.uiMgr.isShowing(Map_Chapter), m.map.tweenChapter]).toEqual([false, false]);
  expect(battle.stopBattleFight).toHaveBeenCalledOnce();
  // Waits past the time at which an untouched award closes by itself, to show that no leftover
  // timer sends the player back twice.
  await passSlowly(10_000);
  expect(battle.stopBattleFight).toHaveBeenCalledOnce();
  expect(drawn()[1]).toEqual(['small2', '2', '', 'boss']);
});

test('a player who wins before the map has been laid out returns to the field, too', async () => {
  m.gEventMgr.event('onFuncOpen', { view_id: 390201 });
  await settle();
  battle.id = station;
  expect(await m.map.show_chapter(true)).toBe(true);
  await passSlowly(5000);
  expect([battle.stopBattleFight.mock.calls.length, m.uiMgr.isShowing(Map_Chapter)]).toEqual([1, false]);
});

test('nobody waits on the battlefield for a map that has not been loaded, but the next victory shows it', async () => {
  let isLoaded = false;
  const loadWhole = async () => (isLoaded = true);
  override({ resMgr: { filterResUrls: (urls) => (isLoaded ? [] : [...urls]), loadWhole } });
  // The elements run in order: the first victory finds files missing and returns false, and the
  // second one comes after `loadWhole` has set the flag.
  const shown = [await m.map.show_chapter(true), m.uiMgr.isShowing(Map_Chapter), await m.map.show_chapter(true)];
  expect(shown).toEqual([false, false, true]);
});

test('after the advance the map stays until the field is there', async () => {
  let arrive = (): void => {};
  // Keeps the return to the field pending until the test calls `arrive`.
  battle.stopBattleFight.mockImplementationOnce(() => new Promise<void>((done) => (arrive = done)));
  await m.map.show_chapter();
  battle.id = station;
  await m.map.show_chapter(true);
  await passSlowly(5000);
  expect([battle.stopBattleFight.mock.calls.length, m.uiMgr.isShowing(Map_Chapter)]).toEqual([1, true]);
  arrive();
  await settle();
  expect(m.uiMgr.isShowing(Map_Chapter)).toBe(false);
});

test('an award that is left alone closes by itself', async () => {
  battle.id = station;
  await m.map.show_chapter();
  battle.id = nest;
  await m.map.show_chapter(true);
  // The two checks bracket the closing time: the award is still open after 9 seconds and gone
  // after 15.
  await passSlowly(9000);
  expect(m.uiMgr.isShowing(MapRateAwardView)).toBe(true);
  await passSlowly(6000);
  expect(m.uiMgr.isShowing(MapRateAwardView)).toBe(false);
  expect(battle.stopBattleFight).toHaveBeenCalledOnce();
});

test('the player leaves the won stage once, even if the map is closed on its way to the next one', async () => {
  await m.map.show_chapter();
  battle.id = station;
  await m.map.show_chapter(true);
  // `dropMarker` needs 720 ms and then 700 ms, so after 600 ms the marker can't have landed yet.
  await passSlowly(600);
  m.map.hide_chapter();
  await passSlowly(5000);
  expect(battle.stopBattleFight).toHaveBeenCalledOnce();
  // The current stage has a chest, so its point stays visible, with the closed skin 1.
  expect(drawn()).toEqual([
    ['01', '02', '02'],
    ['small2', '1', 'small', 'boss'],
  ]);
});

test("the small map of the main screen shows the player's surroundings, and shares its nodes with the large one", async () => {
  const [mapBox, miniMap] = [new Box(), new Box()];
  Object.assign(mapBox, { name: 'mapBox' })
    .addChild(Object.assign(miniMap, { name: 'miniMap' }))
    .size(140, 140);

  m.gEventMgr.event('onFuncOpen', { view_id: 390201 });
  await settle();
  const layer = chapter().ui.nodes;
  // Adding 0 turns a rounded -0 into 0, which `toEqual` would otherwise treat as a different
  // number.
  const at = () => [layer.parent, layer.scaleX, Math.round(layer.x) + 0, Math.round(layer.y)];
  m.map.onSmallMapShowChange(mapBox);
  // Centring the stage at (100, 900) in a box of 140 at scale 0.3 gives y = 70 - 270 = -200. For x
  // it would give 40, but the expected 0 leaves no gap on the left.
  expect(at()).toEqual([miniMap, 0.3, 0, -200]);
  battle.id = bridge;
  m.map.onSmallMapShowChange(mapBox);
  expect(at()).toEqual([miniMap, 0.3, -280, -80]);
  await m.map.show_chapter();
  expect(at()).toEqual([chapter().ui.parent_box, 1, 100, 0]);
  m.map.hide_chapter();
  expect(at()).toEqual([miniMap, 0.3, -280, -80]);
});

test('the world map shows whether a chapter is passed, current or ahead', async () => {
  battle.id = forest;
  await m.map.show_world();
  const { ui } = world();
  const [passed, current, ahead] = ui.parent_box.children.filter((child) => child.numChildren === 3);
  const tapPlate = (plate: DisplayNode | undefined) => {
    press(plate!);
    // The last element is the tip's text if the tip is visible, and false if not.
    return [ui.map_name.text, ui.btn_go.visible, ui.map_tips.visible && ui.map_tips.text];
  };
  expect(tapPlate(passed)).toEqual(['land 1', false, '已通关']);
  expect(tapPlate(ahead)).toEqual(['land 3', false, '未抵达']);
  expect(tapPlate(current)).toEqual(['land 2', true, false]);
  battle.isOpen = false;
  press(ui.btn_go);
  expect([m.uiMgr.isShowing(Map_World), battle.goNextChapter.mock.calls]).toEqual([true, []]);
  press(ui.win_mask);
  expect(ui.win_box.visible).toBe(false);
});

test('at the end of each chapter the next one unlocks, and the player has to go there', async () => {
  Object.assign(battle, { id: bridge, chapterEnd: true });
  await m.map.show_world();
  const { ui } = world();
  expect(ui.mask_box.visible).toBe(true);
  await passSlowly(4000);
  expect([ui.map_name.text, ui.mask_box.visible, m.map.isNewChapter]).toEqual(['land 2', false, true]);
  // A tap beside the window must not close it here, because the player has to go on to the new
  // chapter.
  press(ui.win_mask);
  expect(ui.win_box.visible).toBe(true);
  let arrive = (): void => {};
  battle.goNextChapter.mockImplementationOnce(() => new Promise<void>((done) => (arrive = done)));
  const isOpen = () => m.uiMgr.isShowing(Map_World);
  // The second tap comes while the first request is still pending and must not start another one.
  for (let taps = 1; taps <= 2; taps++) {
    press(ui.btn_go);
    await settle();
    expect([isOpen(), battle.goNextChapter.mock.calls.length], 'the field is on its way').toEqual([true, 1]);
  }
  const belowCover = m.gLayerMgr.getLayerByType(LayerType.GuideUILayer);
  expect(ui.parent, 'the sign of waiting can be seen').toBe(belowCover);
  arrive();
  await settle();
  expect(isOpen()).toBe(false);
  // The stubbed `goNextChapter` doesn't move the player, so the test does. `chapterEnd` is still
  // true, which makes chapter 2 the ended one and land 3 the next.
  battle.id = forest;
  await m.map.show_world();
  await passSlowly(4000);
  expect([ui.map_name.text, ui.win_box.visible, ui.left_cloud.alpha]).toEqual(['land 3', true, 0]);
});

test.each([
  ['begun the chapter', 2],
  ['won the chapter', 3],
])('the player has to go there even if another device has %s while it unlocks', async (_, reached) => {
  Object.assign(battle, { id: bridge, chapterEnd: true });
  await m.map.show_world();
  // Changes the chapter of the player's stage during the unlocking, so the state read afterwards
  // differs from the one it began with.
  Object.assign(m.st.table.cfg_instanceplot.row(forest)!, { chapter: reached });
  Object.assign(battle, { id: forest, chapterEnd: false });
  await passSlowly(4000);
  const { ui } = world();
  press(ui.win_mask);
  expect([ui.win_box.visible, ui.box_close.visible, ui.btn_go.visible]).toEqual([true, false, true]);
});

test('two taps play the story of an ended chapter once, and without the world map the field comes back', async () => {
  Object.assign(battle, { id: bridge, chapterEnd: true });
  Object.assign(m.st.table.cfg_worldmap.row(1)!, { story_id: 15 });
  const startup = vi.fn(async () => {
    // Keeps the story running for a while, so that the second call arrives before it has ended.
    await settle();
    expect(m.uiMgr.isShowing(Map_World), 'over the story').toBe(false);
    return true;
  });
  const restartField = vi.fn();
  override({ story_m: { startup, finish: async () => {} }, battle_m: { restartField } });
  await Promise.all([m.map.show_world(), m.map.show_world()]);
  expect([startup.mock.calls.length, m.uiMgr.isShowing(Map_World), restartField.mock.calls.length]).toEqual([
    1,
    true,
    0,
  ]);
  m.map.hide_world();
  // Simulates a world map that fails to open; the field must then be restarted, which the
  // successful opening above didn't do.
  override({ uiMgr: { showUI: async () => undefined } });
  await m.map.show_world();
  expect(restartField).toHaveBeenCalledOnce();
});

test.each([
  ['a passed chapter', 0, 3],
  ['the last chapter', 1, 2],
])('at the end of a chapter the window of %s can be closed', async (_, index, chapterCount) => {
  const cfg_worldmap = [1, 2, 3].slice(0, chapterCount).map((id) => ({ id, name: '' }));
  // Replaces only the chapter table. With two rows, the player's chapter 2 is the last one, so
  // there is no next goal for the arrow.
  m.st.table = { ...m.st.table, cfg_worldmap: tablesOf({ cfg_worldmap }).cfg_worldmap };
  Object.assign(battle, { id: forest, chapterEnd: true });
  await m.map.show_world();
  await passSlowly(4000);
  const { ui } = world();
  expect(ui.arrow.visible, 'the arrow points at a next goal').toBe(chapterCount === 3);
  world().showWin(chapterRows()[index]!);
  expect(ui.box_close.visible).toBe(true);
  press(ui.win_mask);
  expect([ui.win_box.visible, ui.win_mask.visible]).toEqual([false, false]);
});
