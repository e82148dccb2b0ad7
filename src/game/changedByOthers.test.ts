/** Checks that every window which stays open shows what guild mates, friends or another device have changed. */
import { uniq } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { type DisplayNode, List, set, stage } from '#engine';
import { Currency, giveAssets } from '#server/features/assets';
import { develop } from '#server/features/gm/developed';
import { guildOf, join, memberIn, Post } from '#server/features/guild/Guild';
import { pushState } from '#server/features/guild/messages';
import { heroesOf } from '#server/features/heroes/Hero';
import { acceptAll } from '#server/features/social/relations';
import { giveTitle } from '#server/features/titles';
import { keptStates } from '#server/game/keptState';
import { RoleDetailsUIView } from '#src/Bus/Role/RoleDetailsUIView';
import { nextGameDay } from '#src/config/gameDay';
import {
  EpithetMsg,
  FriendMsg,
  GuildCampMsg,
  GuildHallMsg,
  GuildMsg,
  GuildShopMsg,
  GuildSkillMsg,
  RideMsg,
  TacticsMsg,
} from '#src/proto';
import { keyIn } from '#src/ui/sameItem';
import { withCuts } from './testCuts';
import { CALM_SECONDS, guildDialogs, type Page, use, watchPages } from './testOpenPages';

/** Returns the keys of the rows in each list on the stage. */
function rowsIn(node: DisplayNode): [List, readonly unknown[]][] {
  // A hidden node ends the descent, so lists below it are left out even if they are marked visible
  // themselves.
  if (!node.visible) return [];
  const own: [List, readonly unknown[]][] =
    node instanceof List ? [[node, node.array.map((item) => keyIn(node, item))]] : [];
  return [...own, ...node.children.flatMap(rowsIn)];
}

// `act` is one round of changes by the others, and `compare` gets it for each window in turn.
// Besides what `compare` reports, `act` itself notes rows that changed their order, so the test
// has two results.
test('guild mates and friends act, come and go, and no row moves under the finger', async () => {
  const { server, world, player, settle, compare, dotted, windows } = await watchPages();
  const guild = guildOf(player)!;
  const enter = async (account: string, nickname: string) => {
    const client = await server.enter(account, nickname);
    const other = world.playerOfAccount(account)!;
    develop(other);
    return { client, other };
  };
  // The first one goes away and comes back, which would change the order.
  let { client: cat, other: friend } = await enter('cat', '凯凯');
  // Bob stays connected throughout and does most of the acting.
  const { client: bob, other: deputy } = await enter('bob', '贝贝');
  // Dan is not joined to the guild here, so that he can apply to it from outside.
  const { client: dan } = await enter('dan', '丹丹');
  for (const mate of [friend, deputy]) join(guild, mate, Post.deputy);
  for (const client of [bob, cat]) await client.ask(FriendMsg.apply, { role_id: player.id });
  // Has to follow the two requests above, so that both are there to be accepted.
  acceptAll(player);
  // The post is written straight into the server's data, so the state is pushed afterwards.
  memberIn(guild, player)!.post = Post.deputy;
  pushState(player);
  await settle();

  let round = 0;
  const moved: string[] = [];
  const act = async () => {
    round++;
    // Taken before anything changes. These keys are the order that the lists are held to at the
    // end of the round.
    const before = rowsIn(stage);
    // Alternates between 2 in odd rounds and 1 in even ones. Setting the levels anew keeps the
    // upgrades below from adding up over the many windows, and the funds differ in every round.
    const level = 1 + (round % 2);
    set(guild, { level: level + 2, centreLevel: level, shopLevel: level, campLevel: level, funds: 1_000_000 + round });
    for (const id of [GuildHallMsg.upgrade, GuildSkillMsg.upgradeCentre, GuildShopMsg.upgrade] as const)
      await bob.ask(id, {});
    await bob.ask(GuildCampMsg.upgrade, {});
    for (const state of keptStates.get(deputy)!.values()) use(state, 0, 0);
    await bob.ask(GuildHallMsg.donate, { type: 1 });
    await bob.ask(GuildMsg.setBulletin, { am_name: `公告${round}` });
    // The required strength switches between 1 and 0, so each round brings a real change.
    await bob.ask(GuildMsg.CS_GUILD_APPLY_SET, { need_combat: round % 2, auto: 0 });
    // Odd rounds apply and even rounds withdraw, so there is an application to cancel when its
    // turn comes.
    if (round % 2) await dan.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: guild.id });
    else await dan.ask(GuildMsg.CS_GUILD_APPLY_CANCEL, { faction_id: guild.id, role_id: 0 });
    // Blocking and unblocking happen in the same round, so that no block is left when the friend
    // request follows.
    await dan.ask(FriendMsg.block, { role_id: player.id });
    await dan.ask(FriendMsg.unblock, { role_id: player.id });
    if (round % 2) await dan.ask(FriendMsg.apply, { role_id: player.id });
    await bob.ask(FriendMsg.sendMessage, { role_id: player.id, msg: `第${round}句` });
    // Cat leaves in one round and returns in the next. The server learns of a closed socket only
    // later, hence the wait before going on.
    if (friend.isOnline) {
      cat.socket.close();
      await vi.waitFor(() => expect(friend.isOnline).toBe(false));
    } else cat = await server.enter('cat');
    await settle();
    for (const [list, keys] of before) {
      const now = list.array.map((item) => keyIn(list, item));
      // Rows that came or went are dropped from both sides, so only the order of the remaining
      // ones counts. With 1, 2, 3 before and 4, 3, 1 now, `kept` is 3, 1 and `places` is 1, 3,
      // which is noted as a move.
      const kept = uniq(now.filter((key) => keys.includes(key)));
      const places = uniq(keys.filter((key) => now.includes(key)));
      if (kept.join() !== places.join()) moved.push(`${round}: ${places.join()} became ${kept.join()}`);
    }
  };
  await dotted();
  const outdated: string[] = [];
  // The chat is with bob's player, who sends a new message in every round.
  const chat: Page = { name: 'private chat', open: () => m.social_m.reqChatWin(deputy.id) };
  for (const window of [...windows, ...guildDialogs(), chat]) outdated.push(...(await compare(window, act, false)));
  // A soft expectation lets the test go on, so moved rows are reported even if a window was
  // outdated.
  expect.soft(outdated).toEqual([]);
  expect(moved).toEqual([]);
});

test('another device has played while the line was cut', async () => {
  const client = await watchPages();
  const { server, player, settle, compare, dotted, windows } = client;
  const line = await withCuts(client);
  await dotted();
  // Both titles must be owned, because each round puts on one of these two.
  for (const id of [4, 5]) giveTitle(player, id);
  const { mounts } = keptStates.get(player)!.get('mounts.garage') as { readonly mounts: Set<number> };
  for (const { ride_id } of m.st.getAllRideItem().values()) mounts.add(ride_id);
  let round = 0;
  const play = async () => {
    // The line is cut before anything changes, so the page cannot follow the changes as they
    // happen.
    await line.cut();
    round++;
    // Goes through the items by round: of two, round 1 takes the second and round 2 the first. An
    // empty list would give undefined, which is why the tactics are checked for length.
    const oneOf = <Item>(items: readonly Item[]): Item => items[round % items.length]!;
    for (const state of keptStates.get(player)!.values()) use(state, round % 2, nextGameDay(server.clock.now));
    for (const hero of heroesOf(player)) hero.level++;
    giveAssets(player, [
      [Currency.diamond, 1000],
      [Currency.gold, 1000],
      [Currency.contribution, 1000],
    ]);
    // Enters the page's own account a second time, as the wait for `player` to go offline shows.
    const device = await server.enter('ann');
    const { ride_msg } = await device.ask(RideMsg.REQ_RIDE_INFO, {});
    await device.ask(RideMsg.REQ_RIDE, { ride_id: oneOf(ride_msg).ride_id });
    const { tactics } = await device.ask(TacticsMsg.CS_TACTICS_INFO, {});
    if (tactics.length > 0) await device.ask(TacticsMsg.CS_TATICS_SET, { tactics_id: oneOf(tactics).tactics_id });
    for (const id of [EpithetMsg.display, EpithetMsg.wearForAttributes] as const) {
      await device.ask(id, { epithet_id: oneOf([4, 5]) });
    }
    device.socket.close();
    // The other device must be gone on the server before the page connects again, or the two
    // connections would overlap.
    await vi.waitFor(() => expect(player.isOnline).toBe(false));
    await line.reconnect();
    await settle(CALM_SECONDS);
  };
  const outdated: string[] = [];
  const attributes = { name: 'attributes', open: () => m.uiMgr.showUI(RoleDetailsUIView) };
  for (const window of [...windows, attributes]) outdated.push(...(await compare(window, play)));
  expect(outdated).toEqual([]);
});
