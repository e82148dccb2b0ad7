/*
 * Checks that saves in older forms still load and that players lose nothing they had in them. All
 * tests but the one about the box's income go through reload: ann plays on one server, her live
 * states are put back into an older form by hand, and a snapshot of that game is restored on a
 * second server. The tests then look at the restored states or let ann enter the second server and
 * ask. Both servers of a reload share the same content, so differences come from the conversion.
 */
import { expect, test } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import { seasonOf } from '#server/features/arena/season';
import type { Stack } from '#server/features/bag/Store';
import { freeUses } from '#server/features/challenges';
import { rivalsOf } from '#server/features/duels/rivals';
import { scoreOf } from '#server/features/equipment/pieces';
import type { DungeonRecord } from '#server/features/experienceDungeon';
import { heroesOf } from '#server/features/heroes/Hero';
import { assistantsOf } from '#server/features/heroes/lineUp';
import { addHero } from '#server/features/heroes/team';
import { sendMail } from '#server/features/mails';
import { vipStateOf } from '#server/features/vip/grades';
import { readContent } from '#server/game/content';
import { keptStates } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { startTestServer, type TestClient } from '#server/testServer';
import { EquipPart } from '#src/config/itemKinds';
import {
  ArenaMsg,
  BagMsg,
  ExpDungeonMsg,
  GroupArenaMsg,
  GuildBoxMsg,
  GuildMsg,
  MailMsg,
  RatingMsg,
  StageMsg,
  TowerMsg,
  TrialMsg,
} from '#src/proto';
import { restore, snapshot } from './snapshot';

/**
 * GM commands must be allowed, since reload develops ann by one.
 */
const pack = { ...readContent('public'), allowsGm: true };

type Server = Awaited<ReturnType<typeof startTestServer>>;
type Saved = Map<string, unknown>;

/**
 * Each server has a Player object of its own for ann, so she is looked up anew in the game at
 * hand.
 */
const annOf = ({ game }: Server): Player => game.worlds.get(1)!.playerOfAccount('ann')!;

/** Lets a developed player play, gives her states an older form, and loads the save on another server. */
async function reload(age: (saved: Saved, ann: Player) => void, play?: (client: TestClient) => Promise<unknown>) {
  const before = await startTestServer({}, pack);
  const client = await before.enter('ann');
  await client.gm('develop');
  await play?.(client);
  const saved = keptStates.get(annOf(before))!;
  // Aging comes after play and right before the snapshot, so no request on the first server meets
  // the older form. It changes the live map, which is what the snapshot reads.
  age(saved, annOf(before));
  const text = snapshot(before.game);
  const after = await startTestServer({}, pack);
  restore(after.game, text);
  // The enter, game and clock that tests get from here belong to the second server. The first is
  // not handed out.
  return { ...after, ann: annOf(after), saved: keptStates.get(annOf(after))! };
}

test('challenges that were bought before an update are still there after it', async () => {
  const buyEach = async (client: TestClient): Promise<number[]> => {
    const left: number[] = [];
    for (const buy of [
      TowerMsg.buyChallenge,
      ExpDungeonMsg.buyChallenge,
      ArenaMsg.REQ_BUY_CHALLENGE_NUM,
      TrialMsg.REQ_BUY_CHALLENGE_COUNT,
      GroupArenaMsg.buyChallenge,
      RatingMsg.buyChallenge,
    ] as const) {
      const reply = await client.ask(buy, {});
      // The replies name the number of challenges left differently, so whichever field is there is
      // taken.
      left.push('total_innum' in reply ? reply.total_innum : reply.challenge_num);
    }
    return left;
  };
  let before: number[] = [];
  const { enter } = await reload(
    // Only the purchases were counted.
    (saved) => {
      // A Map allows entries to be deleted while its keys are walked.
      for (const name of saved.keys()) if (name.endsWith('.extra')) saved.delete(name);
    },
    async (client) => {
      before = await buyEach(client);
    },
  );
  // Buying once more must leave one more than the first purchase did. If 4 were left before, 5 are
  // expected now; a lost purchase would give 4 again.
  expect(await buyEach(await enter('ann'))).toEqual(before.map((left) => left + 1));
});

// Two bought and one granted make three extra uses. Three uses beyond the free ones leave 0, one
// leaves 2, and a player who still has a free use (-1) keeps all 3 with none spent.
test.each([
  { beyondFree: 3, extra: { count: 0, spent: 3 } },
  { beyondFree: 1, extra: { count: 2, spent: 1 } },
  { beyondFree: -1, extra: { count: 3, spent: 0 } },
])('of three extra uses, those are left that were not used: $extra.count', async ({ beyondFree, extra }) => {
  // The far end keeps the state from running out before it is converted.
  const day = (count: number) => ({ state: { count }, until: Number.MAX_SAFE_INTEGER });
  const { saved } = await reload((old, ann) => {
    for (const [name, freeOf] of freeUses) {
      old.delete(`${name}.extra`);
      old.set(`${name}.usedToday`, day(freeOf(ann) + beyondFree));
      old.set(`${name}.boughtToday`, day(2)).set(`${name}.grantedToday`, day(1));
    }
  });
  // With an empty or nearly empty freeUses, the loop below would pass without checking much.
  expect(freeUses.size).toBeGreaterThan(5);
  for (const name of freeUses.keys()) expect(saved.get(`${name}.extra`), name).toEqual(extra);
});

test('a mail whose row is gone keeps its text', async () => {
  const { enter } = await reload((_, ann) => sendMail(ann, { template: 148, items: [[200102, 1]] }));
  const { mail_list } = await (await enter('ann')).ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  // Sent with a template and no title, the mail must come back with config_id 0 and its title
  // spelled out.
  expect(mail_list.at(-1)).toMatchObject({ config_id: 0, title: ['未开启的宝箱'] });
});

test('currencies among the items are paid into the purse, once', async () => {
  const [POINTS, CONTRIBUTION] = [6, 4];
  const add = (saved: Saved, place: string, kind: number, count: number): void => {
    const stacks = (saved.get('bag.stacks') as Record<string, Map<number, object>>)[place]!;
    // The size grows with each added stack, so the ids differ: in a place with 5 stacks, the next
    // ones get -6 and -7.
    const id = -1 - stacks.size;
    stacks.set(id, { id, kind, count });
  };
  const amounts = ({ role_info }: Awaited<ReturnType<TestClient['login']>>) =>
    [CONTRIBUTION, POINTS].map((kind) => role_info!.asset.find(({ asset_type }) => asset_type === kind)?.asset_num);
  let before: unknown[] = [];
  const first = await reload(
    (saved) => {
      // These 130 single stacks and the one in the storage make the 131 that the purse must gain,
      // next to 2 points.
      for (let i = 0; i < 130; i++) add(saved, 'bag', CONTRIBUTION, 1);
      add(saved, 'bag', POINTS, 2);
      add(saved, 'storage', CONTRIBUTION, 1);
    },
    async (client) => {
      before = amounts(await client.login('ann'));
    },
  );
  // Saves and loads the converted game again. Were the currencies still among the items, they
  // would be paid a second time here.
  const second = await startTestServer({}, pack);
  restore(second.game, snapshot(first.game));
  for (const { enter } of [first, second]) {
    const client = await enter('ann');
    expect(amounts(await client.login('ann'))).toEqual([Number(before[0]) + 131, Number(before[1]) + 2]);
    // The word boundary keeps a longer id that begins with 4 or 6, such as 40, from matching.
    expect(JSON.stringify(await client.pushed(BagMsg.FirstBagStorageProto))).not.toMatch(/"base_id":[46]\b/);
  }
});

test('a save from before the income was added up in the box keeps it', async () => {
  const old = await startTestServer();
  const client = await old.enter('ann');
  old.clock.now += 600_000;
  const { arward_exp } = await client.ask(StageMsg.hangUpAward, {});
  // The older form is made in the text itself: the fields from exp up to rate give way to moreExp.
  // The lazy match stops at the first rate that follows.
  const text = snapshot(old.game).replace(/"exp":\d+,"gold":\d+,"stage":.*?,"rate"/, '"moreExp":25,"rate"');
  const { game, enter, clock } = await startTestServer();
  restore(game, text);
  // The same ten minutes pass as on the first server, so the 25 on top can only come from moreExp.
  clock.now += 600_000;
  expect((await (await enter('ann')).ask(StageMsg.hangUpAward, {})).arward_exp).toBe(arward_exp + 25);
});

test('the wounds of an assistant become those of his position', async () => {
  const wounds = new Map<unknown, number>();
  const { ann, saved } = await reload((old, before) => {
    const assistant = addHero(before, 1);
    const { slots, active } = assistantsOf(before);
    // The assistant stands in the second position, index 1, both in the slots and among the active
    // ones.
    slots[1] = active[1] = assistant.id;
    wounds.set(assistant.id, 0.2).set(heroesOf(before)[0]!.id, 0.7);
    old.set('exploration.run', { state: { health: wounds }, until: Number.MAX_SAFE_INTEGER });
  });
  const { state } = saved.get('exploration.run') as { readonly state: { readonly health: typeof wounds } };
  const [first, second] = heroesOf(ann);
  // The map must hold exactly these two entries: 0.2 has moved from the assistant's id to that of
  // the second hero, and 0.7 stays with the first.
  expect(state.health).toEqual(
    new Map([
      [first!.id, 0.7],
      [second!.id, 0.2],
    ]),
  );
});

test('equipment in the idle box is found with attributes, and what had melted reaches the furnace', async () => {
  const kind = equipmentId(EquipPart.Mecha, 3);
  const state = (saved: Saved, name: string) => saved.get(name) as Record<string, unknown>;
  let before = 0;
  const { ann, saved } = await reload((old) => {
    before = state(old, 'equipment.furnace').exp as number;
    // One entry with a count of 2 must become two separate pieces, each with a score above 0. The
    // 5 of meltExp must turn up in the furnace on top of what it held.
    Object.assign(state(old, 'hangUp.box'), { goods: [[kind, 2]], pieces: undefined, meltExp: 5 });
  });
  const { goods, pieces } = state(saved, 'hangUp.box') as { goods: unknown[]; pieces: Stack[] };
  expect(goods).toEqual([]);
  expect(pieces.map((piece) => [piece.kind, scoreOf(ann.game, piece) > 0])).toEqual([
    [kind, true],
    [kind, true],
  ]);
  expect(state(saved, 'equipment.furnace').exp).toBe(before + 5);
});

test("an experience dungeon's record counts for one challenge", async () => {
  const { saved } = await reload((old, ann) => {
    // Grades count from 0, so the last of 16 rows would be grade 15.
    vipStateOf(ann).grade = ann.game.tables.cfg_viplv.rows.size - 1;
    old.set('experienceDungeon.record', { enteredAt: 0, best: 1000, extra: 0 });
  });
  const { bestRun } = saved.get('experienceDungeon.record') as DungeonRecord;
  // The old best of 1000 must shrink to a share of it, but not vanish.
  expect(bestRun).toBeLessThan(1000);
  expect(bestRun).toBeGreaterThan(0);
});

test("of a day's guild boxes, those that were taken before an update are counted after it", async () => {
  const { enter } = await reload(
    (saved) => {
      // The box taken during play has left a key in this map. The older form holds that key alone,
      // without the map.
      const [taken] = [...(saved.get('guild.boxesTaken') as Map<number, number>).keys()];
      saved.delete('guild.boxesTaken');
      saved.set('guild.days', { taken, served: 0 });
    },
    async (client) => {
      await client.ask(GuildMsg.CS_GUILD_CREATE, { faction_name: '晨星' });
      const { state_list } = await client.ask(GuildBoxMsg.list, {});
      await client.ask(GuildBoxMsg.take, { uuid: state_list[0]!.uuid });
    },
  );
  const ann = await enter('ann');
  expect((await ann.ask(GuildBoxMsg.list, {})).put_num).toBe(1);
  await ann.ask(GuildMsg.CS_GUILD_DIS, {});
  const { faction_list } = await ann.ask(GuildMsg.CS_GUILD_LIST_INFO, {});
  // Ann needs another guild that she can join at once, to show that the count of 1 stays with her
  // and not with the guild she left.
  const { faction_id } = faction_list.find(({ apply_state, faction_lv }) => apply_state === 1 && faction_lv < 4)!;
  await ann.ask(GuildMsg.CS_GUILD_APPLY, { faction_id });
  expect((await ann.ask(GuildBoxMsg.list, {})).put_num).toBe(1);
});

test('arena bots that have won fights around the clock fall back to where they would be now', async () => {
  const { ann } = await reload((_, { world }) => {
    const season = seasonOf(world);
    // The season belongs to the world, so it is changed there and not among ann's states. The
    // snapshot holds both.
    for (const rival of rivalsOf(world)) Object.assign(season.entryOf(rival), { score: 20_000, goal: undefined });
    Object.assign(season, { climbed: undefined, botsFrom: undefined });
  });
  const season = seasonOf(ann.world);
  const [best] = season.ranking;
  // From 20,000, even the best of the ranking must have dropped below 7000 after loading.
  expect(season.entryOf(best!).score).toBeLessThan(7000);
  expect(season.placeOf(ann)).toBe(0);
});
