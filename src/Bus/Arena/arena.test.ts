import { beforeEach, expect, test, vi } from 'vitest';
import { openPlayer, push, showTip } from '#src/Bus/Main/testPlayer';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import type { FixtureRows } from '#src/config/fixture';
import { LanguageId } from '#src/config/LanguageId';
import type { Draft, Replies } from '#src/proto';
import { ArenaModule } from './ArenaModule';
import { ArenaPanel } from './arenaTypes';

const text = (id: number, zh: string) => ({ id, zh });
const rows: FixtureRows = {
  cfg_arenamatching: [
    { id: 1, ranking: [1, 999], name: '', award: 20 },
    { id: 2, ranking: [1000, 1999], name: '', award: 40 },
  ],
  cfg_instance: [
    {
      instance_type: 101,
      instance_name: '',
      challenge_price: [
        [1, 20],
        [2, 50],
      ],
    },
  ],
  cfg_language: [
    text(LanguageId.COM_BUYCHALLENGE, "[color='#2CE402']{0}[-]"),
    text(LanguageId.COM_BUYNUM, '{0}'),
    text(LanguageId.COM_LACKBUYNUM, 'sold out'),
  ],
};

type Ids = 10450001 | 10450002 | 10450003 | 10450011 | 10450013 | 10450014;
/** What the server answers. */
let replies: { readonly [Id in Ids]?: Draft<Replies[Id]> };
const asked: number[] = [];

beforeEach(() => {
  openPlayer(rows);
  asked.length = 0;
  replies = {};
  const showTipsDialog = vi.fn();
  Object.assign(m, {
    common_tips: { showTipsDialog },
    common_tab: { refreshETabViewBtns: vi.fn(), registETabView: vi.fn() },
    main_m: { updateBtnById: vi.fn(), curViewState: MainViewState.MAIN_CITY },
    arena_m: new ArenaModule(),
  });
  vi.spyOn(m.netMgr, 'request').mockImplementation(((id: Ids, _: object, done?: (response: object) => void) => {
    asked.push(id);
    const data = replies[id];
    if (data) done?.({ isHttp: false, route: String(id), data });
  }) as never);
  m.arena_m.initModule();
});

const fine = { result: 1 };
const counts = { challenge_num: 2, challenge_total: 10, buy_num: 1, buy_total: 5 };
const standing = (rank_score: number, last_daily_time = 9) => ({ rank: 1, rank_num: 7, rank_score, last_daily_time });

test('the red dot asks for the counts first, and goes out with the first visit', () => {
  const { arena_m } = m;
  expect([arena_m.displayRedDot(), asked]).toEqual([false, [10450001]]);
  replies = { 10450001: { res: fine, ...counts, arena_data: standing(0) } };
  arena_m.displayRedDot();
  expect([arena_m.displayRedDot(), arena_m.isFirstShow]).toEqual([true, true]);
  expect(asked, 'no reward without a score').not.toContain(10450013);
});

test.each([
  { num: 3, last: 9, isTaken: false, isDotted: true },
  { num: 0, last: 9, isTaken: true, isDotted: false },
  { num: 0, last: 0, isTaken: false, isDotted: false },
])('a daily reward of $num, settled at $last', ({ num, last, isTaken, isDotted }) => {
  replies = { 10450001: { res: fine, ...counts, arena_data: standing(50, last) }, 10450013: { res: fine, num } };
  void m.arena_m.send_ChallengeNum();
  expect(m.arena_m.arenaItem.challengeDatas.arena_data.rank_award_flag).toBe(isTaken);
  expect(m.arena_m.displayRedDotGetAward()).toBe(isDotted);
});

test('the next challenge is offered for its price, red when the player lacks it', async () => {
  const { arena_m, common_tips, YMain } = m;
  const offer = () => vi.mocked(common_tips.showTipsDialog).mock.lastCall?.[0];
  const { challengeDatas } = arena_m.arenaItem;
  Object.assign(challengeDatas, { buy_num: 4, buy_total: 5 });
  vi.spyOn(YMain, 'Diamond', 'get').mockReturnValue(50);
  arena_m.popupBuyDialog();
  expect(offer()?.content, 'beyond the list the last price counts').toBe("[color='#2CE402']50[-]<br>1");
  vi.spyOn(YMain, 'Diamond', 'get').mockReturnValue(49);
  arena_m.popupBuyDialog();
  expect(offer()?.content).toContain('#FD3F3F');
  replies = { 10450011: { res: fine, challenge_num: 0, challenge_total: 10 } };
  offer()?.sureBtn?.cb?.();
  expect([challengeDatas.challenge_num, challengeDatas.buy_num]).toEqual([1, 5]);
  arena_m.popupBuyDialog();
  expect(showTip).toHaveBeenLastCalledWith('sold out', 26, true);
});

test('a score belongs to its tier, any other to the first one', () => {
  expect([0, 1500, 5000].map((score) => m.arena_m.getCurCfgByScore(score)?.id)).toEqual([1, 2, 1]);
});

test('an opponent who comes after the search was called off starts no fight', () => {
  replies = { 10450002: { res: fine }, 10450003: { res: fine } };
  vi.spyOn(m.netMgr, 'isConnected', 'get').mockReturnValue(true);
  const onEnemy = vi.fn();
  m.arena_m.send_StartMatch(onEnemy);
  m.arena_m.send_CancelMatch();
  push(10450004, { role_name: 'late' });
  expect([onEnemy.mock.calls.length, m.arena_m.isBattleing]).toEqual([0, false]);
  m.arena_m.send_StartMatch(onEnemy);
  push(10450004, { role_name: 'bob' });
  expect([onEnemy.mock.calls.length, m.arena_m.isBattleing]).toEqual([1, true]);
});

test('a friend is fought only by somebody who is free', () => {
  const { arena_m, main_m } = m;
  replies = { 10450014: { res: fine, is_win: 1, role_name: 'bob' } };
  arena_m.send_Fight_With_Friend(5);
  expect([arena_m.popupType, arena_m.arenaItem.enemyDatas.role_name]).toEqual([ArenaPanel.vs, 'bob']);
  Object.assign(main_m!, { curViewState: MainViewState.UN_SHOW_ALL });
  arena_m.send_Fight_With_Friend(5);
  expect(asked).toEqual([10450014]);
  expect(showTip).toHaveBeenLastCalledWith('正在战斗中！', 36, true);
});
