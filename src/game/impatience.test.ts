/*
 * Plays a player who does not wait: he closes windows while they open, taps twice, picks someone
 * else or goes on before a reply has come. Most tests hold the line, act, release it and let the
 * client become idle, and then look at which windows are open. The order matters, since requests
 * made before `line.hold` are answered as usual, while replies to later ones wait for the release.
 * `openMember` provides the guild and the mail that several windows build on.
 */
import { describe, expect, test, vi } from 'vitest';
import { type DisplayNode, stage } from '#engine';
import { rivalsOf } from '#server/features/duels/rivals';
import { sendMail } from '#server/features/mails';
import type { Player } from '#server/game/Player';
import { GuildHallView } from '#src/Bus/Guild/GuildHallView';
import { ChangeNameUIView } from '#src/Bus/Role/ChangeNameUIView';
import { FriendMsg } from '#src/proto';
import type { GuildSystemViewUI } from '#src/ui/scenes/Guild/GuildSystemViewUI';
import {
  type Client,
  openClient,
  openDevelopedClient,
  pass,
  press,
  pressDetailButton,
  tapCell,
  textsOf,
} from './testClient';

test.each([
  ['mailbox', () => m.email_m.showEmailView()],
  ['arena', () => m.arena_m.showArenaUIView()],
  ['experience dungeon', () => m.dungeons_exp_m.showDungeonsExpUIView()],
  ['bloodlines', () => m.blood_m.showBloodLineUIView()],
])('a player who closes the %s while it opens is not held up', async (_, open) => {
  const { line } = await openDevelopedClient();
  const opening = open();
  // Lets one turn of the microtask queue pass, so the view is hidden after the opening has begun.
  await Promise.resolve();
  m.common_tab.hideETabView();
  await opening;
  expect([line.sent, m.common_tab.shownType]).toEqual([[], undefined]);
});

/**
 * The first item of the table with a `compose_ui`. There has to be one, as the result is not
 * checked.
 */
const composed = () => [...m.st.table.cfg_item.rows.values()].find(({ compose_ui }) => compose_ui)!;

/** Each opens its window only after a reply. `from` opens the page on which the player taps for it. */
const windows: [view: string, open: (client: Client) => unknown, from?: () => Promise<unknown>][] = [
  ['RankRushView', () => m.rank_m.showRushRankView()],
  ['GroupPVPView', () => m.groupPvp.showView()],
  ['HangoutsMain', () => m.hangouts_m.showPanel()],
  ['EnergyStoneInsertView', () => m.energystone_m.showEnergyStoneInsertView()],
  ['BarrierSecView', () => m.barrier.showView()],
  ['ProtraitFrameView', () => m.protraitFrame.showView()],
  ['CreateRoleUIView', () => m.role_m.createNextRole()],
  ['ComposeUIView', () => m.compose_m.showComposeUIViewByBagBtn(composed())],
  ['EquipMeltUIView', () => m.equip_m.showEquipMelt()],
  ['SocialChatWinView', ({ world }) => m.social_m.reqChatWin(rivalsOf(world)[0]!.id)],
  ['SocialSearchView', () => m.social_m.model.reqSearchView()],
  ['OtherEquipUIView', ({ world }) => m.equip_m.checkOtherPlayerInfo(rivalsOf(world)[0]!.id)],
  ['GuildHallView', () => m.guild_m.model.requestHallInfo()],
  ['GuildSkillView', () => m.guild_m.model.requestGuildSkill()],
  ['GuildStoreView', () => m.guild_m.model.requestGuildShop()],
  ['GuildBoxView', () => m.guild_m.model.requestGuildBox()],
  ['GuildMissionView', () => m.guild_m.model.requestMission()],
  ['GuildApplyListDialog', () => m.guild_m.model.requestApplyList()],
  ['EmailPopTip', () => tapCell(m.uiMgr.getUI('EmailMainView')!.ui.list, 0), () => m.email_m.showEmailView()],
];

/**
 * Searches the children of all layers, so a window is found by its name whichever layer it is in.
 */
const isOpen = (view: string) =>
  [...m.gLayerMgr.layerMap.values()].some(({ children }) => children.some(({ uuipanel }) => uuipanel?.name === view));

async function openMember() {
  const client = await openDevelopedClient();
  sendMail(client.player, { title: ['补偿'], content: ['见谅'] });
  await m.guild_m.model.requestCreateGuild('晨星');
  m.common_tab.hideETabView();
  await client.idle();
  return client;
}

test.each(windows)('%s opens for a player who taps twice and waits', async (view, open, from) => {
  const client = await openMember();
  const { idle, line } = client;
  // Done before the hold, so the page on which the player taps gets its own replies.
  await from?.();
  line.hold();
  void open(client);
  // Called while the first opening still waits, as in a hasty double tap. Neither is awaited,
  // because the replies come with the release.
  void open(client);
  await line.release();
  await idle();
  expect(isOpen(view)).toBe(true);
});

test('of two players, the one who was tapped last is shown, and gets the messages', async () => {
  const { idle, line, world } = await openDevelopedClient();
  const [first, last] = rivalsOf(world);
  const choose = async (open: (player: Player) => unknown) => {
    line.hold();
    // Both players are asked for before a reply is let through, so the window has to follow the
    // last tap and not the first.
    void open(first!);
    void open(last!);
    await line.release();
    await idle();
  };
  await choose(({ id }) => m.social_m.reqChatWin(id));
  const { ui } = m.uiMgr.shownUI('SocialChatWinView')!;
  expect(textsOf(ui)).toContain(last!.nickname);
  ui.input.text = '你好';
  press(ui.btn_send);
  await idle();
  // The name on display is not enough: the message has to carry the id of the same player.
  expect(line.sent.at(-1)).toMatchObject([FriendMsg.sendMessage, { role_id: last!.id }]);
  m.uiMgr.hideUI('SocialChatWinView');

  await choose(({ id }) => m.equip_m.checkOtherPlayerInfo(id));
  expect(textsOf(m.uiMgr.shownUI('OtherEquipUIView')!.ui)).toContain(last!.nickname);
});

/** Each asks for something whose reply closes a window, and then goes on to one that has to stay. */
test.each<[what: string, stays: string, act: (client: Client) => Promise<unknown>]>([
  [
    'a renamed hero',
    'ChangeNameUIView',
    async ({ line }) => {
      m.role_m.setCurShowRoleId(m.role_m.getRoleByIndex(0)!.h_id, 1);
      await m.role_m.showChangeName();
      const { ui } = m.uiMgr.shownUI(ChangeNameUIView)!;
      ui.name_input.text = '小安';
      // From here the reply to the new name is held. By the time it comes, the player has closed
      // the dialog and opened it again, and the second one has to stay.
      line.hold();
      press(ui.name_sure);
      m.uiMgr.hideUI(ChangeNameUIView);
      await m.role_m.showChangeName();
    },
  ],
  [
    'a stored gene',
    'DetailsView',
    async ({ idle, line }) => {
      await m.gene_m.showGeneStore();
      const { list_gene } = m.uiMgr.shownUI('GeneBagUIView')!.ui;
      tapCell(list_gene, 0);
      // The details take a while to appear, so each try moves the time on by 100 ms until the text
      // of the button can be read.
      await vi.waitFor(() => {
        pass(100);
        expect(textsOf(stage)).toContain('放入仓库');
      });
      line.hold();
      pressDetailButton('放入仓库');
      // The first gene's details are closed by hand and another's opened, so the late reply meets
      // details that are not its own.
      m.tip_m.hideDetail();
      tapCell(list_gene, 1);
      await idle();
    },
  ],
  [
    'the guild that he has left',
    'BagUIView',
    async ({ line }) => {
      await m.guild_m.showGuildListView();
      line.hold();
      // Not awaited, as the reply to leaving is held. The bag is opened in the meantime.
      void m.guild_m.model.requestDisGuild();
      await m.bag_m.showBag();
    },
  ],
])('%s closes nothing that the player has opened since', async (_, stays, act) => {
  const client = await openMember();
  const { idle, line } = client;
  await act(client);
  // `act` returns with the line still held, so the reply that closes a window arrives here, after
  // the other window has opened.
  await line.release();
  await idle();
  expect(isOpen(stays)).toBe(true);
});

describe('a player who waits for the hall of his guild', () => {
  const tap = (node: DisplayNode) => {
    // The middle in the node's own coordinates, (50, 20) for a size of 100 by 40, is turned into a
    // place on the stage. The tap goes through the pointer, so what lies at that place is hit, as
    // with a finger.
    const { x, y } = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
    stage.pointer.press(x, y);
    stage.pointer.release(x, y);
  };

  test.each<[what: string, happen: (page: GuildSystemViewUI) => unknown, isShown: boolean]>([
    [
      'sees it though a reward has opened by itself',
      () => m.common_popUp_m.showGainGoodsV2([{ base_id: 1, num: 1 }]),
      true,
    ],
    ['does not see it any more once he has tapped for another window', (page) => tap(page.guild_activity), false],
  ])('%s', async (_, happen, isShown) => {
    const { idle, line } = await openMember();
    await m.guild_m.showGuildSystem();
    await idle();
    pass(1000);
    const { ui } = m.uiMgr.shownUI('GuildSystemView')!;
    line.hold();
    tap(ui.guild_hall);
    // The reward opens without a tap and must not end the wait for the hall. The tap on
    // `guild_activity` has to end it.
    await happen(ui);
    await line.release();
    await idle();
    expect(m.uiMgr.isShowing(GuildHallView)).toBe(isShown);
  });
});

test('the list of buffs has its way out before the server has replied', async () => {
  const { line } = await openClient();
  line.hold();
  // Awaited while the line is held, so the view has to open without its reply, and the player can
  // leave it even on a slow line.
  await m.equip_m.openBuffMenuView();
  expect(m.uiMgr.isShowing('ETabUIView')).toBe(true);
  await line.release();
});
