/*
 * Tests the leaderboard tabs, the states and order of race rewards, the texts for times and
 * scores, and the main buttons. Each test opens a client on the small tables below with the server
 * time held at NOW, so races can be described by offsets from that moment.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { FixtureRows } from '#src/config/fixture';
import { ServerTime } from '#src/framework/time/ServerTime';
import { type Client, openClient, override } from '#src/game/testClient';
import type { Pt_ranking_activity_info } from '#src/proto';
import { rankViewType } from './rankTypes';
import { AwardState, awardCaption, awardEntries, phaseText, sortActivities, timeText } from './rushRows';
import { scoreText } from './TotalRankView';

const { claimed, claimable, leading, missed } = AwardState;
const NOW = 1_000_000;
const DAY = 86_400;

/**
 * Builds a reward for a range of final ranks, both ends included.
 */
const place = (id: number, first: number, last: number) => ({
  id,
  ranking_id: 102,
  award_types: 1,
  awards: [1],
  ranking_area: [first, last] as const,
});
/**
 * Builds a reward for reaching a target. It has no ranking_area, which is how isClaimable tells
 * the two kinds apart.
 */
const target = (id: number, ranking_id: number, ...reach_Parameters: number[]) => ({
  id,
  ranking_id,
  award_types: 2,
  awards: [1],
  reach_Parameters,
});
const rows: FixtureRows = {
  cfg_ranking: [
    { id: 101, ranking_name: '', detail: '等级' },
    { id: 102, ranking_name: '', detail: '战力' },
    { id: 103, ranking_name: '', uiview_id: 392010 },
  ],
  cfg_rankingActivityAwards: [
    target(1, 101, 1, 10),
    target(2, 101, 2, 20),
    target(11, 102, 500),
    place(12, 4, 10),
    place(13, 2, 3),
    place(14, 1, 1),
  ],
  cfg_instanceZombie: [{ id: 225101, instance_tier: 1, instance_lv: 3, name: '', map_afk: 1, challenge_time: 1 }],
};

/**
 * `begin` and `end` are seconds relative to NOW, so -9 and -1 describe a race that is over. The
 * default rank 7 falls only into the range 4 to 10 of row 12.
 */
const race = (board: number, begin: number, end: number, more = {}): Pt_ranking_activity_info => ({
  current_id: board,
  begin_time: NOW + begin,
  end_time: NOW + end,
  index_id: [],
  rank_id: 7,
  flag: false,
  score: 0,
  finish_list: [],
  ...more,
});

let client: Client;

beforeEach(async () => {
  // The clock is fixed before the client opens, so the whole test sees the same time.
  vi.spyOn(ServerTime, 'serverTimeSec', 'get').mockReturnValue(NOW);
  client = await openClient(rows);
});

test('rankings have their tabs at once, or when their feature unlocks', async () => {
  const keys = () => m.common_tab.getTabView(rankViewType)!.tabBtns!.map(({ uiKey }) => uiKey);
  // Board 103 is absent at first because its row has a uiview_id, and such boards wait for that
  // view to unlock.
  expect(keys()).toEqual(['TotalRankView101', 'TotalRankView102']);
  await client.unlock(392010);
  expect(keys().at(-1)).toBe('TotalRankView103');
});

// Rows start with the highest id, so board 102 gives 14, 13, 12, 11. Claimable rewards then move
// to the front and claimed ones to the back. In the ended race rank 7 makes row 12 claimable and
// puts it first, while in the running race it is only leading and stays third. The announced race
// has a score of 900 against a target of 500, yet nothing counts before the start.
test.each([
  { when: 'ended', activity: race(102, -9, -1), states: [claimable, missed, missed, missed], dotted: true },
  {
    when: 'ended, paid',
    activity: race(102, -9, -1, { flag: true }),
    states: [missed, missed, missed, claimed],
    dotted: false,
  },
  { when: 'running', activity: race(102, -9, 9), states: [missed, missed, leading, missed], dotted: false },
  {
    when: 'announced',
    activity: race(102, 9, 99, { score: 900 }),
    states: [missed, missed, missed, missed],
    dotted: false,
  },
  { when: 'levels', activity: race(101, -9, 9, { score: 1 }), states: [claimable, missed], dotted: true },
  {
    when: 'levels, taken',
    activity: race(101, -9, 9, { score: 2, finish_list: [2] }),
    states: [claimable, claimed],
    dotted: true,
  },
])('the awards of a race that is $when', ({ activity, states, dotted }) => {
  expect(awardEntries(activity).map(({ state }) => state)).toEqual(states);
  // The reply is put in place by hand, because without one rushRedDot sends a request and returns
  // false.
  m.rank_m.model.rush_data = { res: { result: 1, param: [] }, activity_list: [activity] };
  expect(m.rank_m.rushRedDot()).toBe(dotted);
});

test('races with a claimable reward are listed first, then running, announced and ended ones', () => {
  const [ended, announced, running, paying] = [
    race(1, -9, -1),
    race(2, DAY / 2, 9 * DAY),
    race(3, -9, 3600),
    race(4, -9, -1),
  ];
  // The paying race has ended too, and comes first only because the second argument names it.
  expect(sortActivities([ended, announced, running, paying], [paying])).toEqual([paying, running, announced, ended]);
  // Half a day until the start is rounded up to one day.
  expect([announced, running, ended].map(phaseText)).toEqual(['1天后开启', undefined, '活动 结束']);
  // The running race has 3600 seconds left, shown as one hour.
  expect([announced, running, ended].map(timeText)).toEqual(['活动未开启', '剩余时间：01:00:00', '活动已结束']);
});

test('scores and captions are formatted for their ranking', () => {
  // The first score is the id of the stage row in the tables above, and 0 matches no row. Other
  // boards shorten large numbers, here 250,000 to 25 units of ten thousand.
  expect([scoreText(103, 225101), scoreText(103, 0), scoreText(102, 250_000)]).toEqual([
    '1-3',
    '未通关任何层数',
    '25万',
  ]);
  const rowsOf = (board: number) => m.rank_m.getRushMap(board).map(awardCaption);
  // The captions follow the rows from the highest id down: 14, 13, 12, then target 11.
  expect(rowsOf(102)).toEqual(['1', '2-3', '4-10', '战力\n500']);
  // The parameters 2 and 20 read as two characters of level 20.
  expect(rowsOf(101)).toEqual(['等级\n2个20级角色', '等级\n1个10级角色']);
});

test('closing the races locks their button, and opening them unlocks it', () => {
  override({ main_m: { lockBtnById: vi.fn(), unLockBtnById: vi.fn() } });
  // Code 3000 reports that no race is running, and code 1 is success. Both calls must address the
  // same button, 506.
  m.rank_m.onRushOpen(3000);
  expect(m.main_m.lockBtnById).toHaveBeenCalledWith(506);
  m.rank_m.onRushOpen(1);
  expect(m.main_m.unLockBtnById).toHaveBeenCalledWith(506);
  m.rank_m.onPvpRankDot({ red_dot: 1 });
  // The dot needs both a nonzero push and a rating page that has not been opened yet. Clearing
  // is_first turns it off although the pushed value remains.
  expect(m.rank_m.redDot()).toBe(true);
  m.rank_m.is_first = false;
  expect(m.rank_m.redDot()).toBe(false);
});
