/*
 * Sends hero requests from a client to a test server and checks replies, pushed messages and
 * result codes. Each test starts its own server through `enterWithHero`, so nothing carries over
 * between them. `ask` yields the reply, while `try` yields a code, which is 1 when the request is
 * accepted.
 */
import { expect, test } from 'vitest';
import { winStage } from '#server/features/stageProgress';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { BagMsg, GrowthMsg, HeroMsg, type Pt_AttList, type Pt_WarHeroAtt, StageMsg } from '#src/proto';

/**
 * Gives undefined for a missing attribute, so the comparison fails instead of the lookup throwing.
 */
const attribute = (list: readonly Pt_AttList[], id: number) => list.find(({ att_id }) => att_id === id)?.att_value;

async function enterWithHero(rows?: FixtureRows) {
  const server = await startTestServer(rows);
  const client = await server.enter('ann');
  const [hero] = (await client.login('ann')).role_info!.hero_list;
  return { ...server, client, hid: hero!.id };
}

test('attributes depend on class and level, and the leader is last in the team list', async () => {
  const { client, hid } = await enterWithHero();
  await client.ask(HeroMsg.createRoleProto, { hero_id: 2 });
  const { war_heros } = await client.ask(StageMsg.getWarHeroAtt, { id: 1 });
  expect(war_heros.map(({ heroatt }) => heroatt.hero_id)).toEqual([2, 1]);
  const [doctor, leader] = war_heros as [Pt_WarHeroAtt, Pt_WarHeroAtt];
  expect(attribute(doctor.heroatt.att_list, 11003)).toBe(90);
  expect(leader).toMatchObject({ heroatt: { hid, index_id: 1 }, skill_items: [{ cfg_skill_id: 10101, lvl: 1 }] });
  expect(attribute(leader.heroatt.att_list, 11003)).toBe(110);
  expect(attribute(leader.heroatt.att_list, 11023)).toBe(5);
});

test('a level-up costs experience and stops at the highest level', async () => {
  const { client, hid } = await enterWithHero();
  // The pool starts empty, so `buyLevel` refuses for lack of experience.
  expect(await client.try(HeroMsg.RoleUpateRankProto, { hid })).toBe(24);
  const potion = (await client.pushed(BagMsg.FirstBagStorageProto)).bag_msg.find(({ base_id }) => base_id === 200104)!;
  // The refused use must take no potions, or the next request could not succeed.
  expect(await client.try(BagMsg.useItem, { id: potion.id, use_num: 9 })).toBe(22);
  expect(await client.try(BagMsg.useItem, { id: potion.id, use_num: 3 })).toBe(1);
  expect(await client.ask(HeroMsg.RoleUpateRankProto, { hid })).toMatchObject({
    exper_pool: 50,
    hero_info: { hid, grade: 2 },
  });
  const { hero_att_list } = await client.pushed(HeroMsg.RolesAttrValuesProto);
  // It was 110 at level 1 in the test above. The pushed list has 120 because `raiseLevel` changes
  // the level before it computes attributes.
  expect(attribute(hero_att_list[0]!.att_list, 11003)).toBe(120);
  // `buyLevel` looks for the next level before it looks at the pool, so the answer differs from
  // the first refusal.
  expect(await client.try(HeroMsg.RoleUpateRankProto, { hid })).toBe(27);
});

test('a hero can be renamed, but not to a long or forbidden name', async () => {
  const { client, hid } = await enterWithHero();
  expect(await client.try(HeroMsg.ChangeRoleNameProto, { hid, hero_name: '一二三四五六' })).toBe(13);
  expect(await client.try(HeroMsg.ChangeRoleNameProto, { hid, hero_name: '管理员' })).toBe(14);
  // The name is acceptable here, so the refusal comes from the unknown hero id.
  expect(await client.try(HeroMsg.ChangeRoleNameProto, { hid: 5, hero_name: '铁柱' })).toBe(16);
  expect(await client.try(HeroMsg.ChangeRoleNameProto, { hid, hero_name: '铁柱' })).toBe(1);
  // A second login shows that the name was kept, not just accepted.
  expect((await client.login('ann')).role_info?.hero_list[0]?.hero_name).toBe('铁柱');
});

test('the team accepts new heroes only as far as the tables allow', async () => {
  const { client, game } = await enterWithHero({ cfg_roleunlock: [{ id: 2, lvl_num: 1 }] });
  // `checkNextHero` compares 0 cleared stages with the 1 that the row above asks for.
  expect(await client.try(HeroMsg.createRoleProto, { hero_id: 2 }), 'no stage is won').toBe(40);
  winStage(game.worlds.get(1)!.playerByName('ann')!);
  expect(await client.try(HeroMsg.createRoleProto, { hero_id: 9 })).toBe(15);
  expect(await client.ask(HeroMsg.createRoleProto, { hero_id: 2 })).toMatchObject({
    hero_msg: { hero_id: 2, index_id: 2 },
  });
  // The table has no row for a third hero, which is refused before the class is looked at.
  expect(await client.try(HeroMsg.createRoleProto, { hero_id: 1 })).toBe(17);
  expect((await client.ask(GrowthMsg.CS_GET_ROLE_UNLOCK, {})).role_info).toMatchObject([
    { roel_id: 1 },
    { roel_id: 2 },
  ]);
});
