/*
 * Plays the boss feature from the client's side against a game server that the tests can reach
 * into, so a press on a button runs through the request, the server's rules and the redrawn view.
 * A shared setup opens the page for a developed player, replaces the calls into the 3D battle with
 * stubs and returns helpers bound to that client. Client timers and server seconds are advanced by
 * separate helpers, so a test must choose the one that its step depends on. The last test builds a
 * weaker player of its own, because it needs rooms that are still closed.
 */
import { expect, test, vi } from 'vitest';
import { func } from '#content/features/tasks/ids';
import { stageId } from '#content/maps/mainLine';
import { runCallback } from '#engine';
import { amountOf, Currency } from '#server/features/assets';
import { bagOf } from '#server/features/bag/stores';
import { runCommand } from '#server/features/gm/commands';
import { winStage } from '#server/features/stageProgress';
import { passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { InspireUIView } from '#src/Bus/BossCommon/InspireUIView';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import { gmOrderOf } from '#src/config/gmLine';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { openClient, openDevelopedClient, override, pass, press } from '#src/game/testClient';
import { MailMsg, NeutralBossMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { NeutralAccountDialog } from './NeutralAccountDialog';
import { NeutralCopyBattleView } from './NeutralCopyBattleView';
import { NeutralCopySelectView } from './NeutralCopySelectView';
import { NEUTRAL_VIEW } from './neutralConst';

/**
 * HARD and HARD_TOO are the first and second cell of the group that the page opens on. EASY
 * belongs to the first group of the list.
 */
const [EASY, HARD, HARD_TOO] = [224002, 224007, 224008];
const TICKET = 20064;
const challenge = NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS;
const inspire = NeutralBossMsg.CS_NEUTRAL_CLICK_COPY_INSPIRE;

/** Opens the page with a developed player. Only the 3D side is mocked. */
async function start() {
  const client = await openDevelopedClient();
  const { server, player, idle } = client;
  // Resolves at once, so the fight counts as loaded right after the challenge. A test replaces the
  // result to hold the loading open.
  const startFight = vi.fn(async () => {});
  const goHome = vi.fn(async () => {});
  override({
    battle_m: { startDpsBossFight: startFight, stopDpsBossFight: async () => {}, onDpsBossDead: async () => {} },
    ecsCtrl: { updateBossHp: vi.fn() },
    maincity_m: { hide: vi.fn() },
    main_m: { showMainScene: goHome },
  });
  // No dialog appears. The recorded arguments are what answer() uses to run a button's callback.
  const dialogs = vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue(undefined);
  // The page is registered only when this view opens, so this has to come before open().
  await client.unlock(NEUTRAL_VIEW);

  // Waits on both sides of the time step, because a reply may start a timer and a timer may send a
  // request.
  const settle = async (ms = 20) => {
    await idle();
    pass(ms);
    await idle();
  };
  const page = () => m.uiMgr.getUI(NeutralCopySelectView)!.ui;
  // Plays the server's seconds one by one, so that damage and respawns happen in each. The
  // client's timers advance by only the 20 ms of settle(), however large the count.
  const seconds = async (count: number) => {
    for (let i = 0; i < count; i++) {
      server.clock.now += 1000;
      passSecond(server.game);
    }
    await settle();
  };
  const tools = {
    page,
    settle,
    seconds,
    startFight,
    goHome,
    dialogs,
    cell: (index = 0) => childrenOf(page().list_defails.cells[index]!),
    overlay: () => m.uiMgr.getUI(NeutralCopyBattleView)!.ui,
    diamonds: () => amountOf(player, Currency.diamond),
    async open() {
      await m.neutral_m.showSelectView();
      await settle(400);
    },
    async answer(button: 'sureBtn' | 'cancelBtn' = 'sureBtn') {
      // Takes the latest dialog, so two calls in a row can answer a dialog and the one that its
      // button opened.
      runCallback(dialogs.mock.lastCall![0][button]!.cb);
      await settle();
    },
    async killBoss(copyId: number) {
      const isAlive = async () => {
        const list = await ask(NeutralBossMsg.CS_NEUTRAL_COPY_LIST_INFO, {});
        return list.boss_msg_list.find(({ id }) => id === copyId)!.boss_now_hp > 0;
      };
      // Looks every ten server seconds. The step must stay shorter than the respawn time, or a
      // death could pass unnoticed.
      while (await isAlive()) await seconds(10);
    },
  };
  await tools.open();
  return { ...client, ...tools };
}

test('the player follows a boss, inspires, enters again for free, is paid by rank and hears of its respawn', async () => {
  const { page, cell, overlay, settle, seconds, answer, open, killBoss, diamonds, goHome, line, player } =
    await start();
  expect(page().txt_challenge_num.text).toBe('3/3');
  press(cell(1).check_focus);
  await settle();
  expect([cell(0).icon.visible, cell(1).icon.visible]).toEqual([false, true]);

  // The second press comes before any reply and must not send a second challenge.
  press(cell(1).btn_challenge);
  press(cell(1).btn_challenge);
  await settle();
  expect(line.bodies(challenge)).toEqual([{ fuben_id: HARD_TOO, is_open_vip_challage: false }]);
  await seconds(2);
  const hurt = Number(overlay().txt_myhurt.text);

  const before = diamonds();
  press(childrenOf(overlay().right_light.cells[0]!).click);
  await settle();
  press(m.uiMgr.getUI(InspireUIView)!.ui.btn_sure);
  await settle();
  expect(before - diamonds()).toBe(10);
  await seconds(2);
  // Two seconds at normal damage give 2 units, and two more at +10% give 2.2. The total of 4.2 is
  // 2.1 times the first reading.
  expect(Number(overlay().txt_myhurt.text) / hurt).toBeCloseTo(2.1, 2);

  press(overlay().btn_exit);
  await answer();
  expect(goHome).toHaveBeenCalledTimes(1);
  // Simulate a reload.
  m.neutral_m.control.proxy.joined.clear();
  await open();
  // The client's own record of joined copies is empty here, so the label for continuing has to
  // come from the server's list.
  expect([cell(0).btn_challenge.label, cell(1).btn_challenge.label]).toEqual(['挑战', '继续挑战']);
  press(cell(1).btn_challenge);
  await settle();
  // Three challenges less one: entering the same fight again costs nothing.
  expect(m.neutral_m.CurChallengeNum).toBe(2);
  expect(childrenOf(overlay().inspire)._txt.text).toBe('伤害和生命+10%');
  // No server second has been played since the last reading, so the ratio is unchanged if the
  // damage was kept across the exit.
  expect(Number(overlay().txt_myhurt.text) / hurt).toBeCloseTo(2.1, 2);

  const gold = amountOf(player, Currency.gold);
  await killBoss(HARD_TOO);
  // Just longer than the 1200 ms between the boss's death and the result dialog.
  await settle(1300);
  const result = m.uiMgr.getUI(NeutralAccountDialog)!.ui;
  expect(result.txt_head.text).toBe('伤害第一');
  expect(amountOf(player, Currency.gold) - gold).toBe(12_000);
  // Pressed twice to show that the return home runs once: the count goes from 1 to 2, not to 3.
  press(result.btn_ok);
  press(result.btn_ok);
  await settle();
  expect(goHome).toHaveBeenCalledTimes(2);

  const notice = vi.spyOn(m.bossCommon_m, 'addOneBossRelifeUI').mockResolvedValue();
  m.neutral_m.receiveBossRebirth();
  await seconds(120);
  expect(notice).toHaveBeenCalledExactlyOnceWith(HARD_TOO, 10, expect.any(Function));
  await m.neutral_m.showCopySelectViewBycopyId(EASY);
  await settle(400);
  // The requested copy wins over the highest group reached, which is index 3. The request is used
  // up, so copyId is back at 0.
  expect([page().list_boss.selectedIndex, m.neutral_m.topIndex, m.neutral_m.copyId]).toEqual([0, 3, 0]);
});

test('a boss defeated while the map loads still leads to the settlement, and is refused afterwards', async () => {
  const { cell, settle, killBoss, startFight, open, tips, goHome } = await start();
  let finishLoading = () => {};
  // Keeps the fight waiting in its start step until finishLoading() is called.
  startFight.mockReturnValue(
    new Promise((done) => {
      finishLoading = done;
    }),
  );
  press(cell().btn_challenge);
  await settle();
  // The drops arrive before the fight waits for them. It listens from its very start, so they are
  // kept until loading ends.
  await killBoss(HARD);
  finishLoading();
  await settle(1300);
  expect(m.uiMgr.isShowing(NeutralAccountDialog)).toBe(true);
  // No button is pressed: the dialog has to lead home by itself within these eleven seconds.
  for (let second = 0; second < 11; second++) await settle(1000);
  expect(goHome).toHaveBeenCalledOnce();

  await open();
  // Discards the tips collected so far, so that the check below sees only the refusal.
  tips();
  press(cell().btn_challenge);
  await settle();
  expect([cell().tag_dead.visible, tips()]).toEqual([true, [m.st.errorCodeTips(Code.bossDead)]]);
  // Only the first entry was charged. The refused one leaves the count at 2.
  expect(m.neutral_m.CurChallengeNum).toBe(2);
});

test('requests for the list do not pile up on a slow connection', async () => {
  const { line } = await start();
  line.forget();
  line.hold();
  // The replies are held back, so each refresh that falls due in these five seconds finds the
  // first request still unanswered.
  for (let second = 0; second < 5; second++) pass(1000);
  await line.release();
  expect(line.bodies(NeutralBossMsg.CS_NEUTRAL_COPY_LIST_INFO)).toHaveLength(1);
});

test('challenges are restored by time, by tickets, and for diamonds up to the daily limit', async () => {
  const { page, settle, answer, tips, diamonds, server } = await start();
  const add = async () => {
    press(page().btn_add);
    await settle();
  };
  await add();
  expect(tips()).toEqual(['挑战次数已满, 无需购买']);
  const enter = async (fuben_id: number) =>
    (await ask(challenge, { fuben_id, is_open_vip_challage: false })).res.result;
  for (const id of [224001, 224002, 224003]) await enter(id);
  // The order matters: with three copies joined, a fourth is refused, while one of the three can
  // still be entered.
  expect([await enter(224004), await enter(224001)]).toEqual([Code.noTriesLeft, Code.success]);

  const [tickets, before] = [m.bag_m.getNumByTabId(TICKET), diamonds()];
  await add();
  await answer();
  expect([page().txt_challenge_num.text, m.bag_m.getNumByTabId(TICKET)]).toEqual(['1/3', tickets - 1]);
  // Spends the challenge from the ticket, so the purchases below start from 0.
  await enter(224004);
  // Each round declines the ticket and then confirms the diamonds. Two purchases at 20 succeed and
  // give 2/3. The third is refused by the daily limit, since the counter is not yet full.
  for (let purchase = 0; purchase < 3; purchase++) {
    await add();
    await answer('cancelBtn');
    await answer();
  }
  expect([page().txt_challenge_num.text, before - diamonds()]).toEqual(['2/3', 20 + 20]);
  expect(tips().at(-1)).toContain(m.st.errorCodeTips(Code.noTriesLeft));

  server.clock.now += 10 * 3_600_000;
  await settle(1000);
  // Ten hours restore the missing challenge, and the counter must stop at its maximum.
  expect([page().txt_challenge_num.text, page().box_recovery.visible]).toEqual(['3/3', false]);
});

test('the VIP switches multiply the drops, and buy the automatic inspires only once', async () => {
  const { cell, overlay, settle, answer, open, killBoss, gm, line, toast, player } = await start();
  await gm('add_vip_exp 25000');
  await gm('add_card 2');
  m.neutral_m.timesChanges = { type: EVipFunction.TIMES_CHANGE, isAutoAction: true, percent: 2 };
  // countDiamonds asks for three inspires in total for the fight.
  const costs = { isAutoCost: false, costDiamonds: 0, costGold: 0, countDiamonds: 3, countGold: 0 };
  m.neutral_m.autoInspire = { type: EVipFunction.AUTON_INSPIRE, isAutoAction: true, percent: 3, ...costs };
  const wait = async (seconds: number) => {
    for (let i = 0; i < seconds; i++) await settle(1000);
  };
  press(cell().btn_challenge);
  await wait(1);
  expect(toast).not.toHaveBeenCalledWith('自动鼓舞成功！');
  await wait(1);
  expect(toast).toHaveBeenCalledWith('自动鼓舞成功！');
  press(overlay().btn_exit);
  await answer();
  await wait(3);
  // Leaving has to stop the automatic purchases, so three more seconds add none.
  expect(line.bodies(inspire)).toHaveLength(1);

  await open();
  press(cell().btn_challenge);
  await wait(8);
  // The second visit buys only the two inspires that remain of the three. The doubled entry took
  // two challenges, 3 - 2 = 1, and coming back took none.
  expect([line.bodies(inspire).length, m.neutral_m.CurChallengeNum]).toEqual([3, 1]);
  // Military rank tasks pay gold meanwhile, so count the catalysts instead.
  const catalysts = () => bagOf(player).count(200153);
  const before = catalysts();
  await killBoss(HARD);
  expect(catalysts() - before).toBe(24);
});

test('a player who has left is paid by mail, once', async () => {
  const { cell, overlay, settle, seconds, answer, killBoss, server, world } = await start();
  press(cell().btn_challenge);
  await settle();
  // One second of damage puts the player in the ranking before leaving.
  await seconds(1);
  press(overlay().btn_exit);
  await answer();
  const bob = await server.enter('bob');
  expect(await bob.try(challenge, { fuben_id: HARD, is_open_vip_challage: false })).toBe(Code.notOpen);
  runCommand(world.playerOfAccount('bob')!, gmOrderOf('develop'));
  // Bob now meets the conditions but has not joined this fight, so he cannot inspire in it.
  expect(await bob.try(inspire, { fuben_id: HARD })).toBe(Code.badRequest);
  await bob.ask(challenge, { fuben_id: HARD, is_open_vip_challage: false });
  await killBoss(HARD);
  await seconds(5);
  // JSON.stringify throws on a bigint, so those values are replaced by 0.
  const mails = JSON.stringify(await askFor(MailMsg.CS_GET_MAIL_LIST_INFO, {}), (_, value) =>
    typeof value === 'bigint' ? 0 : value,
  );
  expect(mails.match(/战力训练奖励/g)).toHaveLength(1);
});

test('a login resumes a running fight, or returns to the main scene if the boss was defeated meanwhile', async () => {
  const { cell, settle, push, line, startFight, goHome } = await start();
  override({ YMain: { isLoginEnd: true } });
  press(cell().btn_challenge);
  await settle();
  // Leaves first, so that the second start can only come from the pushed message.
  await m.neutral_m.exitCopyBattleView();
  m.neutral_m.relinkNeutralBoss();
  const resumed = { fuben_id: HARD, is_open_vip_challage: false };
  await push(NeutralBossMsg.resumed, resumed);
  await settle();
  expect([startFight.mock.calls.length, m.neutral_m.CurChallengeNum]).toEqual([2, 2]);

  await m.neutral_m.exitCopyBattleView();
  goHome.mockClear();
  // Stands in for a boss that died during the absence, without playing the fight to its end.
  line.stubReply(challenge, Code.bossDead);
  await push(NeutralBossMsg.resumed, resumed);
  expect(goHome).toHaveBeenCalledOnce();
});

test('between two chapters, exactly the rooms that the server admits the player to look open', async () => {
  const stages = stageId(2, 0) - stageId(0, 0);
  const team = [...[3, 4, 5, 6].map((id) => `add_hero ${id}`), 'set_level 60'];
  const { player } = await openClient({}, {}, [
    ...team,
    `pass_stage ${stages - 1}`,
    `open_function ${func.neutralBoss}`,
  ]);
  // Wins the last stage before the next chapter. At a chapter's end that stage counts as passed
  // although it is still the current one: a room that needs stage 20 opens at 20, since 20 < 20 +
  // 1.
  winStage(player);
  // The stage was won on the server directly, so the client has to fetch it before its own check
  // can agree.
  await m.battle_m.GetBattleId();
  const rooms = Array.from(m.st.table.cfg_instanceBossDps.rows.values(), ({ id }) => id);
  const admitted: boolean[] = [];
  for (const fuben_id of rooms) {
    // Focusing tests admission without spending a challenge. The requests run one after another,
    // so the answers keep the order of the rooms.
    admitted.push(isFine(await ask(NeutralBossMsg.CS_NEUTRAL_FOCUS_ON_BOSS, { fuben_id })));
  }
  expect(rooms.map(m.neutral_m.checkReachContion)).toEqual(admitted);
  // Both answers must occur, or the comparison would also hold if every room were open.
  expect(new Set(admitted).size).toBe(2);
});
