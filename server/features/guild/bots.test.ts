/** Checks on the real pack how guilds get on with bots. */
import { range } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { Currency, giveAssets } from '#server/features/assets';
import { rivalsOf } from '#server/features/duels/rivals';
import { readContent } from '#server/game/content';
import { passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { GuildHallMsg, GuildMsg } from '#src/proto';
import { found, guildOf, guildsOf, join, Post } from './Guild';

const DAY = 86_400_000;
/** In each of them every bot acts. */
const SECONDS_A_DAY = 4;
/** The donation type for diamonds. */
const DIAMONDS = 2;

/**
 * Starts a server on the real content, logs in one client per name and returns clients and players
 * in the order of the names, so that the same index means the same person in both.
 */
async function start(...names: readonly string[]) {
  const { game, clock, enter } = await startTestServer({}, readContent('public'));
  // With 0 each chance check in `bots.ts` succeeds: 0 is below `RESTLESSNESS`, and not above
  // `SEARCH`.
  vi.spyOn(game, 'random').mockReturnValue(0);
  const clients = await Promise.all(names.map((name) => enter(name)));
  const world = game.worlds.get(1)!;
  return {
    world,
    clients,
    players: names.map((name) => world.playerByName(name)!),
    // Each step moves the clock six hours and then fires one second, so 30 days take 120 steps
    // instead of millions. Whatever bots do once a second happens four times a day here.
    passDays(count: number) {
      for (let second = 0; second < count * SECONDS_A_DAY; second++) {
        clock.now += DAY / SECONDS_A_DAY;
        passSecond(game);
      }
    },
  };
}

test('in a month, a guild that they lead gets every building that its members pay for', async () => {
  const { world, clients, players, passDays } = await start('ann');
  const [[ann], [player]] = [clients, players];
  const guild = guildsOf(world).find(({ isFull }) => !isFull)!;
  join(guild, player!);
  for (let day = 0; day < 30; day++) {
    // The donations come before the day passes, because the bot that leads can upgrade only during
    // the seconds that `passDays` fires.
    giveAssets(player!, [[Currency.diamond, 1000]]);
    while ((await ann!.try(GuildHallMsg.donate, { type: DIAMONDS })) === Code.success);
    passDays(1);
  }
  const { level, centreLevel, shopLevel, campLevel } = guild;
  expect([level, centreLevel, shopLevel, campLevel]).toEqual([7, 6, 5, 5]);
});

test('a founder who refuses them on the first day has members a week later', async () => {
  const { clients, players, passDays } = await start('ann', 'bob');
  // They are too weak for this guild, which must not keep them from the other one.
  found(players[1]!, '夜航', { needCombat: 9999 });
  const guild = found(players[0]!, '晨星');
  passDays(1);
  // The applications wait because `decide` runs only for guilds with a bot as master.
  expect(guild.applications.size).toBeGreaterThan(0);
  await clients[0]!.ask(GuildMsg.CS_GUILD_ALL_REJECT, {});
  // A loner remembers for three days whom it has asked, so a week is enough for it to apply again.
  passDays(7);
  await clients[0]!.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  expect(guild.members.length).toBeGreaterThan(1);
});

test('a player who has handed a guild to a bot gets it back', async () => {
  const { world, clients, players, passDays } = await start('ann');
  const guild = found(players[0]!, '晨星');
  // Index 4 is the first of the `LONERS` range.
  const bot = rivalsOf(world)[4]!;
  join(guild, bot);
  expect(await clients[0]!.try(GuildMsg.appoint, { sum: 1, role_id: bot.id, position: Post.master })).toBe(
    Code.success,
  );
  expect(guild.master.player).toBe(bot);
  passDays(1);
  expect(guild.master.player).toBe(players[0]);
  expect(guild.count(Post.master)).toBe(1);
});

test('when their guilds are full, they found others, and give up who has been away for weeks only once they can’t', async () => {
  const { world } = await start('ann');
  const openGuilds = () => guildsOf(world).filter(({ isSettlement, needCombat }) => isSettlement && needCombat === 0);
  const fill = () =>
    openGuilds().flatMap((guild) =>
      range(guild.freePlaces).map(() => {
        // The number of players grows with each addition, which keeps the names distinct.
        const nickname = `${world.players.length}`;
        const mate = world.add({ account: nickname, nickname, headIcon: 1 });
        join(guild, mate);
        return mate;
      }),
    );
  const [gone, ...others] = fill();
  // `leftAt` is in seconds but `DAY` in milliseconds: 20 days are 1,728,000 seconds.
  gone!.leftAt -= (20 * DAY) / 1000;
  const homes = others.map(guildOf);
  const first = openGuilds().length;
  let count = first;
  // The loop goes on while a second brings another guild, and fills that one too. It ends after
  // the first second that adds none, and only then may the absent member be gone.
  for (passSecond(world.game); openGuilds().length > count; passSecond(world.game)) {
    expect(guildOf(gone!)).toBeDefined();
    count++;
    fill();
  }
  expect(count).toBeGreaterThan(first);
  expect(guildOf(gone!)).toBeUndefined();
  // Those who were not away for long keep their places.
  expect(others.map(guildOf)).toEqual(homes);
});
