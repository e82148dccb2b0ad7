/** Checks that every window which stays open shows what it would show if it were opened again. */
import { uniq } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { type DisplayNode, Image, List, set, stage } from '#engine';
import { Currency, giveAssets } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { develop } from '#server/features/gm/developed';
import { guildOf, guildsOf, join, memberIn, Post } from '#server/features/guild/Guild';
import { pushState } from '#server/features/guild/messages';
import { heroesOf } from '#server/features/heroes/Hero';
import { acceptAll } from '#server/features/social/relations';
import { giveTitle } from '#server/features/titles';
import { keptStates } from '#server/game/keptState';
import { BarrierSecView } from '#src/Bus/Barrier/BarrierSecView';
import { BarrierView } from '#src/Bus/Barrier/BarrierView';
import { GuildConst } from '#src/Bus/Guild/guildConst';
import { RoleDetailsUIView } from '#src/Bus/Role/RoleDetailsUIView';
import { nextGameDay } from '#src/config/gameDay';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { ask } from '#src/framework/network/replies';
import {
  AssistMsg,
  EpithetMsg,
  FriendMsg,
  GuildCampMsg,
  GuildHallMsg,
  GuildMsg,
  GuildShopMsg,
  GuildSkillMsg,
  type Id,
  RideMsg,
  TacticsMsg,
} from '#src/proto';
import { keyIn } from '#src/ui/sameItem';
import { frame } from '#src/ui/testUi';
import { openDevelopedClient, press, textsOf } from './testClient';
import { withCuts } from './testCuts';
import { openableWindows, type Window } from './testWindows';

type Page = Pick<Window, 'name' | 'open'>;

const DAY = 86_400_000;
/** By then floating texts are gone, and pages that poll have asked again. */
const CALM_SECONDS = 5;
const MOST_TRIES = 10;
/** Soon after the opening of the test server, while its campaigns run. */
const SUNDAY_NOON = new Date(2023, 10, 19, 12).getTime();
/** Prefix of the views whose season is a month. */
const MONTHLY = 'GroupPVP';

/** Windows that may differ when they are opened again, by their row of `cfg_uiview`. */
const varying: Readonly<Record<number, string>> = {
  390701: 'closes when another window opens',
  390912: 'proposes another name each time',
  392002: 'shows the hero who has most to do',
  392901: 'opens with the choice of fighters once a new event has begun',
};
/** Red dots that announce something once, and not daily. */
const announcements: readonly number[] = [392012, 393001, 400501];

const dotsOf = (node: DisplayNode): number => {
  if (!node.visible) return 0;
  const own = node instanceof Image && node.skin === 'uiRes/common1/dot.png';
  return node.children.reduce((sum, child) => sum + dotsOf(child), Number(own));
};

async function start() {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  // Questions that the login asks belong to no window.
  const client = await openDevelopedClient({}, { common_tips: { showTipsDialog: async () => {} } });
  const { server, world, player, idle } = client;
  join(guildsOf(world)[1]!, player);
  await m.guild_m.requestGuildState();

  /** Waits for replies and what they lead to. Only the engine's time passes: a countdown that follows it differs. */
  const settle = async (seconds = 1): Promise<void> => {
    for (let second = 0; second <= seconds; second++) {
      await idle();
      frame(second ? 1000 : 40);
    }
    await idle();
  };
  const moveTo = async (now: number): Promise<void> => {
    server.clock.now = now;
    vi.setSystemTime(now);
    await settle(CALM_SECONDS);
  };
  await moveTo(SUNDAY_NOON);
  m.gEventMgr.event(LOGIN_END_EVENT);
  await settle();

  const windows = openableWindows().filter(({ id }) => !(id && varying[id]));

  /**
   * Opens a window, lets something happen, and returns how it then differs from the same window opened again. Rows that
   * keep their places may be in another order then.
   */
  const compare = async ({ name, open }: Page, happen: () => unknown, isOrdered = true): Promise<string[]> => {
    const show = async () => {
      let isOpen = false;
      void Promise.resolve(open()).then(() => {
        isOpen = true;
      });
      // Places never open without their 3D scene.
      for (let tries = 0; tries < MOST_TRIES && !isOpen; tries++) await settle();
      await settle();
    };
    const look = () => ({ texts: isOrdered ? textsOf(stage) : textsOf(stage).sort(), dots: dotsOf(stage) });
    const close = async () => {
      m.common_tab.hideETabView();
      m.uiMgr.allUIHide();
      await idle();
    };
    await show();
    await happen();
    const kept = look();
    await close();
    await show();
    const fresh = look();
    await close();
    // A popup that closes by itself, or opens late, shows nothing that could be old.
    const isEmpty = kept.texts.length === 0 || fresh.texts.length === 0;
    const isSame = isEmpty || (kept.texts.join('\n') === fresh.texts.join('\n') && kept.dots >= fresh.dots);
    const only = (some: string[], others: string[]) => some.filter((text) => !others.includes(text)).join();
    const [old, current] = [only(kept.texts, fresh.texts), only(fresh.texts, kept.texts)];
    return isSame ? [] : [`${name}: "${old}" (${kept.dots} red dots) instead of "${current}" (${fresh.dots})`];
  };
  const dotted = async () => {
    const rows = [...m.st.table.cfg_uiview.rows.values()].filter(({ id }) => m.YMain.get_is_open(id));
    const lit = () => rows.filter(({ id }) => m.main_m.getViewRedDotById(id)).map(({ id }) => id);
    lit();
    await settle();
    return lit();
  };
  return { ...client, settle, moveTo, compare, dotted, windows };
}

test('items that arrive are counted, and red dots that a visit has put out return the next day', async () => {
  const { player, settle, moveTo, compare, dotted, windows } = await start();
  const items = [...m.st.table.cfg_item.rows.values()].filter(({ overlay_num = 1 }) => overlay_num > 1);
  const before = await dotted();
  const outdated: string[] = [];
  for (const window of windows) {
    const give = async () => {
      giveItems(
        player,
        items.map(({ id }) => [id, 1]),
      );
      await settle(CALM_SECONDS);
      m.uiMgr.hideUI('PrayGetAwardTip');
    };
    outdated.push(...(await compare(window, give)));
  }
  expect.soft(outdated).toEqual([]);
  await moveTo(nextGameDay(SUNDAY_NOON) + 1000);
  expect([...(await dotted()), ...announcements]).toEqual(expect.arrayContaining(before));
}, 60_000);

test('a new day, week and month begin on open pages', async () => {
  const { player, moveTo, compare, windows } = await start();
  const outdated: string[] = [];
  let noon = SUNDAY_NOON;
  for (const window of windows) {
    const isSeasonOver = () => new Date(noon + DAY).getDate() === 1;
    do noon += 7 * DAY;
    while (window.view?.startsWith(MONTHLY) && !isSeasonOver());
    await moveTo(noon);
    for (const state of keptStates.get(player)!.values()) use(state, 1, nextGameDay(noon));
    outdated.push(...(await compare(window, () => moveTo(nextGameDay(noon) + 1000))));
  }
  expect(outdated).toEqual([]);
}, 60_000);

/** Returns the keys of the rows in each list on the stage. */
function rowsIn(node: DisplayNode): [List, readonly unknown[]][] {
  if (!node.visible) return [];
  const own: [List, readonly unknown[]][] =
    node instanceof List ? [[node, node.array.map((item) => keyIn(node, item))]] : [];
  return [...own, ...node.children.flatMap(rowsIn)];
}

test('guild mates and friends act, come and go, and no row moves under the finger', async () => {
  const { server, world, player, settle, compare, dotted, windows } = await start();
  const guild = guildOf(player)!;
  const enter = async (account: string, nickname: string) => {
    const client = await server.enter(account, nickname);
    const other = world.playerOfAccount(account)!;
    develop(other);
    return { client, other };
  };
  // The first one goes away and comes back, which would change the order.
  let { client: cat, other: friend } = await enter('cat', '凯凯');
  const { client: bob, other: deputy } = await enter('bob', '贝贝');
  const { client: dan } = await enter('dan', '丹丹');
  for (const mate of [friend, deputy]) join(guild, mate, Post.deputy);
  for (const client of [bob, cat]) await client.ask(FriendMsg.apply, { role_id: player.id });
  acceptAll(player);
  memberIn(guild, player)!.post = Post.deputy;
  pushState(player);
  await settle();

  let round = 0;
  const moved: string[] = [];
  const act = async () => {
    round++;
    const before = rowsIn(stage);
    const level = 1 + (round % 2);
    set(guild, { level: level + 2, centreLevel: level, shopLevel: level, campLevel: level, funds: 1_000_000 + round });
    for (const id of [GuildHallMsg.upgrade, GuildSkillMsg.upgradeCentre, GuildShopMsg.upgrade] as const)
      await bob.ask(id, {});
    await bob.ask(GuildCampMsg.upgrade, {});
    for (const state of keptStates.get(deputy)!.values()) use(state, 0, 0);
    await bob.ask(GuildHallMsg.donate, { type: 1 });
    await bob.ask(GuildMsg.setBulletin, { am_name: `公告${round}` });
    await bob.ask(GuildMsg.CS_GUILD_APPLY_SET, { need_combat: round % 2, auto: 0 });
    if (round % 2) await dan.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: guild.id });
    else await dan.ask(GuildMsg.CS_GUILD_APPLY_CANCEL, { faction_id: guild.id, role_id: 0 });
    await dan.ask(FriendMsg.block, { role_id: player.id });
    await dan.ask(FriendMsg.unblock, { role_id: player.id });
    if (round % 2) await dan.ask(FriendMsg.apply, { role_id: player.id });
    await bob.ask(FriendMsg.sendMessage, { role_id: player.id, msg: `第${round}句` });
    if (friend.isOnline) {
      cat.socket.close();
      await vi.waitFor(() => expect(friend.isOnline).toBe(false));
    } else cat = await server.enter('cat');
    await settle();
    for (const [list, keys] of before) {
      const now = list.array.map((item) => keyIn(list, item));
      const kept = uniq(now.filter((key) => keys.includes(key)));
      const places = uniq(keys.filter((key) => now.includes(key)));
      if (kept.join() !== places.join()) moved.push(`${round}: ${places.join()} became ${kept.join()}`);
    }
  };
  await dotted();
  const outdated: string[] = [];
  const { model, control, showGuildHall, showGuildSkill, showGuildStore, showGuildBox, showGuildMission } = m.guild_m;
  const dialogs: Page[] = [
    ...Object.entries({ showGuildHall, showGuildSkill, showGuildStore, showGuildBox, showGuildMission }).map(
      ([name, show]) => ({ name, open: async () => show() }),
    ),
    { name: 'applications', open: model.requestApplyList },
    {
      name: 'application settings',
      open: async () => {
        await model.requestApplyList();
        await control.showGuildTip(GuildConst.TIP_APPLY_SET, control.ApplyData);
      },
    },
    { name: 'private chat', open: () => m.social_m.reqChatWin(deputy.id) },
  ];
  for (const window of [...windows, ...dialogs]) outdated.push(...(await compare(window, act, false)));
  expect.soft(outdated).toEqual([]);
  expect(moved).toEqual([]);
}, 120_000);

test('another device has played while the line was cut', async () => {
  const client = await start();
  const { server, player, settle, compare, dotted, windows } = client;
  const line = await withCuts(client);
  await dotted();
  for (const id of [4, 5]) giveTitle(player, id);
  const { mounts } = keptStates.get(player)!.get('mounts.garage') as { readonly mounts: Set<number> };
  for (const { ride_id } of m.st.getAllRideItem().values()) mounts.add(ride_id);
  let round = 0;
  const play = async () => {
    await line.cut();
    round++;
    const oneOf = <Item>(items: readonly Item[]): Item => items[round % items.length]!;
    for (const state of keptStates.get(player)!.values()) use(state, round % 2, nextGameDay(server.clock.now));
    for (const hero of heroesOf(player)) hero.level++;
    giveAssets(player, [
      [Currency.diamond, 1000],
      [Currency.gold, 1000],
      [Currency.contribution, 1000],
    ]);
    const device = await server.enter('ann');
    const { ride_msg } = await device.ask(RideMsg.REQ_RIDE_INFO, {});
    await device.ask(RideMsg.REQ_RIDE, { ride_id: oneOf(ride_msg).ride_id });
    const { tactics } = await device.ask(TacticsMsg.CS_TACTICS_INFO, {});
    if (tactics.length > 0) await device.ask(TacticsMsg.CS_TATICS_SET, { tactics_id: oneOf(tactics).tactics_id });
    for (const id of [EpithetMsg.display, EpithetMsg.wearForAttributes] as const) {
      await device.ask(id, { epithet_id: oneOf([4, 5]) });
    }
    device.socket.close();
    await vi.waitFor(() => expect(player.isOnline).toBe(false));
    await line.reconnect();
    await settle(CALM_SECONDS);
  };
  const outdated: string[] = [];
  const attributes = { name: 'attributes', open: () => m.uiMgr.showUI(RoleDetailsUIView) };
  for (const window of [...windows, attributes]) outdated.push(...(await compare(window, play)));
  expect(outdated).toEqual([]);
}, 120_000);

test('who waits on the page of the barrier can enter the next event', async () => {
  const { settle, moveTo } = await start();
  const hid = [...m.role_m.getAllHeroids()];
  await ask(AssistMsg.chooseBarrierHeroes, { hid });
  await m.barrier.showView();
  await settle();
  const { ui } = m.uiMgr.getUI(BarrierView)!;
  const fighters = () => ui.list_hero.array.flatMap((cell) => (cell as { hid?: Id }).hid ?? []);
  expect(fighters()).toEqual(hid);

  await moveTo(nextGameDay(SUNDAY_NOON) + 1000);
  expect(fighters()).toEqual([]);
  press(ui.btn_enter);
  await settle();
  m.barrier.cache.hids = hid;
  press(m.uiMgr.getUI(BarrierSecView)!.ui.btn_ok);
  await settle();
  expect(fighters()).toEqual(hid);
});

/** If the state is a daily count, changes it. */
function use(kept: unknown, count: number, until: number): void {
  const day = kept as { state?: { count?: number }; until?: number };
  if (day.state?.count === undefined) return;
  day.state.count = count;
  day.until = until;
}
