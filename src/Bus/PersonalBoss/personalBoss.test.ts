/*
 * Plays the solo boss feature through a test client with stubbed replies and a clock moved by
 * hand. The setup builds two classes of bosses around a hero of level 20 and replaces the battle,
 * health bar and result modules with mocks. The tests then press buttons or call the module, and
 * check the messages sent, the tips shown and the calls that reached the mocks. The passes and
 * reportHealth variables let a test change the item count and the heroes' health midway.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type List, NodeEvent, runCallback } from '#engine';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { PersonalBossMsg } from '#src/proto';
import { PersonalBossUIView } from './PersonalBossUIView';

const PASS = 5;
const settle = () => client.idle();
/**
 * Keeps the ids from 10110000 to 10119999, so that messages of other features don't disturb the
 * comparison.
 */
const sentIds = () => client.line.sent.map(([id]) => id).filter((id) => Math.floor(id / 10_000) === 1011);

let passes = 0;
/** The fight's callback that reports the health of the living heroes. */
let reportHealth: (shares: ReadonlyMap<number, number>) => void;

let client: Client;

beforeEach(async () => {
  passes = 3;

  // The hero's level 20 meets 1 and 10 but not 50 and 90, so bosses 1 and 2 are unlocked.
  const levels = [1, 10, 50, 90];
  client = await openClient({
    cfg_monster: [{ id: 9, monstername: 'ape', profession: 1, lv: 3 }],
    cfg_item: [{ id: PASS, src: 'pass.png', rare: 1 }],
    cfg_instanceBossPerson: [
      ...levels.map((level, i) => ({
        id: i + 1,
        classify: 1,
        name: `boss ${i + 1}`,
        map_boss_id: 1,
        monster_id: [9],
        blood_num: 3,
        lv: [1, level] as const,
        expend: [[PASS, 1]] as const,
      })),
      ...[5, 6, 7].map((id) => ({
        id,
        classify: 2,
        name: `boss ${id}`,
        map_boss_id: 1,
        monster_id: [9],
        lv: [1, 90] as const,
      })),
    ],
  });
  const boss_msg = [1, 2, 1, 1].map((enter_type, i) => ({ boss_id: i + 1, enter_type }));
  client.line.stubReply(PersonalBossMsg.list, { boss_msg });
  for (const id of [PersonalBossMsg.claimRewards, PersonalBossMsg.sweep] as const) client.line.stubReply(id, 1);
  m.role_m.setRoleLv(m.role_m.getRoleByIndex(0)!.h_id, 20);
  await settle();
  // Drops what was sent during startup, so that the tests see their own messages.
  client.line.forget();
  override({
    bag_m: { getNumByTabId: () => passes },
    main_m: { showMainScene: vi.fn() },
    bossCommon_m: { showBossHpUI: vi.fn(), updateBossHpBar: vi.fn(), hideBossHpUI: vi.fn() },
    battle_m: {
      startPersonBB: vi.fn(async (_id: number, onHp?: typeof reportHealth) => {
        // Kept so that a test can play the battle's part and report health itself.
        reportHealth = onHp!;
      }),
      onPersonBossDead: vi.fn(async () => {}),
      stopPBFight: vi.fn(async () => {}),
    },
    WarResult_m: { setGainGoods: vi.fn(async () => {}) },
  });
});

async function openPage() {
  await m.uiMgr.showUI(PersonalBossUIView);
  await settle();
  pass(400);
  return m.uiMgr.getUI(PersonalBossUIView)!.ui;
}
const tapBoss = async (list: List, index: number): Promise<void> => {
  list.selectedIndex = index;
  await settle();
  pass(400);
};

test('the page opens at the last boss that can be challenged, and shows why others cannot', async () => {
  const ui = await openPage();
  // Boss 2 is the last unlocked one, and two locked ones are listed after it, which makes four.
  expect(textsOf(ui.boss_list).filter((text) => text.startsWith('boss'))).toEqual([
    'boss 1',
    'boss 2',
    'boss 3',
    'boss 4',
  ]);
  // Three passes are held and one is needed, hence 3/1.
  expect([m.percopy_m.curId, ui.btn_start.label, ui.cost_num.text]).toEqual([2, '扫 荡', '3/1']);
  press(ui.btn_start);
  await settle();
  expect(sentIds()).toEqual([PersonalBossMsg.list, PersonalBossMsg.sweep]);

  await tapBoss(ui.boss_list, 2);
  press(ui.btn_start);
  await tapBoss(ui.boss_list, 0);
  passes = 0;
  // Changing the variable fires no item event, so the dots are recalculated by hand.
  m.percopy_m.ifRoleCostDot();
  press(ui.btn_start);
  const [, other] = ui.role_list.array;
  runCallback(ui.role_list.mouseHandler, [{ kind: NodeEvent.CLICK }, 1]);
  await settle();
  // None of this class's three bosses is unlocked. The last unlocked index is then -1, and the
  // slice ends at -1 + 1 + 2 = 2.
  expect(ui.boss_list.array).toHaveLength(2);
  press(ui.btn_start);
  // In order: boss 3 needs level 50, boss 1 has no pass left to pay with, and the second class has
  // no hero.
  expect(client.showTip.mock.calls.map(([text]) => text)).toEqual(['等级不够', '道具不足', '未获得此角色']);
  expect(other).toMatchObject({ h_id: 2, isOwned: false });
});

test('the boss loses health every second unless all heroes are down, and then the reward is claimed', async () => {
  const { percopy_m, bossCommon_m, battle_m, WarResult_m, main_m } = m;
  const bar = vi.mocked(bossCommon_m.updateBossHpBar);
  percopy_m.curId = 1;
  client.line.stubReply(PersonalBossMsg.challenge, { war_time: 60, war_rate_time: 45 });
  await Promise.all([percopy_m.challengeBoss(), percopy_m.challengeBoss()]);
  expect(battle_m.startPersonBB, 'in spite of a second tap').toHaveBeenCalledOnce();
  // Taps on another row that came before the reply.
  percopy_m.curId = 2;
  // Three layers make 300 HP, drained over 60 seconds at 5 per second. With 45 seconds gone, 15 ×
  // 5 = 75 HP remain.
  expect(bar.mock.lastCall?.[0]).toMatchObject({ curHp: 75, initHp: 300 });
  reportHealth(new Map());
  pass(5000);
  // The one call is the first drawing of the bar; the five seconds without living heroes added
  // none.
  expect(bar).toHaveBeenCalledOnce();
  reportHealth(new Map([[1, 0.5]]));
  // Fourteen ticks take 70 of the 75 HP, so the boss dies on the fifteenth.
  pass(14_000);
  expect(battle_m.onPersonBossDead).not.toHaveBeenCalled();
  pass(1000);
  await settle();
  // The claim names boss 1, although curId has been 2 since the fight began.
  expect(client.line.sent.at(-1)).toEqual([PersonalBossMsg.claimRewards, { boss_id: 1 }]);
  expect(main_m.showMainScene).not.toHaveBeenCalled();
  const [, , close] = vi.mocked(WarResult_m.setGainGoods).mock.lastCall!;
  close?.();
  await settle();
  expect(main_m.showMainScene).toHaveBeenCalledOnce();
});

test('the player returns to the main scene even if the reward is refused', async () => {
  // Without a reply body the stub refuses the claim, in place of the accepted one from the setup.
  client.line.stubReply(PersonalBossMsg.claimRewards);
  await m.percopy_m.rewards(1);
  expect([client.showTip.mock.calls.length, vi.mocked(m.main_m.showMainScene).mock.calls.length]).toEqual([1, 1]);
});
