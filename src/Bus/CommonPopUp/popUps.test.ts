/*
 * Drives the popups through the calls the game uses and checks what the views then show. Each test
 * gets a fresh client with a few small table rows. Opening a view is awaited, while animations and
 * time limits advance through `pass`, so the numbers given to it have to match the durations in
 * the views.
 */
import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { type DisplayNode, Image, stage } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { MAIN_CITY_MAP } from '#src/map/mapIds';
import { AssetsAwardView } from './AssetsAwardView';
import { BigSkillEffectView } from './BigSkillEffectView';
import { CommonActiveView } from './CommonActiveView';
import { CommonGetWayView } from './CommonGetWayView';
import { CommonRoleSkillView } from './CommonRoleSkillView';
import { GainGoodsUIView } from './GainGoodsUIView';
import { GainLinkUIView } from './GainLinkUIView';
import { PlayerOptMenu } from './PlayerOptMenu';
import { PrayGetAwardTip } from './PrayGetAwardTip';
import { TransmitUIView } from './TransmitUIView';
import { UA_OnGetGoods } from './UA_OnGetGoods';

/**
 * A count of 1 leaves the cell without a count text.
 */
const goods = (base_id: number, num = 1) => ({ base_id, num });
const gene = { base_id: 9, strg_rank: 1, star_rank: 2, limit_id: 0 };
let showTip: Client['showTip'];

beforeEach(async () => {
  // Id 6 is both an item and an armour part, so as the first good it selects the booster list. Id
  // 404 has no row here and stands for anything unknown.
  ({ showTip } = await openClient({
    cfg_item: [
      { id: 5, name: 'ore', src: 'ore.png', rare: 2 },
      { id: 6, name: 'jet', src: 'jet.png', rare: 3 },
    ],
    cfg_armorEquip: [{ id: 6, rank: 1 }],
    cfg_gene: [{ id: 9, name: 'gene', icon: 'gene.png' }],
    cfg_skillV2: [
      { id: 11, name: 'bite', desc: '咬伤{lv}层' },
      { id: 12, name: 'ember', desc: '灼伤{star}层' },
    ],
    cfg_uiview: [
      { id: 1, name: 'shop' },
      { id: 2, name: 'mine' },
    ],
    cfg_instance: [
      {
        instance_type: 3,
        challenge_price: [
          [1, 50],
          [1, 80],
        ],
        challenge_buy: [[0, 1]],
      },
      { instance_type: 4 },
    ],
  }));
  // Player 1 is the user, so menus for other players use id 2.
  override({ YMain: { plyId: 1, gameServerIP: 'a' }, main_m: { noField: false } });
});

describe('popups for gains', () => {
  it('show items before genes, and call back once when they close', async () => {
    const closed = vi.fn();
    await m.common_popUp_m.showGainGoodsV2([goods(5, 150_000)], [gene], closed);
    const { ui } = m.uiMgr.getUI(PrayGetAwardTip)!;
    // The item writes only its count and the gene only its name, so these two texts also prove the
    // order.
    expect(textsOf(ui.sel_list)).toEqual(['x15万', 'gene']);
    press(ui.btn_ok);
    // The second press must not call back again.
    press(ui.btn_ok);
    expect(closed).toHaveBeenCalledOnce();
  });

  it('show full counts in the plain version, and keep the last list when an item is unknown', async () => {
    await m.common_popUp_m.showGainGoods([goods(5, 150_000)]);
    // Only one of these two gains has a row, the case in which `gainEntries` returns undefined.
    await m.common_popUp_m.showGainGoods([goods(5), goods(404)]);
    expect(textsOf(m.uiMgr.getUI(GainGoodsUIView)!.ui.sel_list)).toEqual(['x150000']);
  });

  it('show only armour parts when the first item is one, each in a cell of its own', async () => {
    await m.common_popUp_m.showGainGoodsV2([goods(6, 12), goods(5)], [gene]);
    const { booster_list, sel_list } = m.uiMgr.getUI(PrayGetAwardTip)!.ui;
    // Twelve parts become twelve entries, while item 5 has no armour row and adds none.
    expect([booster_list.array.length, sel_list.visible]).toEqual([12, false]);
  });

  test.each([
    [5, 5, false],
    [6, 5, true],
  ])('show %i items with %i in a row, scrolling: %s', async (count, columns, scrolls) => {
    await m.common_popUp_m.showGainGoodsV2(Array.from({ length: count }, () => goods(5)));
    const { sel_list } = m.uiMgr.getUI(PrayGetAwardTip)!.ui;
    // Six items exceed the five columns, so the list gets a scroll bar. Five still fit in one row
    // without it.
    expect([sel_list.repeatX, sel_list.scrollBar !== null]).toEqual([columns, scrolls]);
  });

  it('leave all items in their places, also when the last animation was interrupted', async () => {
    const { common_popUp_m } = m;
    for (let i = 0; i < 2; i++) {
      await common_popUp_m.showGainGoodsV2([goods(5), goods(5)]);
      // The cards start at 180 and 250 ms and take 280 ms each. At 300 ms both are in mid-flight
      // when the second round interrupts them, and 1000 ms is enough for that round to finish.
      // Without the reset in `dealCards`, the interrupted places and sizes would become the new
      // targets.
      pass(i === 0 ? 300 : 1000);
    }
    const { cells } = m.uiMgr.getUI(PrayGetAwardTip)!.ui.sel_list;
    expect(cells.slice(0, 2).map(({ x, y, scaleX, alpha }) => [x, y, scaleX, alpha])).toEqual([
      [0, 0, 1, 1],
      [120, 0, 1, 1],
    ]);
  });

  it('do not open without gains', async () => {
    await m.common_popUp_m.showGainGoodsV2([], null);
    expect(m.uiMgr.isShowing(PrayGetAwardTip)).toBe(false);
  });
});

it('shows currency gains one by one: the first at once, then the newest', async () => {
  const view = (await m.uiMgr.showUI(AssetsAwardView))!;
  for (let amount = 1; amount <= 13; amount++) view.add([1, amount]);
  const rising = () => textsOf(view.ui).filter((text) => text !== '');
  expect(rising()).toEqual(['+1']);
  pass(520);
  // Sorted, because the order of the labels among the children doesn't matter.
  expect(rising().toSorted()).toEqual(['+1', '+13']);
  pass(20_000);
  expect(m.uiMgr.isShowing(AssetsAwardView)).toBe(false);
});

it('shows gained items flying into the bag one after the other', async () => {
  const view = (await m.uiMgr.showAndUpdateUI(UA_OnGetGoods, [5, 5, 5]))!;
  const flying = () => view.ui.children.filter((child) => child instanceof Image).length;
  // Icons are placed at about 0, 100 and 200 ms, and each waits 100 ms before it takes off.
  pass(260);
  expect(flying()).toBe(3);
  // At 1260 ms the flights begun at 100 and 200 ms have landed after about a second each. The
  // third began at 300 ms, so it is still in the air and keeps the view open.
  pass(1000);
  expect([flying(), view.isShow()]).toEqual([1, true]);
  pass(100);
  expect(view.isShow()).toBe(false);
});

describe('around a fight', () => {
  it('a skill cut-in does not cancel the callback of the countdown', async () => {
    const [start, cutInEnd] = [vi.fn(), vi.fn()];
    await m.common_popUp_m.startTweenCountDownTime(start);
    pass(1000);
    await m.common_popUp_m.startTweenBigSkillTime(cutInEnd, 1, 'name.png', 1);
    // The countdown is now at 3900 ms and the cut-in at 2900 ms. Both callbacks fall due within
    // the next 300 ms, so one cancelling the other would show.
    pass(2900);
    expect([start.mock.calls.length, cutInEnd.mock.calls.length]).toEqual([0, 0]);
    pass(300);
    expect([start.mock.calls.length, cutInEnd.mock.calls.length]).toEqual([1, 1]);
  });

  test.each([
    ['do not show over the idle fight', { curViewState: MainViewState.FIELD }, 0],
    ['show once elsewhere', { curViewState: MainViewState.NONE }, 1],
  ])('skill cut-ins %s', async (_, state, shown) => {
    override({ main_m: state });
    const over = vi.fn();
    // The second call comes while the first cut-in is still up, so one callback is expected, not
    // two.
    for (let i = 0; i < 2; i++) await m.common_popUp_m.startTweenBigSkillTime(over, 1, 'name.png', 2);
    pass(400);
    expect(m.uiMgr.isShowing(BigSkillEffectView)).toBe(shown > 0);
    pass(3000);
    expect(over).toHaveBeenCalledTimes(shown);
  });
});

it('closes the door in the middle of a tall screen, also the first time', async () => {
  // No animator is ever handed over, so only the placing of the effect is tested.
  const show = vi.spyOn(m.ueMgr, 'show').mockReturnValue(undefined);
  stage.size(750, 1624);
  m.uiMgr.onResize();
  void m.common_popUp_m.showTransmitDoor();
  await m.uiMgr.showUI(TransmitUIView);
  // Half of 750 by 1624. The first call is the one to check, since a later one could be right
  // merely because the window had been resized by then.
  expect(show.mock.calls[0]![2]).toEqual({ x: 375, y: 812 });
});

it('uncovers the screen when the teleport effect cannot be loaded', async () => {
  let gone = (): void => {};
  m.ueMgr.show = (_id, _parent, _place, done) => {
    gone = done!;
    return undefined;
  };
  const closing = m.common_popUp_m.showTransmitDoor();
  await m.uiMgr.showUI(TransmitUIView);
  // The effect ends before an animator has arrived, so the view hides, and hiding releases
  // everyone waiting in `whenClosed`.
  gone();
  await closing;
  expect(m.uiMgr.isShowing(TransmitUIView)).toBe(false);
});

it('loads the next map behind the door, and lets the scene change without one that is still loading', async () => {
  vi.spyOn(m.ueMgr, 'show').mockReturnValue(undefined);
  const load = vi.spyOn(m.resMgr, 'loadWhole');
  const onClosed = vi.fn();
  void m.common_popUp_m.showTransmitDoor(MAIN_CITY_MAP).then(onClosed);
  // Checked before anything is awaited, so loading must start at once and not after the door has
  // closed. Flattening by two levels also reaches urls passed in an array.
  expect(load.mock.calls.flat(2)).toContain(m.st.table.cfg_map.row(MAIN_CITY_MAP)!.mapUrl);
  await m.uiMgr.showUI(TransmitUIView);
  // Past the 500 ms in which the animator has to arrive, so the view gives up and hides.
  pass(600);
  // Promise callbacks run as microtasks, which `pass` doesn't wait for.
  await Promise.resolve();
  await Promise.resolve();
  expect([m.uiMgr.isShowing(TransmitUIView), onClosed.mock.calls.length]).toEqual([false, 1]);
});

it('lets the scene change behind the closed door, which opens when the new one is there', async () => {
  const state = { normalizedTime: 0 };
  vi.spyOn(m.ueMgr, 'show').mockImplementation((_id, _parent, _place, _done, option) => {
    // A new animator starts its state from the beginning. Without this reset the turning step
    // would count as finished at once.
    state.normalizedTime = 0;
    (option as { animator: (ready: object) => void }).animator({ current: state, play: vi.fn() });
    return undefined;
  });
  const onClosed = vi.fn();
  void m.common_popUp_m.showTransmitDoor().then(onClosed);
  await m.uiMgr.showUI(TransmitUIView);
  // At 0.9 the closing animation is still running. At 1 the view moves on to turning and tells
  // those who wait.
  for (const [time, isClosed] of [
    [0.9, false],
    [1, true],
  ] as const) {
    state.normalizedTime = time;
    pass(50);
    await Promise.resolve();
    await Promise.resolve();
    expect(onClosed).toHaveBeenCalledTimes(Number(isClosed));
  }
  let arrive = (): void => {};
  // `arrive` is the promise's own resolve function, so the test decides when the new scene is
  // there.
  void m.common_popUp_m.holdTransmitDoor(new Promise<void>((done) => (arrive = done)));
  state.normalizedTime = 1;
  for (const isOpen of [false, true]) {
    // Ten passes of 50 ms stay far below the ten seconds for which the door may be held, so only
    // the pending promise keeps it closed.
    for (let frame = 0; frame < 10; frame++) pass(50);
    expect(m.uiMgr.isShowing(TransmitUIView)).toBe(!isOpen);
    // Comes after the check, so the second round is the first to see the new scene. Resolving
    // again in that round has no effect.
    arrive();
    await Promise.resolve();
  }
});

describe('another player’s menu', () => {
  it('stays within the stage, and closes after any press but the one that opened it', async () => {
    // So close to the corner the menu would stick out, so it is moved until its right and bottom
    // edges meet the stage's.
    await m.common_popUp_m.showPlayerOpt(2, null, true, { x: 740, y: 1330 });
    const { ui } = m.uiMgr.getUI(PlayerOptMenu)!;
    expect([ui.x + ui.width, ui.y + ui.height]).toEqual([stage.width, stage.height]);
    // No time has passed since opening, so this counts as the press that opened the menu.
    press(stage as DisplayNode);
    expect(m.uiMgr.isShowing(PlayerOptMenu)).toBe(true);
    pass(40);
    press(stage as DisplayNode);
    expect(m.uiMgr.isShowing(PlayerOptMenu)).toBe(false);
  });

  it('stays open after a double tap on the player', async () => {
    const isOpenAfterTap = (): boolean => {
      stage.pointer.press(300, 300);
      stage.pointer.release(300, 300);
      return m.uiMgr.isShowing(PlayerOptMenu);
    };
    isOpenAfterTap();
    await m.common_popUp_m.showPlayerOpt(2);
    // As long as in the previous test, but here a tap came just before the menu opened, so the
    // next one counts as the second half of a double tap.
    pass(40);
    expect(isOpenAfterTap()).toBe(true);
    // The third tap comes 340 ms after opening and is a press of its own.
    pass(300);
    expect(isOpenAfterTap()).toBe(false);
  });

  test.each([
    [true, 1],
    [false, 0],
  ])("does not open for the player's own name; a tip says so: %s", async (hasTip, tips) => {
    await m.common_popUp_m.showPlayerOpt(1, null, hasTip);
    expect([m.uiMgr.isShowing(PlayerOptMenu), showTip.mock.calls.length]).toEqual([false, tips]);
  });
});

it('shows only links to existing screens, and reuses their cells', async () => {
  await m.common_popUp_m.showGainLinkUI([1, 404, 2]);
  const { link_box, storage_box } = m.uiMgr.getUI(GainLinkUIView)!.ui;
  expect(textsOf(link_box)).toEqual(['shop', 'mine']);
  await m.common_popUp_m.showGainLinkUI([2]);
  // The cell that is no longer needed waits in `storage_box` for its next use.
  expect([textsOf(link_box), storage_box.numChildren]).toEqual([['mine'], 1]);
  await m.common_popUp_m.showCommonGetWay([404, 2]);
  pass(20);
  expect(textsOf(m.uiMgr.getUI(CommonGetWayView)!.ui.list)).toEqual(['mine']);
});

it('describes the skills of a rival at their level', async () => {
  // The descriptions use different placeholders, `{lv}` and `{star}`, and both must be filled with
  // the level 8.
  const skill_array = [11, 12].map((id) => ({ id, lv: 8 }));
  await m.common_popUp_m.showRoleSkill({ icon: '', name: 'rival', skill_array });
  const { list_gene } = m.uiMgr.getUI(CommonRoleSkillView)!.ui;
  for (const [index, text] of ['咬伤8层', '灼伤8层'].entries()) {
    press(list_gene.getCell(index)!);
    // The description may appear some time after the press, so the check is repeated until it
    // succeeds.
    await vi.waitFor(() => expect(textsOf(stage as DisplayNode)).toContain(text));
  }
});

it('offers another try only if the copy has a price for it', () => {
  const showTipsDialog = vi.fn();
  override({ common_tips: { showTipsDialog } });
  m.common_popUp_m.showDiamondBuyTip(3, 1, () => {});
  const { content } = showTipsDialog.mock.lastCall![0];
  // Picks out just the colours and the numbers, whatever the wording around them. The second
  // argument counts prices from 0, so 1 finds the price 80.
  expect(content.match(/#FD3F3F|>\d+</g)).toEqual(['#FD3F3F', '>80<', '#FD3F3F', '>0<']);
  // Index 2 is past the last price, and type 4 has no prices at all, so neither call may open a
  // dialog.
  m.common_popUp_m.showDiamondBuyTip(3, 2, () => {});
  m.common_popUp_m.showDiamondBuyTip(4, 0, () => {});
  expect(showTipsDialog).toHaveBeenCalledOnce();
});

it('announces only the newest mecha, once, after the player has left the copy', () => {
  // Stands in for the browser's storage, so what the code remembers stays within this test.
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  const shown = vi.spyOn(m.uiMgr, 'showAndUpdateUI').mockResolvedValue(undefined);
  const isMainShown = vi.spyOn(m.uiMgr, 'isShowing').mockReturnValue(true);
  override({ main_m: { noField: true } });
  // Type 4 is `ActivePopType.MECHA`. Both are pushed and checked inside the copy, where nothing
  // may be shown yet.
  for (const id of [70, 71]) {
    m.common_popUp_m.pushActivePop([4, id]);
    m.common_popUp_m.checkPops();
  }
  m.gEventMgr.event('UI_HIDED', { typeKey: 'View' });
  expect(shown).not.toHaveBeenCalled();
  override({ main_m: { noField: false } });
  // The same event as before now leads to the popup, as `noField` is false, and 71 has replaced
  // 70.
  m.gEventMgr.event('UI_HIDED', { typeKey: 'View' });
  // Pushing 71 again must not announce it twice.
  m.common_popUp_m.pushActivePop([4, 71]);
  m.common_popUp_m.checkPops();
  expect(shown.mock.calls).toEqual([[CommonActiveView, { type: 4, id: 71 }]]);
  isMainShown.mockRestore();
});
