/*
 * Checks whose figures a page shows, with two pages open side by side. Each page plays its own new
 * account, and a player counts as seen once the nickname read from one page turns up among the
 * shown entities of the other. Teams and guilds are set up through requests and the page's own
 * models, while entering, agreeing and leaving are taps on the stage.
 */
import { expect, test } from 'vitest';
import { EAFCompType } from '#src/ecs/core/Component';
import { GuildMsg, TeamMsg } from '#src/proto';
import { enterCity } from './enterCity';
import type { GamePage } from './GamePage';
import { openGame } from './game';

const TRIAL = 11;
/** The button that skips a guide, and the one that declines an invitation. */
const interruptions = ['shipBtn', 'btn_no'];

async function openPlayer(): Promise<GamePage> {
  const game = await openGame();
  await enterCity(game);
  for (const button of interruptions) game.stage.dismisses.add(button);
  return game;
}

const nameOf = ({ page }: GamePage): Promise<string> => page.evaluate(() => m.YMain.nickName);

/** Returns the names of the players whose figures are shown, with the player's own. */
const shownPlayers = ({ page }: GamePage): Promise<(string | undefined)[]> =>
  page.evaluate(
    ([info, model]) =>
      Array.from(m.ecsCtrl.world.entities.values(), (entity) =>
        entity[model]?.canShow ? entity[info]?.info.nickName : undefined,
      ),
    [EAFCompType.RoleInfoComp, EAFCompType.ModelShowComp] as const,
  );

/**
 * Checks both directions, since one page may show a figure sooner than the other. It polls, so a
 * figure that arrives late still counts.
 */
async function seeEachOther([ann, bob]: readonly [GamePage, GamePage]): Promise<void> {
  for (const [game, other] of [[ann, bob] as const, [bob, ann] as const]) {
    const name = await nameOf(other);
    await game.stage.until(`${name} is not shown`, async () => (await shownPlayers(game)).includes(name));
  }
}

test('team mates see each other in the trial, before and after a fight', async () => {
  const games = [await openPlayer(), await openPlayer()] as const;
  const [ann, bob] = games;
  await ann.page.evaluate(async (copy) => {
    await m.team_m.createTeam(copy);
    await m.team_m.showTeamView(copy);
  }, TRIAL);
  // The limit of 0 is set before bob applies, so it already stands when his application comes in.
  await ann.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 0 });
  await bob.ask(TeamMsg.apply, { t_id: (await ann.ask(TeamMsg.ownTeam, {})).t_id });
  await ann.stage.click('btn_enter');
  await bob.stage.click('btn_agree');
  await seeEachOther(games);

  await ann.stage.click('passProgList/0/gotoBtn');
  // Waiting for true comes first: the flag may still be false before the fight begins, so a wait
  // for false alone could pass at once.
  for (const isFighting of [true, false])
    await ann.page.waitForFunction(`m.teamtrial_m.run.isFighting === ${isFighting}`);
  await seeEachOther(games);
});

/**
 * The wait at the end keeps the caller from opening the camp before the page itself knows of the
 * membership.
 */
async function joinGuild(game: GamePage, name: string): Promise<void> {
  const { faction_list } = await game.ask(GuildMsg.CS_GUILD_LIST_INFO, {});
  await game.ask(GuildMsg.CS_GUILD_APPLY, faction_list.find(({ faction_name }) => faction_name === name)!);
  await game.page.waitForFunction(() => m.guild_m.isGuild);
}

async function enterCamp({ page, stage }: GamePage): Promise<void> {
  await page.evaluate(() => m.guild_m.enterCamp());
  await stage.find('btn_cheer');
}

test('members meet in the camp of their guild, and see nobody of another', async () => {
  const games = [await openPlayer(), await openPlayer()] as const;
  const [ann, bob] = games;
  await joinGuild(ann, '破晓者');
  await joinGuild(bob, '锈带互助会');
  for (const game of games) await enterCamp(game);
  expect(await shownPlayers(ann)).not.toContain(await nameOf(bob));
  expect(await shownPlayers(bob)).not.toContain(await nameOf(ann));

  // Bob leaves the camp and quits his guild before he applies to the other one. Ann has stayed in
  // her camp, so only bob enters again.
  await bob.stage.click('btn_exit');
  await bob.stage.find('moreBtn');
  await bob.ask(GuildMsg.CS_GUILD_QUIT, {});
  await joinGuild(bob, '破晓者');
  await enterCamp(bob);
  await seeEachOther(games);
});
