/*
 * Plays the trial through the client's own screens, connected to a test server, by pressing
 * buttons and reading the texts and lists that appear. Each test starts on the entry page of a
 * developed player, with the map and battle controllers overridden so that walking and fighting
 * finish at once. From there the usual path is entering the hall, tapping a pass card, confirming
 * the popup and leaving through the result. Client and server time are moved separately, and the
 * helpers let messages and screens settle before a test looks at them.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { timesDone } from '#server/features/tasks/feats';
import { second } from '#server/game/moments';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { VipFuntionTip } from '#src/Bus/Vip/VipFuntionTip';
import { BattleEvent } from '#src/battle/battleTypes';
import { Deed } from '#src/config/deeds';
import { STEP_MS } from '#src/config/units';
import { onClickNPC } from '#src/ecs/hud/taps';
import { ask } from '#src/framework/network/replies';
import { type Client, openDevelopedClient, override, pass, press } from '#src/game/testClient';
import { withCuts } from '#src/game/testCuts';
import { MailMsg, type Pt_war_command, TeamMsg, TrialMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { TeamTrialEnterUIView } from './TeamTrialEnterUIView';
import { TeamTrialInfoUIView } from './TeamTrialInfoUIView';
import { TeamTrialPopUIView } from './TeamTrialPopUIView';
import { TeamTrialUIViewState } from './TrialConst';

const [SWARM, ELITE, BOSS] = [0, 1, 2];
const FIRST_HALL = 407101;

let client: Client;
/**
 * The map that the overridden controller reports: 0 at home, 1 in a fight, and otherwise the hall
 * of the current layer. Shared by the overrides, so it is reset before each test.
 */
let mapId: number;
const goHome = vi.fn(async () => {
  mapId = 0;
});

const page = () => m.uiMgr.getUI(TeamTrialEnterUIView)!.ui;
const hud = () => m.uiMgr.getUI(TeamTrialInfoUIView)!.ui;
const popup = () => m.uiMgr.getUI(TeamTrialPopUIView)!.ui;
const card = (index: number) => childrenOf(hud().passProgList.getCell(index)!);
const isInHall = () =>
  m.uiMgr.isShowing(TeamTrialInfoUIView) &&
  m.uiMgr.getUI(TeamTrialInfoUIView)?.curState === TeamTrialUIViewState.IN_COPY;

/** Lets the fight's time pass, and then plays every enemy's death at once. */
function replay({ war_heros, bs }: Pt_war_command, onEnd?: () => void): void {
  // The server counts kills only once the fight has reached them, so its clock has to move before
  // the deaths are played and reported.
  client.server.clock.now += bs.length * STEP_MS;
  const mIds = war_heros.filter(({ camp_type }) => camp_type === 2).map(({ heroatt }) => heroatt.hid);
  m.gEventMgr.event(BattleEvent.ON_ENEMY_DEAD, { mId: 1, mIds, mPos: [] });
  onEnd?.();
}

async function settle(): Promise<void> {
  // A reply can set off another request or a delayed step on the screen, so waiting for the line
  // and letting time pass take turns.
  for (let round = 0; round < 3; round++) {
    await client.idle();
    pass(20);
  }
}

async function tap(node: Parameters<typeof press>[0]): Promise<void> {
  press(node);
  await settle();
}

const confirmDialog = () => tap(m.uiMgr.getUI(TipsDialogUIViewV2)!.ui.btn_confirm);

async function passSeconds(count: number): Promise<void> {
  for (let i = 0; i < count; i++) {
    client.server.clock.now += 1000;
    second.happen(client.world);
  }
  // The answer arrives after everything the server pushed during those seconds, so waiting for it
  // means that the pushes have come in too.
  await ask(TrialMsg.REQ_TRIAL_COUNT, {});
  await settle();
}

/**
 * Needs the entry page to be open, and returns only when the server has let the layer start.
 */
async function enterAlone(): Promise<void> {
  await tap(page().singleBtn);
  await vi.waitFor(() => expect(m.teamtrial_m.model.isStartedCopy).toBe(true));
  await settle();
}

async function clearLayer(): Promise<void> {
  for (const index of [SWARM, ELITE]) {
    await tap(card(index).gotoBtn);
    await tap(popup().btn_confirm);
  }
  // The boss is not decided by a replayed report like the other two passes, but by the server as
  // its seconds go by, hence the wait instead of a popup to confirm.
  await tap(card(BOSS).gotoBtn);
  await passSeconds(14);
}

beforeEach(async () => {
  client = await openDevelopedClient();
  mapId = 0;
  goHome.mockClear();
  const done = async (): Promise<void> => {};
  // Moves the player off the hall's map, so a test can tell whether the trial really leads back
  // there after a fight.
  const enterFight = async (): Promise<void> => {
    mapId = 1;
  };
  override({
    main_m: { showMainScene: goHome, noField: false },
    maincity_m: { hide: () => {} },
    ecsCtrl: {
      async onEnterSafeMap(id) {
        // Compared before mapId is overwritten, since the result says whether the map has changed.
        const isNew = id !== mapId;
        mapId = id;
        return isNew;
      },
      get curMapId() {
        return mapId;
      },
      isInMutiSafeMap: true,
      gotoNPC: (_, onArrive) => onArrive?.(),
      updateBossHp: () => {},
    },
    battle_m: {
      initCommandFight: enterFight,
      startCommandFight: replay,
      stopCommandFight: (then) => then?.(),
      startMutiPlayerBossFight: enterFight,
      onMutiPlayerBossDead: done,
      stopMpBossFight: done,
    },
  });
  vi.spyOn(m.battle_m.cmdFightCtrl, 'isReady', 'get').mockReturnValue(true);
  await m.teamtrial_m.showTrialEnterView();
  await settle();
});

test('a single player clears a layer, enters and leaves the next one, and gets its reward by mail', async () => {
  expect([page().challengeNumL.text, page().awardList.array.length]).toEqual(['2/2', 5]);
  // Pressed without settling, so the tap inside enterAlone comes while the first entry is still
  // under way.
  press(page().singleBtn);
  await enterAlone();
  expect(client.line.bodies(TrialMsg.REQ_ENTER_TRIAL), 'a double tap enters once').toHaveLength(1);
  expect([mapId, hud().countDownL.text, card(BOSS).progL.text]).toEqual([FIRST_HALL, '倒计时:05:00', '100%']);

  await tap(card(SWARM).gotoBtn);
  expect([hud().curPassName.text, popup().panel_victory.visible]).toEqual(['清剿辐射虫', true]);
  await tap(popup().btn_confirm);
  await passSeconds(1);
  expect([isInHall(), card(SWARM).progL.text, card(SWARM).gotoBtn.visible]).toEqual([true, '6/6', false]);
  await tap(card(ELITE).gotoBtn);
  await tap(popup().btn_confirm);
  await tap(card(BOSS).gotoBtn);
  // Read before the boss falls, to measure only what the cleared layer pays.
  const before = m.YMain.Diamond;
  await passSeconds(14);
  expect([popup().lvlL.text, popup().withTimeL.text, popup().tipsL.visible]).toEqual(['第一考', '下一考(5)', false]);
  // The grade is the last letter of the image's name; with an ending of four characters such as
  // ".png" it stands fifth from the end.
  expect([popup().scoreLvImg.skin.at(-5), m.YMain.Diamond - before]).toEqual(['S', 5]);
  expect(timesDone(client.player, Deed.teamTrial)).toBe(1);

  await tap(popup().sureBtn);
  // The hall of layer 2 has the next map id, and going on cost nothing: 1 of 2 challenges is left
  // after the first entry.
  expect([mapId, isInHall(), m.YMain.getCopyChallengeNum(ECopy.TeamTrial)]).toEqual([FIRST_HALL + 1, true, 1]);
  await tap(hud().exitBtn);
  await confirmDialog();
  expect([popup().scoreLvImg.skin.at(-5), popup().awardList.array.length]).toEqual(['D', 3]);
  // Added before the trial is left, and called after it: a tap on an NPC must reach the city's own
  // listeners again once the player is out.
  const cityListener = vi.fn();
  onClickNPC.add(cityListener);
  await tap(popup().sureBtn);
  onClickNPC.dispatch([1, {}]);
  onClickNPC.remove(cityListener);
  expect([goHome.mock.calls.length, isInHall(), cityListener.mock.calls.length]).toEqual([1, false, 1]);
  const { mail_list } = await ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  expect(mail_list.filter(({ title }) => title[0] === '异种试炼奖励')).toHaveLength(1);
});

test('a layer that is cleared too late does not unlock the next one, and shows the time it needs', async () => {
  await enterAlone();
  // The limit for the next layer is 180 seconds. After 170 there are 10 left, and the boss alone
  // takes the 14 seconds that clearLayer waits, so the layer ends too late.
  await passSeconds(170);
  expect(hud().countDownShowL.text).toBe('10秒后降为中等级评价');
  await clearLayer();
  expect([popup().withTimeL.text, popup().tipsL.visible]).toEqual(['离开(5)', true]);
  expect(popup().tipsL.text).toBe('下次努力,3分0秒内完成,可进入下一考');
});

test('with a team of bots, auto-manage clears a layer that has been cleared well before', async () => {
  await enterAlone();
  expect(popup().startBtn.mouseEnabled, 'never cleared').toBe(false);
  await clearLayer();
  await tap(popup().sureBtn);
  await tap(card(BOSS).gotoBtn);
  // The first exit leaves the boss fight for the hall, and the second leaves the trial, so that
  // the player is free to join a team.
  await tap(hud().exitBtn);
  await confirmDialog();
  await tap(hud().exitBtn);
  await confirmDialog();
  await tap(popup().sureBtn);

  const { teams } = await ask(TeamMsg.list, {});
  await m.team_m.applyEnterTeam(teams.find(({ base_info }) => base_info.copy_type === ECopy.TeamTrial)!.base_info.t_id);
  // Goes second by second, so the client can react to each push before the next one.
  for (let i = 0; i < 6; i++) await passSeconds(1);
  await tap(m.uiMgr.getUI('TeamUIView')!.ui.btn_agree);
  await passSeconds(3);
  expect(mapId).toBe(FIRST_HALL);
  m.teamtrial_m.showAutoManageView();
  await tap(popup().startBtn);
  // The client's timers and the server's clock advance together, a second each round. Auto-manage
  // picks the passes, the test only confirms victories, and 60 rounds bound the wait if no result
  // shows up.
  for (let i = 0; i < 60 && !popup().resultPop.visible; i++) {
    if (popup().panel_victory.visible) await tap(popup().btn_confirm);
    pass(1000);
    await passSeconds(1);
  }
  expect(popup().withTimeL.text).toMatch('下一考');
  expect(client.line.bodies(TrialMsg.REQ_ENTER_TRIAL).at(-1)).toEqual({ enter_type: 2 });
});

test('a player who falls before the boss returns to the hall and can try again', async () => {
  const table = client.server.game.tables.cfg_instanceBossTrialspass;
  const row = vi.spyOn(table, 'row');
  // Such a loss of health makes the player fall in any boss fight. The row is taken from the map
  // underneath, because calling the mocked row here would recurse endlessly.
  row.mockImplementation((id) => ({ ...table.rows.get(String(id))!, minus_hp: 1e9 }));
  // Registered up front, so the table is restored even if an expectation fails.
  onTestFinished(() => row.mockRestore());
  await enterAlone();
  // The second round shows that a lost fight leaves the card usable.
  for (let attempt = 0; attempt < 2; attempt++) {
    await tap(card(BOSS).gotoBtn);
    expect(isInHall()).toBe(false);
    await passSeconds(8);
    expect([isInHall(), mapId, popup().panel_victory.visible]).toEqual([true, FIRST_HALL, false]);
  }
});

test('a refused exit still leads to the main scene, without the drops of the layer before', async () => {
  await enterAlone();
  await clearLayer();
  await tap(popup().sureBtn);
  // The server gives 28 when there is no run to exit. The result must then have an empty list
  // rather than the first layer's drops, and its button must still lead home.
  client.line.stubReply(TrialMsg.REQ_EXIT_TRIAL, 28);
  await tap(hud().exitBtn);
  await confirmDialog();
  expect(popup().awardList.array).toEqual([]);
  await tap(popup().sureBtn);
  expect(goHome).toHaveBeenCalledOnce();
});

test('a reconnect on the safe map keeps the player in the layer, and one in a fight leads back there with a word', async () => {
  await enterAlone();
  override({ YMain: { resumeFight: (resume) => void resume() } });
  await client.push(TrialMsg.ON_RECONECT, { layer_id: 1 });
  await settle();
  // One start request came from entering and one from the reconnect, which thus asks for the
  // layer's state anew.
  expect([isInHall(), client.line.bodies(TrialMsg.REQ_START_COPY).length]).toEqual([true, 2]);
  expect(client.showTip).not.toHaveBeenCalled();
  // Only the view is set to the fight, which is enough for the reconnect to take its other path,
  // with a tip.
  m.uiMgr.getUI(TeamTrialInfoUIView)!.changeShowState(TeamTrialUIViewState.IN_BATTLE);
  await client.push(TrialMsg.ON_RECONECT, { layer_id: 1 });
  await settle();
  expect(client.showTip).toHaveBeenCalledOnce();
  expect(goHome).not.toHaveBeenCalled();
});

test('a player who taps on a dead line and enters on another device is led in when the first one connects', async () => {
  const line = await withCuts(client);
  await line.cut();
  await tap(page().singleBtn);
  // Logs in to the same account from elsewhere, so the run exists on the server without this
  // client knowing of it.
  const device = await client.server.enter('ann');
  await device.ask(TrialMsg.REQ_ENTER_TRIAL, { enter_type: 1 });
  await device.ask(TrialMsg.REQ_START_COPY, {});
  device.socket.close();
  await vi.waitFor(() => expect(client.player.isOnline).toBe(false));
  await line.reconnect();
  await settle();
  expect([isInHall(), mapId, m.teamtrial_m.model.isStartedCopy]).toEqual([true, FIRST_HALL, true]);
  // The tap on the dead line was never sent; the reconnect has to find the running layer instead
  // of entering again.
  expect(client.line.bodies(TrialMsg.REQ_ENTER_TRIAL), 'the old tap is not repeated').toEqual([]);
});

test('the buttons show the multiple that the server uses, also after a purchase and without the card', async () => {
  await client.gm('add_vip_exp 100000');
  await client.gm('add_card 2');
  await enterAlone();
  // One challenge is spent by now. With 1 left the switch can be on at the server while the button
  // still offers a single entry; buying one more makes 2, enough for the double entry.
  await tap(hud().exitBtn);
  await confirmDialog();
  await tap(popup().sureBtn);
  await m.teamtrial_m.showTrialEnterView();
  const hasCard = vi.spyOn(m.yueka_m, 'hasCard', 'get').mockReturnValue(true);
  const isOnAtServer = async () => (await ask(TrialMsg.REQ_TRIAL_COUNT, {})).is_open_vip_challage;
  await tap(page().vipBtn);
  const toggle = await vi.waitFor(() => m.uiMgr.getUI(VipFuntionTip)!.ui.switch_times);
  await tap(toggle);
  expect([await isOnAtServer(), page().singleBtn.label]).toEqual([true, '单人进入']);
  await tap(page().addBtn);
  await confirmDialog();
  expect(page().singleBtn.label).toBe('单人2倍进入');
  // Without the card the switch must still turn off, at the server as well as on the button.
  hasCard.mockReturnValue(false);
  await tap(toggle);
  expect([await isOnAtServer(), page().singleBtn.label]).toEqual([false, '单人进入']);
});

test('the page shows the multiple, sells challenges, and keeps its counts after a refusal', async () => {
  await tap(page().addBtn);
  await confirmDialog();
  // A bought challenge adds to the count but not to the total, so the count may exceed it.
  expect(page().challengeNumL.text).toBe('3/2');
  m.vip.set_vipGrade(11);
  client.line.stubReply(TrialMsg.REQ_TRIAL_COUNT, { challenge_num: 2, challenge_total: 2, is_open_vip_challage: true });
  await m.teamtrial_m.showTrialEnterView();
  expect([page().singleBtn.label, page().teamEnterBtn.label]).toEqual(['单人2倍进入', '队伍2倍进入']);
  client.line.stubReply(TrialMsg.REQ_TRIAL_COUNT, 40);
  await m.teamtrial_m.showTrialEnterView();
  // The refused request must not wipe the 2 challenges known from the reply before, which keep the
  // red dot on.
  expect(m.teamtrial_m.showRedDot()).toBe(true);
  client.line.stubReply(TrialMsg.REQ_TRIAL_COUNT, { challenge_num: 0, challenge_total: 2 });
  await m.teamtrial_m.showTrialEnterView();
  // With no challenges left, helping others takes the place of entering alone.
  expect([page().singleBtn.visible, page().helperEnterBtn.visible]).toEqual([false, true]);
});
