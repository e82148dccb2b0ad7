/*
 * Plays through one game day with a client and a server in one process, uses up daily counts, then
 * moves both clocks past the next day's start and expects the first values again. No step after
 * the change asks for the counts, so the client has to refetch them by itself.
 */
import { expect, test, vi } from 'vitest';
import { Currency, giveAssets } from '#server/features/assets';
import { guildsOf, join } from '#server/features/guild/Guild';
import { GuildHallView } from '#src/Bus/Guild/GuildHallView';
import { nextGameDay } from '#src/config/gameDay';
import { openDevelopedClient, pass } from '#src/game/testClient';

test('daily counts start again at 05:00 without a new login', async () => {
  // Only Date is faked, so real timers and promises still run while the test awaits replies.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 });
  const { server, world, player, idle } = await openDevelopedClient();
  const { dungons, dungeons_exp_m, arena_m, guild_m } = m;
  join(guildsOf(world)[1]!, player);
  await guild_m.requestGuildState();
  await guild_m.model.requestHallInfo();
  giveAssets(player, [[Currency.contribution, 9999]]);
  await guild_m.model.requestGuildShop();
  // Reads the models anew at each call, because replies change them.
  const counts = () => [
    dungons.challenge.challenge_num,
    dungeons_exp_m.challenge.challenge_num,
    arena_m.arenaItem.challengeDatas.buy_num,
    GuildHallView.hall?.currency_times,
    m.guild_m.state.shop?.shop_list[0]?.bug_sum,
  ];
  pass(1000); // The clock starts.
  for (const feature of [dungons, dungeons_exp_m, arena_m]) feature.displayRedDot();
  await idle();
  // The baseline is taken before anything is used up.
  const fresh = counts();
  dungons.send_EnterBattle(1);
  await idle();
  await dungons.send_Exit();
  await dungons.send_ChallengeNum();
  await guild_m.model.requestHallDonate(1);
  await guild_m.model.requestGuildShopbuy(m.guild_m.state.shop!.shop_list[0]!.shop_id);
  expect(await dungeons_exp_m.send_EnterBattle(1, 1)).toBe(true);
  await dungeons_exp_m.send_Fight_over();
  await arena_m.send_BuyChallenge();
  const [battles, runs, purchases, donations, goods] = counts();
  expect([battles === fresh[0], runs, purchases, donations, goods]).toEqual([
    false,
    fresh[1]! - 1,
    1,
    1,
    fresh[4]! - 1,
  ]);

  // One second past the boundary, so that the new day has surely begun for both sides.
  server.clock.now = nextGameDay(server.clock.now) + 1000;
  vi.setSystemTime(server.clock.now);
  pass(1000);
  await idle();
  expect(counts()).toEqual(fresh);
});
