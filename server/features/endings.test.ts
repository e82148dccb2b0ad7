/*
 * Runs a test server on a clock that the tests set by hand, and checks what a player gets when a
 * reward, a season or a title reaches its end. `start` gives a test its own server and player,
 * whose state is then brought to the wanted point by messages or by writing to it directly.
 * `mailsAt` crosses the moment of the end and returns the mails that came with it, as the client's
 * mail list shows them.
 */
import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { passSecond } from '#server/game/moments';
import { startTestServer } from '#server/testServer';
import { nextGameDay } from '#src/config/gameDay';
import { ArenaMsg, DailyTaskMsg, EpithetMsg, LevelAwardMsg, MailMsg, PrayMsg, RaceMsg, ShopMsg } from '#src/proto';
import { seasonOf } from './arena/season';
import { giveTitle } from './titles';

const DAY = 86_400_000;
const pack = { ...readContent('public'), allowsGm: true };

async function start() {
  const server = await startTestServer({}, pack);
  const client = await server.enter('ann');
  await client.gm('develop');
  const player = server.game.worlds.get(1)!.playerOfAccount('ann')!;
  const moveTo = (time: number): void => {
    server.clock.now = time;
    passSecond(server.game);
  };
  return {
    ...server,
    client,
    player,
    moveTo,
    /** Returns the titles of the mails that arrive when the clock reaches a time. */
    async mailsAt(time: number) {
      // A mail without a title text goes by its config_id, which is why the arena tests expect the
      // number 45.
      const titles = async () => {
        const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
        return mail_list.map(({ config_id, title: [title] }) => title ?? config_id);
      };
      // Mails due earlier arrive first and are not counted. The slice below relies on new mails
      // standing at the end of the list.
      moveTo(time - 1000);
      const before = await titles();
      // Steps to the end and two seconds past it, so that a mail sent just after the end is found
      // too.
      for (const second of [0, 1, 2]) moveTo(time + 1000 * second);
      return (await titles()).slice(before.length);
    },
  };
}

test('prizes that are still in the wish storage come by mail when the wishing well closes', async () => {
  const { client, clock, mailsAt } = await start();
  const { start_time, end_time } = await client.ask(PrayMsg.info, {});
  expect(end_time - start_time).toBe((14 * DAY) / 1000);
  clock.now = (end_time - 3600) * 1000;
  expect(await client.try(PrayMsg.pray, { times: 10 })).toBe(1);
  expect(await mailsAt(end_time * 1000)).toContain('许愿机');
  expect(await mailsAt(end_time * 1000 + 9000)).toEqual([]);
});

type Started = Awaited<ReturnType<typeof start>>;

/** By the mail's title: reaches a reward without claiming it, and returns when its time is over. */
const unclaimed: Record<string, (started: Started) => Promise<number>> = {
  日常任务: async ({ client, clock }) => {
    await client.ask(DailyTaskMsg.list, {});
    return nextGameDay(clock.now);
  },
  竞技场每日: async ({ client, player, clock }) => {
    seasonOf(player.world).entryOf(player).score = 6500;
    await client.ask(ArenaMsg.REQ_YESTERDAY_CAN_GET, {});
    return nextGameDay(clock.now);
  },
  冲榜目标: async ({ client }) => {
    const { activity_list } = await client.ask(RaceMsg.list, {});
    // Of several races the one that ends first decides. Its time comes in seconds, the clock
    // counts milliseconds.
    return 1000 * Math.min(...activity_list.map(({ end_time }) => end_time));
  },
  额外大礼: async ({ client, clock }) => {
    const bought = async () => {
      const { buy_list } = await client.ask(ShopMsg.giftOffers, {});
      return buy_list.filter(
        ({ goods_id, goods_value }) => goods_value > 0 && !pack.tables.cfg_marketGift.row(goods_id)!.type_id,
      );
    };
    // Asks again after each round and stops when no such offer is left, so packs that appear only
    // after a purchase are bought too.
    for (let packs = await bought(); packs.length > 0; packs = await bought()) {
      for (const { goods_id } of packs) await client.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id: goods_id, value: 1 });
    }
    return nextGameDay(clock.now);
  },
  等级: async ({ client }) => 1000 * (await client.ask(LevelAwardMsg.list, { id: 1 })).time,
};

test.each(Object.entries(unclaimed))(
  'a reward that was reached but not claimed comes by mail: %s',
  async (title, reach) => {
    const started = await start();
    const end = await reach(started);
    expect(await started.mailsAt(end)).toContain(title);
    // Starts from the mails present 59 seconds after the end, and accepts no new mail at all,
    // whatever its title.
    expect(await started.mailsAt(end + 60_000), 'only once').toEqual([]);
  },
);

test("an arena season pays at its last second, and the next morning's reward still counts its score", async () => {
  const { client, player, mailsAt, clock } = await start();
  const season = seasonOf(player.world);
  season.entryOf(player).score = 6500;
  const reward = async () => (await client.ask(ArenaMsg.REQ_YESTERDAY_CAN_GET, {})).num;
  expect(await reward()).toBe(300);
  expect(await mailsAt(season.until)).toEqual([45, '竞技场每日']);
  // The season is looked up again: the player's entry now stands at 2700, while the reward is
  // still the 300 that 6500 points gave.
  expect([seasonOf(player.world).entryOf(player).score, await reward()]).toEqual([2700, 300]);
  // A day later the old 6500 no longer counts and the reward falls to 70.
  clock.now += DAY;
  expect(await reward()).toBe(70);
});

test('an arena season pays at its last second also those who have claimed the daily reward', async () => {
  const { client, player, mailsAt } = await start();
  const season = seasonOf(player.world);
  season.entryOf(player).score = 6500;
  await client.ask(ArenaMsg.REQ_GET_YESTERDAY_AWARD, {});
  expect(await mailsAt(season.until)).toEqual([45]);
});

test('a title that is won again each day stays on', async () => {
  const { client, player, clock, moveTo } = await start();
  const worn = async () => {
    const { wear_title_id, wear_show_id } = await client.ask(EpithetMsg.list, {});
    return [wear_title_id, wear_show_id];
  };
  const win = () => giveTitle(player, 2, 1);
  win();
  await client.ask(EpithetMsg.wearForAttributes, { epithet_id: 2 });
  await client.ask(EpithetMsg.display, { epithet_id: 2 });
  moveTo(clock.now + DAY);
  // The title was given for one day, so it is gone from both places; 0 stands for none.
  expect(await worn()).toEqual([0, 0]);
  win();
  expect(await worn()).toEqual([2, 2]);
});

test('a title that is won again days after it has expired lasts a whole day, also for a player who is away', async () => {
  const { client, player, clock } = await start();
  giveTitle(player, 2, 1);
  // The clock jumps without `passSecond`, so no second passes on the server between the two wins.
  // Added to the old end, the new day would be over by day 2; counted from now it gives 86,400
  // seconds.
  clock.now += 3 * DAY;
  giveTitle(player, 2, 1);
  const { epithet_list } = await client.ask(EpithetMsg.list, {});
  expect(epithet_list.find(({ epithet_id }) => epithet_id === 2)?.surplus_time).toBe(DAY / 1000);
});
