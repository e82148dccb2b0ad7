/*
 * Plays the game's own content in orders of events that could leave a task impossible to finish,
 * and checks that its progress still arrives. Apart from the first test, which only compares table
 * values, each starts a server on this content, shapes a player with `gm` commands, then reads the
 * result through messages or the player's state. Time moves only where a test changes the clock or
 * passes a second.
 */
import { expect, test } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import { heroesOf } from '#server/features/heroes/Hero';
import { careerOf } from '#server/features/military/rank';
import { readContent } from '#server/game/content';
import { Deed, passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { tablesOf } from '#src/config/fixture';
import { AppraiseMsg, CampaignMsg, DailyTaskMsg, EquipMsg, PrayMsg, TaskMsg, TeamLevelMsg } from '#src/proto';

const DAY = 86_400_000;
const pack = { ...readContent('public'), allowsGm: true };

test('the experience pool can hold what every level costs', () => {
  // A level without a cost counts as 0 and one without a limit as unbounded. The cost has to stay
  // below the limit: with both at 500, the row would be listed and the test would fail.
  const tooDear = [...pack.tables.cfg_herolvl!.rows.values()].filter(
    ({ exp = 0, limit_exp = Number.POSITIVE_INFINITY }) => exp >= limit_exp,
  );
  expect(tooDear).toEqual([]);
});

const mainTasks = [...pack.tables.cfg_mission!.rows.values()].filter(({ mis_line }) => mis_line === 1);

test.each([
  ['stages', Deed.stage],
  ['levels', Deed.heroLevel],
  ['heroes', Deed.createHero],
])('%s that were reached early count for the main line', async (_, deed) => {
  const client = await (await startTestServer({}, pack)).enter('ann');
  // Stages, level and heroes are all reached while the main line still stands at its first task,
  // so no later deed can supply the progress.
  for (const line of ['pass_stage 42', 'set_level 100', ...[2, 3, 4, 5].map((id) => `add_hero ${id}`)])
    await client.gm(line);
  for (const { mis_id } of mainTasks.filter(({ target1_type }) => target1_type === deed)) {
    // Skipping up to the id before makes this task the current one, as ids ascend along the line.
    // Its count must then come from what the player already has.
    await client.gm(`finish_task ${mis_id - 1}`);
    expect(await client.try(TaskMsg.handIn, { task_id: mis_id }), `${mis_id}`).toBe(1);
  }
});

test('levels that were gained before the military ranks opened count for their tasks', async () => {
  const { enter, game } = await startTestServer({}, pack);
  const client = await enter('ann');
  // The levels come before the opening and none is gained after it, so the tasks can't rely on a
  // new level-up.
  for (const line of ['set_level 20', 'open_function 381301']) await client.gm(line);
  passSecond(game);
  expect(careerOf(game.worlds.get(1)!.playerOfAccount('ann')!).place).toBe(1);
});

test('a new player on an old server finds every campaign, and one that a task needs starts with that task', async () => {
  const { enter, clock } = await startTestServer({}, pack);
  await enter('ann');
  clock.now += 100 * DAY;
  const client = await enter('bob');
  const news = client.received.filter(({ id }) => id === AppraiseMsg.campaignChanged);
  // The match also compares the array's length, so exactly five of these messages must have come,
  // each of them open.
  expect(news).toMatchObject(Array(5).fill({ body: { is_open: 1 } }));
  const { campaign_info } = await client.ask(CampaignMsg.rankings, {});
  expect(campaign_info.at(-1)?.time).toBeGreaterThan(0);

  await client.gm('open_function 391004');
  await client.ask(PrayMsg.info, {});
  clock.now += 30 * DAY;
  // The two requests are awaited in order: the prayer is still accepted, and only the request
  // after it finds the campaign over.
  expect([await client.try(PrayMsg.pray, { times: 1 }), await client.try(PrayMsg.info, {})]).toEqual([
    1,
    Code.campaignOver,
  ]);
});

test('a team that grew before its tasks began reaches the highest level', async () => {
  const client = await (await startTestServer({}, pack)).enter('ann');
  await client.gm('develop');
  for (let level = 1; level < 5; level++) {
    // Asking for the info also begins the tasks whose conditions hold and counts earlier progress,
    // so they can be claimed without any new deed.
    const { team_cur } = await client.ask(TeamLevelMsg.info, { id: 1 });
    for (const { task_id } of team_cur) expect(await client.try(TeamLevelMsg.claimReward, { task_id })).toBe(1);
    expect(await client.ask(TeamLevelMsg.upgrade, {})).toMatchObject({ team_lv: level + 1 });
  }
});

test('a daily task for upgrades is done once nothing is left to upgrade', async () => {
  const HELMET = 2;
  // The table ends at level 1, whose row names no item. One strengthening from level 0 therefore
  // leaves a helmet with nothing more to gain.
  const levels = [
    { id: 1000, lv: 0, parts: [HELMET], item: [[200_102, 1]] as const },
    { id: 1001, lv: 1, parts: [HELMET] },
  ];
  const { cfg_itemequipstrengthen } = tablesOf({ cfg_itemequipstrengthen: levels });
  // The spread copies replace this table for one server only, and the shared pack stays as it is
  // for the other tests.
  const { enter, clock, game } = await startTestServer(
    {},
    { ...pack, tables: { ...pack.tables, cfg_itemequipstrengthen } },
  );
  const client = await enter('ann');
  await client.gm('develop');
  await client.gm(`get_item ${equipmentId(HELMET, 1)} 5`);
  const heroes = heroesOf(game.worlds.get(1)!.playerOfAccount('ann')!);
  const missions = [...pack.tables.cfg_mission!.rows.values()].filter(
    ({ target1_type }) => target1_type === Deed.strengthen,
  );
  const row = [...pack.tables.cfg_missionDaily!.rows.values()].find(({ mis_id }) =>
    missions.some((mission) => mission.mis_id === mis_id),
  );
  // Gives undefined if the list lacks the task, which fails both comparisons below instead of
  // passing for 0.
  const runsLeft = async () =>
    (await client.ask(DailyTaskMsg.list, {})).task_msg.find(({ daily_id }) => daily_id === row!.id)?.award_num;

  expect(await runsLeft()).toBe(0);
  for (const { id: hid } of heroes) {
    await client.try(EquipMsg.WearAllEquipsProto, { hid });
    expect(await client.try(EquipMsg.strengthen, { hid, pos: HELMET })).toBe(1);
  }
  // Nothing is strengthened on the new day, so the 1 below can't come from a deed of that day.
  clock.now += DAY;
  expect(await runsLeft()).toBe(1);
});
