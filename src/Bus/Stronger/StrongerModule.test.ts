import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openPlayer } from '#src/Bus/Main/testPlayer';
import { StrongerModule } from './StrongerModule';

const stored = new Map<string, string>();
const runTasksByIds = vi.fn();
const dots = new Map<number, number>();
let stronger: StrongerModule;
/** What the server says of the last fight. */
let tellResult: (isFine: boolean, reply: { results: number }) => void;

/** Heroes of these levels; from level 50 on there is nothing left to reach. */
const heroes = (...levels: number[]) =>
  Object.assign(m.role_m, {
    getRolesArr: () => levels.map((grade) => ({ grade })),
    check: (count: number, level: number) => levels.filter((own) => own > level).length >= count,
  });

beforeEach(() => {
  stored.clear();
  dots.clear();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
  });
  openPlayer({
    cfg_general: [{ id: 113, value2: [[3, 20]] }],
    cfg_herolvl: [
      { lvl: 10, exp: 400 },
      { lvl: 50, exp: 0 },
    ],
    cfg_strengthen: [
      { id: 5, view_id: 390601 },
      { id: 8, view_id: 390401 },
      { id: 12, view_id: 390301, stay: 1 },
      { id: 13, view_id: 390302 },
    ],
  });
  Object.assign(m, {
    nGuide: { runTasksByIds },
    main_m: { updateBtnByLocal: vi.fn(), getViewRedDotById: (id: number) => dots.get(id) ?? 0 },
  });
  m.netMgr.tagLogOn = ((_id: number, listener: typeof tellResult) => {
    tellResult = listener;
  }) as never;
  stronger = new StrongerModule();
  stronger.afterStart();
  stronger.beforeLogin();
});

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['three grown heroes need no guide', [25, 22, 21], 0],
  ['one of them is still small', [25, 22, 18], 1],
  ['one is missing', [25, 22], 1],
])('after a defeat there is advice; %s', (_, levels, guides) => {
  heroes(...levels);
  m.gEventMgr.event('ON_MAIN_BATTLE_END', false);
  expect([stronger.cache.isShowStongerBtn, stronger.showStongerDot()]).toEqual([true, true]);
  expect(runTasksByIds.mock.calls).toEqual(guides ? [[[17]]] : []);
  m.gEventMgr.event('ON_Hangout_BATTLE_END', true);
  expect(stronger.cache.isShowStongerBtn).toBe(false);
});

test('a defeat before the player left brings the advice back once', () => {
  const comeBack = () => {
    stronger.cache.isShowStongerBtn = false;
    m.gEventMgr.event('LoginEnd');
    return stronger.cache.isShowStongerBtn;
  };
  tellResult(true, { results: 1 });
  expect(comeBack()).toBe(false);
  tellResult(true, { results: 2 });
  expect([comeBack(), comeBack()]).toEqual([true, false]);
});

test.each([
  ['the pool is enough for a hero', 500, [10, 50], [12, 8, 5]],
  ['it is not', 300, [10, 50], [12, 8]],
  ['nobody can grow any more', 500, [50, 50], [12, 8]],
])('what helps now is listed from the highest: %s', async (_, expPool, levels, listed) => {
  heroes(...levels);
  dots.set(390401, 1);
  m.YMain.set_expPool(expPool);
  const guide_info = [5, 12, 13, 8, 99].map((function_id) => ({ function_id }));
  m.netMgr.tagLogReq = ((_id: number, _body: object, answer: (isFine: boolean, reply: object) => void) =>
    answer(true, { guide_info })) as never;
  stronger.proxy.requestStongerGuideTip();
  expect(stronger.cache.strongIds).toEqual(listed);
});
