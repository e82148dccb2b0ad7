/*
 * Tests tactics against a client with the small tables below, so that costs and bonuses can be
 * worked out by hand. The first two tests call `begin` for books and an unlocked feature, send
 * requests through `proxy`, and wait until toasts or the cache show the outcome. The first also
 * reads attack and skills back from the server's side. The last two need no player setup: they
 * query the cache by table row, or feed it a server list directly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import { warHeroes } from '#server/features/heroes/attributes';
import type { FixtureRows } from '#src/config/fixture';
import { LanguageId } from '#src/config/LanguageId';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient } from '#src/game/testClient';
import { HeroMsg } from '#src/proto';
import { sortTactics } from './sortTactics';
import { ETacTicsState } from './TacTicsControl';
import type { TacTicsInfo } from './TacTicsInfo';

const [BOOK, ATTACK] = [9001, 11009];
const [WEDGE, WALL, NET] = [1, 2, 3];

/** Each level costs one more book. `rows` define the skills of the levels. */
const tactic = (type: number, ...rows: readonly Partial<Tables['cfg_tactics']>[]): Partial<Tables['cfg_tactics']>[] =>
  rows.map((row, index) => ({
    id: 100 * type + index + 1,
    name: `${type}`,
    type,
    icon: '',
    lv: index + 1,
    stuff: [[BOOK, type + index]],
    attribute_all: [[ATTACK, 10 * (index + 1)]],
    ...row,
  }));

/**
 * Only WEDGE has several levels: 2 adds skill 50 at position 1, 3 adds skill 60 for all heroes,
 * and 4 raises only skill 50. The texts equal their keys, so toasts can be checked by key.
 */
const rows: FixtureRows = {
  cfg_functionopen: [],
  cfg_general: [{ id: 1, value: 40 }],
  cfg_item: [{ id: BOOK, overlay_num: 99 }],
  cfg_language: Object.entries(LanguageId).flatMap(([text, id]) =>
    text.startsWith('TACTICS') ? [{ id, zh: text }] : [],
  ),
  cfg_tactics: [
    ...tactic(
      WEDGE,
      {},
      { skill_add: [[1, 50]], skill_add_lv: 1 },
      { skill_add: [[1, 50]], skill_add_lv: 1, all_skill: [60], all_skill_lv: 1 },
      { skill_add: [[1, 50]], skill_add_lv: 2, all_skill: [60], all_skill_lv: 1 },
    ),
    ...tactic(WALL, {}),
    ...tactic(NET, {}),
  ],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
});

/** Sets up a player with tactics unlocked and the given number of books. */
async function begin(books: number) {
  const { player } = client;
  giveItems(player, [[BOOK, books]]);
  // The books are given on the server's side, so wait until the client's bag has them before
  // anything depends on their number.
  await vi.waitFor(() => expect(m.bag_m.getBagNumByItemId(BOOK)).toBe(books));
  await client.unlock(400401);
  const { cache, proxy } = m.tacTics;
  return { player, cache, proxy, hid: m.role_m.getRolesArr()[0]!.h_id };
}
/**
 * Asks for the current value instead of reading a cached one. Tests compare differences, so the
 * hero's own attack drops out.
 */
const attack = async (): Promise<number> => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === ATTACK)?.att_value ?? 0;
};
/**
 * Earlier toasts match too, so within one test each awaited key has to be new.
 */
const expectToast = (text: keyof typeof LanguageId) =>
  vi.waitFor(() => expect(client.toast).toHaveBeenCalledWith(text));

test('an unlocked tactic is used at once, and its levels and positions strengthen the heroes', async () => {
  const { player, cache, proxy, hid } = await begin(5);
  const states = () => [WEDGE, WALL, NET].map((type) => cache.getState(type));
  const before = await attack();
  expect(states()).toEqual(Array.from({ length: 3 }, () => ETacTicsState.CAN_ACT));

  // Equal ids unlock a tactic at its first level; (101, 102) below raises it from level 1 to 2.
  proxy.upgradeReq(101, 101);
  await expectToast('TACTICS_POS_UP');
  await vi.waitFor(() => expect(cache.getPosHero(101, 1)).toBe(hid));
  expect([cache.isAct(WEDGE), (await attack()) - before]).toEqual([true, 10]);
  proxy.upgradeReq(101, 102);
  await expectToast('TACTICS_POS_UPGRADE');
  // The bonus is 20 and not 10 + 20, because a level's attributes replace those of the level
  // before. The books went from 5 to 4 to 2.
  expect([(await attack()) - before, m.bag_m.getBagNumByItemId(BOOK)]).toEqual([20, 2]);
  // The class's own skills have ids from 10000 on.
  const skills = () =>
    warHeroes(player)[0]!
      .p_skill_items!.map(({ cfg_skill_id = 0 }) => cfg_skill_id)
      .filter((id) => id < 10_000);
  expect(skills()).toEqual([50]);
  // The 2 books left pay for WALL, which costs 2, but not for NET or for WEDGE's third level,
  // which cost 3 each.
  expect(states()).toEqual([ETacTicsState.ACT, ETacTicsState.CAN_ACT, ETacTicsState.NO_ACT]);
  expect([WEDGE, WALL, NET].map((type) => cache.getTacticsRedState(type))).toEqual([false, true, false]);

  proxy.changePosReq(102, 1, 3);
  await expectToast('TACTICS_POS_SWAP');
  // Row 102 ties skill 50 to position 1, so the hero loses it at position 3. An empty position
  // reads as 0.
  expect([cache.getPosHero(102, 1), cache.getPosHero(102, 3), skills()]).toEqual([0, hid, []]);
  proxy.upgradeReq(201, 201);
  await expectToast('TACTICS_POS_UNLOCK');
  await client.idle();
  expect([cache.isAct(WEDGE), cache.isAct(WALL)], 'the new one is in use').toEqual([false, true]);
  // WALL took the last 2 books, so this upgrade for 3 must fail and leave WEDGE at 102.
  proxy.upgradeReq(102, 103);
  await vi.waitFor(() => expect(client.showTip, 'too few books').toHaveBeenCalled());
  expect(cache.getTacticsByType(WEDGE)?.tacticsId).toBe(102);
});

test('a hero cannot be moved to its own position or to an invalid one', async () => {
  const { proxy } = await begin(1);
  // Spying starts after `begin`, so the requests of the setup don't count.
  const request = vi.spyOn(m.netMgr, 'request');
  proxy.changePosReq(101, 2, 2);
  proxy.changePosReq(101, 2, 0);
  expect(client.toast.mock.calls).toEqual([['TACTICS_SKILL_SANME_POS'], ['TACTICS_SKILL_SANME_POS']]);
  expect(request).not.toHaveBeenCalled();
});

test('the level that unlocks a skill and the one that upgrades it are found in the table', () => {
  const { cache } = m.tacTics;
  const levels = [1, 2, 3, 4].map((lv) => m.st.getTacticsByLv(WEDGE, lv)!);
  const [first, second, third] = levels;
  const lvOf = (row: Tables['cfg_tactics'] | undefined) => row?.lv;
  expect([lvOf(cache.getSkillTactics(101)), lvOf(cache.getSkillTacticsNext(third!))]).toEqual([3, undefined]);
  // Level 3 repeats skill 50 at level 1 and is passed over; level 4 raises it to 2.
  expect([lvOf(cache.getPosSkillTactics(101, 1)), lvOf(cache.getPosSkillTacticsNext(second!, 1))]).toEqual([2, 4]);
  expect([cache.getPosSkillId(first!, 1), cache.getPosSkillTactics(101, 2)]).toEqual([0, undefined]);
});

test("the tactics in the server's list are unlocked, and an empty list locks them all", () => {
  const { cache } = m.tacTics;
  const names = (list: readonly TacTicsInfo[]) => list.map(({ cfg_tac }) => cfg_tac.type);
  vi.spyOn(m.bag_m, 'getBagNumByItemId').mockReturnValue(2);
  const pos_info = [{ pos_id: 1, hero_id: 7 }];
  // No row has the id 999; the list must still be accepted with it.
  cache.updateInfo(
    [
      { tactics_id: 301, pos_info },
      { tactics_id: 999, pos_info },
    ],
    301,
  );
  expect(cache.tacAct?.cfg_tac.type).toBe(NET);
  cache.checkTacticsRed();
  expect([cache.isShowRed, cache.getTacticsRedState(NET)], 'no level follows').toEqual([true, false]);
  const list = cache.getAllType();
  // WALL ranks -1 as the selected one, WEDGE 0 as unlockable and NET 1 as unlocked.
  sortTactics(list, cache.getTacticsByType(WALL)!);
  expect(names(list), 'the selected one, then what can be unlocked').toEqual([WALL, WEDGE, NET]);
  cache.updateInfo([], 301);
  expect([cache.tacAct, cache.getTacticsByType(NET)?.info_tac]).toEqual([undefined, undefined]);
});
