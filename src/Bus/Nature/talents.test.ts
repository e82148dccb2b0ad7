/*
 * Tests the talent rules from the client's model through to the server features, with small config
 * tables in place of the real ones. The helper begin prepares a hero, a bag and the model. Changes
 * then go through does, which refetches stones and talents, so that the client's figures can be
 * compared with the health value the server reports. Each test starts with a fresh client.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import { warHeroes } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { TopCoinType } from '#src/config/currency';
import type { FixtureRows } from '#src/config/fixture';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient } from '#src/game/testClient';
import { HeroMsg, TalentMsg } from '#src/proto';
import { frame } from '#src/ui/testUi';
import { StoneChange } from './NatureModel';

const HP = 11001;
const [TICKET, SHORT_TICKET] = [20093, 20103];
/** Stone ids: two ordinary stones, one restricted to the other class, and a resonance stone. */
const [EMBER, OAK, FOREIGN, HUM] = [11, 12, 13, 14];
/** Talent ids: a stone slot, one with prerequisites, a condition, and the effect that it triggers. */
const [ROOT, BRANCH, MOMENT, BLOW] = [1, 2, 3, 4];

/**
 * Makes one row per cost, with level and health rising together. For ROOT, the costs 1, 2 and 3
 * give the ids 101 to 103 and 10, 20 and 30 health.
 */
const levels = (talent_id: number, costs: readonly number[], more: Partial<Tables['cfg_talentGrade']> = {}) =>
  costs.map((cost, index) => ({
    id: 100 * talent_id + index + 1,
    talent_id,
    level: index + 1,
    cost,
    attributes: [[HP, 10 * (index + 1)]],
    ...more,
  })) as Partial<Tables['cfg_talentGrade']>[];
/**
 * A stone gives 100 health and decomposes into as many shards as its id, so sums show which kinds
 * were used.
 */
const stone = (id: number, stone_type = 1, career_limit = 0): Partial<Tables['cfg_talentStone']> => ({
  id,
  stone_type,
  career_limit,
  stone_name: `${id}`,
  attributes: [[HP, 100]],
  decompose: [5, id],
});

/**
 * The numbers are chosen so that each rule can be met exactly. BRANCH needs ROOT at level 2 and
 * three spent points, which are just the 1 + 2 that those two levels cost. Talent 9 and the
 * FOREIGN stone are bound to class 2, which the hero does not have.
 */
const rows: FixtureRows = {
  cfg_functionopen: [],
  cfg_general: [{ id: 1, value: 40 }],
  cfg_item: [
    ...[TICKET, SHORT_TICKET].map((id) => ({ id, overlay_num: 9 })),
    ...[EMBER, OAK, FOREIGN, HUM].map((id) => ({ id, type: 15 })),
    { id: 5, type: 13 },
  ],
  cfg_talent: [
    { talent_id: ROOT, talent_type: 3, talent_pos: '1,2', inlaid: 1 },
    { talent_id: BRANCH, talent_type: 3, talent_pos: '2,2', inlaid: 1, pre_pos: ROOT },
    { talent_id: MOMENT, talent_type: 1, talent_pos: '2,1', inlaid: 1, strike_talents: [BLOW] },
    { talent_id: BLOW, talent_type: 2, talent_pos: '2,3', inlaid: 1 },
    { talent_id: 9, talent_type: 3, talent_pos: '3,1', career_id: 2 },
  ],
  cfg_talentGrade: [
    ...levels(ROOT, [1, 2, 3]),
    ...levels(BRANCH, [1], { front_talent: [ROOT, 2], total_points: 3 }),
    ...levels(MOMENT, [1], { trigger_types: [1, 2], trigger_detail: [['first'], ['second']] }),
    ...levels(BLOW, [1], { skill_id: [500, 600] }),
  ],
  cfg_talentStone: [stone(EMBER), stone(OAK), stone(FOREIGN, 1, 2), stone(HUM, 2)],
  cfg_stoneSuit: [{ suit_id: 1, suit_name: '', suit_stones: [EMBER, OAK], attributes_2pieces: [[HP, 1000]] }],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
});

/** Sets up a player with a hero of the given level and with stones and tickets in the bag. */
async function begin(level: number, ...items: readonly (readonly [kind: number, count: number])[]) {
  const { player } = client;
  const [hero] = heroesOf(player);
  // The level decides the talent points: in these tests a hero of level 5 has five and one of
  // level 1 has one.
  hero!.level = level;
  giveItems(player, items);
  const { model } = m.nature_m;
  model.hid = hero!.id;
  await refresh();
  return { player, hid: hero!.id, model };
}

/** Refetches stones and talents and waits for the replies. */
async function refresh(): Promise<void> {
  const { model } = m.nature_m;
  await model.bagReq();
  await model.getMsg();
}
/** Waits for a change and what follows it, and returns whether the server accepted it. */
async function does(change: Promise<boolean>): Promise<boolean> {
  // The refetch happens after a refusal too, so later checks read the server's state in both
  // cases.
  const isAccepted = await change;
  await refresh();
  return isAccepted;
}
const learn = (talentId: number): Promise<boolean> =>
  does(m.nature_m.model.learnNature(m.nature_m.model.hid, talentId, false));
const health = async (): Promise<number> => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === HP)!.att_value;
};
/**
 * Takes the first stone of the kind in the bag. The call throws if there is none, so a test must
 * have put one there.
 */
const stoneOf = (kind: number) => m.nature_m.getGemInBag(0, false).get(kind)![0]!;

test('talents cost points and can require others, and a ticket resets them all', async () => {
  // New players start with a time-limited ticket.
  const { hid, model } = await begin(5, [TICKET, 1], [EMBER, 1]);
  // These are called without their object below, so they must not depend on being called as
  // methods.
  const { canLearn, nextLevel, getTalentPoint, getTalentTotalPoint } = m.nature_m;
  const before = await health();
  // BRANCH fails because ROOT is not learned, and talent 9 because of its class.
  expect([canLearn(ROOT, 1), canLearn(BRANCH, 1), await learn(BRANCH), await learn(9)]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect([await learn(ROOT), await learn(ROOT), await learn(BRANCH)]).toEqual([true, true, true]);
  // The three steps cost 1 + 2 + 1 = 4 of the five points. A level's health replaces that of the
  // level before, so ROOT gives 20 and BRANCH 10.
  expect([getTalentPoint(), getTalentTotalPoint(), (await health()) - before]).toEqual([1, 4, 30]);
  // ROOT has a third level that the one remaining point cannot pay for, while BRANCH has no second
  // level at all.
  expect([nextLevel(ROOT), canLearn(ROOT, 3), nextLevel(BRANCH)], 'the last level costs three').toEqual([
    3,
    false,
    undefined,
  ]);
  // Inlaid before the reset to show that the reset also returns the stone to the bag.
  expect(await does(model.mount(hid, ROOT, stoneOf(EMBER), StoneChange.inlay))).toBe(true);

  expect(await does(model.resetNature(hid))).toBe(true);
  expect([getTalentPoint(), await health(), m.nature_m.getGemNumInBag(EMBER)]).toEqual([5, before, 1]);
  const tickets = () => [TICKET, SHORT_TICKET].map((kind) => m.bag_m.getNumByTabId(kind));
  // The refetch covers stones and talents but not ticket counts, so these are polled until they
  // arrive.
  await vi.waitFor(() => expect(tickets(), 'the one that runs out goes first').toEqual([1, 0]));
});

test('a slot takes stones that fit it and the hero, each kind once, and a suit of stones adds a bonus', async () => {
  const { hid, model } = await begin(9, [EMBER, 2], [OAK, 1], [FOREIGN, 1], [HUM, 1]);
  for (const talent of [ROOT, ROOT, BRANCH]) await learn(talent);
  const before = await health();
  const set = (talent: number, kind: number, change: StoneChange = StoneChange.inlay) =>
    does(model.mount(hid, talent, stoneOf(kind), change));
  // HUM is missing because of its stone type and FOREIGN because of its class.
  expect(m.nature_m.fittingGems(3, 1).map(([kind]) => kind)).toEqual([EMBER, OAK]);
  expect([await set(ROOT, HUM), await set(ROOT, FOREIGN), await set(ROOT, EMBER)]).toEqual([false, false, true]);
  // A second EMBER is in the bag, but the hero already wears that kind in another slot. The health
  // gain is that of one stone.
  expect([await set(BRANCH, EMBER), (await health()) - before]).toEqual([false, 100]);
  expect(m.nature_m.fittingGems(3, 1).map(([kind]) => kind)).toEqual([OAK]);
  // Two stones give 200, and the completed pair adds the suit's 1000.
  expect([await set(BRANCH, OAK), (await health()) - before, m.nature_m.getEquipSuitNum(1)]).toEqual([true, 1200, 2]);
  expect(client.toast).toHaveBeenCalledWith('镶嵌成功');
  // Passes 0 as the stone id and still gets the EMBER back, so the talent alone settles which
  // stone is removed.
  expect(await does(model.unmount(hid, ROOT, 0))).toBe(true);
  // The suit bonus goes with the stone, which leaves the 100 of OAK.
  expect([(await health()) - before, m.nature_m.getGemNumInBag(EMBER)]).toEqual([100, 2]);
});

test('an effect is inactive until its condition is chosen', async () => {
  const { player, hid, model } = await begin(5);
  for (const talent of [MOMENT, BLOW]) await learn(talent);
  // The class's own skills have ids from 10000 on.
  const skills = () =>
    warHeroes(player)[0]!
      .p_skill_items!.map(({ cfg_skill_id = 0 }) => cfg_skill_id)
      .filter((id) => id < 10_000);
  expect(await does(model.setTriggerEff(hid, BLOW, 700)), 'not offered').toBe(false);
  expect(await does(model.setTriggerEff(hid, BLOW, 600))).toBe(true);
  // Skill 600 is accepted and no longer among the effects on offer, yet the hero takes no skill
  // into battle while the condition is unset.
  expect([skills(), m.nature_m.effectsOf(BLOW), m.nature_m.getTriggerCond(BLOW)]).toEqual([[], [500], undefined]);
  // The talent lists the conditions 1 and 2, so 3 is refused.
  expect(await does(model.setTriggerType(hid, MOMENT, 3))).toBe(false);
  expect(await does(model.setTriggerType(hid, MOMENT, 2))).toBe(true);
  // With condition 2 chosen, effect 600 appears among the hero's battle skills as 602.
  expect([skills(), m.nature_m.getTriggerCond(BLOW)]).toEqual([[602], 'second']);
});

test('spare stones can be decomposed to shards, but one of each kind stays', async () => {
  const { model } = await begin(1, [EMBER, 4], [OAK, 3]);
  const decompose = async (...counts: readonly (readonly [kind: number, count: number])[]) => {
    // The request is built from this map, so counts from an earlier call must go first.
    model.dec_map.clear();
    for (const [kind, count] of counts) model.dec_map.set(kind, count);
    return does(model.decReq());
  };
  // An empty selection is refused, and so is one that would use up all four stones. Three of four
  // and two of three leave one each.
  expect([await decompose(), await decompose([EMBER, 4]), await decompose([EMBER, 3], [OAK, 2])]).toEqual([
    false,
    false,
    true,
  ]);
  expect(model.stone_list.map(({ gemstone_id }) => gemstone_id.length)).toEqual([1, 1]);
  // Three stones give 11 shards each, and two give 12 each.
  expect(m.YMain.getMoney(TopCoinType.nature)).toBe(57);
});

test('several changes in a row cause one refresh, and heroes with free points get a red dot', async () => {
  const { hid, model } = await begin(1);
  // Let the refresh scheduled by the login run first.
  frame(2100);
  // Installed after the login refresh has run, so that its requests are not counted.
  const request = vi.spyOn(m.netMgr, 'request2');
  const sentIds = () =>
    request.mock.calls.map(([id]) => Number(id)).filter((id) => id === TalentMsg.list || id === TalentMsg.stoneBag);
  m.nature_m.checkRed();
  frame(1900);
  // The second call restarts the delay. At 3800 ms after the first call nothing has been sent, and
  // the requests go out between 1900 and 2100 ms after the second.
  m.nature_m.checkRed();
  frame(1900);
  expect(sentIds()).toEqual([]);
  frame(200);
  expect(sentIds()).toEqual([TalentMsg.stoneBag, TalentMsg.list]);
  m.nature_m.onHeroDotUpdate();
  frame(1100);
  // The hero's single point is enough for the first level of ROOT, hence the dot.
  expect([model.dotHeros, m.nature_m.showNatureDot()]).toEqual([[hid], true]);

  await learn(ROOT);
  m.nature_m.onHeroDotUpdate();
  frame(1100);
  expect(model.dotHeros, 'no points are left').toEqual([]);
});

test('a stone that a hero has already lights no red dot, whoever is on the page', async () => {
  const { hid, model } = await begin(9, [EMBER, 2]);
  // The third step opens BRANCH, whose slot stays empty while a spare EMBER lies in the bag.
  for (const talent of [ROOT, ROOT, BRANCH]) await learn(talent);
  await does(model.mount(hid, ROOT, stoneOf(EMBER), StoneChange.inlay));
  // Clears the current hero, so the result can be right only if lacksGem goes by the hero passed
  // to it.
  model.hid = 0;
  expect(m.nature_m.lacksGem(m.st.table.cfg_talent.row(BRANCH)!, hid)).toBe(false);
});
