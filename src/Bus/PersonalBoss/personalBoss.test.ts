import { beforeEach, expect, test, vi } from 'vitest';
import { type List, NodeEvent, runCallback, Signal } from '#engine';
import { openScreens, pass, press, textsOf } from '#src/Bus/Common/testScreens';
import type { Pt_boss_msg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { PersonalBossUIView } from './PersonalBossUIView';
import { PersonalCopyModule } from './PersonalCopyModule';

const PASS = 5;
const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
const settle = () => new Promise((done) => setTimeout(done));

/** The server's side of the test. */
const server = {
  state: [] as Pt_boss_msg[],
  time: { war_time: 60, war_rate_time: 0 },
  claim: 1,
  asked: [] as number[],
};
let passes = 0;
/** What the fight tells of the living heroes. */
let hear: (shares: ReadonlyMap<number, number>) => void;

beforeEach(() => {
  passes = 3;
  Object.assign(server, { claim: 1, asked: [], time: { war_time: 60, war_rate_time: 0 } });
  server.state = [1, 2, 1, 1].map((enter_type, i) => ({ boss_id: i + 1, enter_type }));
  showTip.mockClear();
  const levels = [1, 10, 50, 90];
  openScreens({
    cfg_hero: [1, 2].map((id) => ({ id, name: `class ${id}`, model_id: 1 })),
    cfg_mode: [{ id: 1, headicon: 'a.png' }],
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
  const answers: Record<number, () => object> = {
    10110001: () => ({ boss_msg: server.state }),
    10110002: () => server.time,
    10110003: () => ({ base_goods_list: [], base_gene_list: [] }),
    10110004: () => ({ base_goods_list: [], base_gene_list: [] }),
  };
  Object.assign(m, {
    percopy_m: new PersonalCopyModule(),
    netMgr: {
      request(id: number, _body: object, callback: (message: object) => void) {
        server.asked.push(id);
        const result = id === 10110003 ? server.claim : 1;
        queueMicrotask(() => callback({ data: { res: { result }, ...answers[id]?.() } }));
      },
    },
    role_m: {
      ifHadRoleId: (classId: number) => classId === 1,
      getMinIndexByRoleId: () => undefined,
      lvLimit: (level: number, count: number) => level <= 20 && count <= 1,
      onRoleAdd: new Signal(),
    },
    bag_m: { getNumByTabId: () => passes, item_num_change: new Signal() },
    main_m: { updateBtnById: vi.fn(), showMainScene: vi.fn() },
    common_tab: { refreshETabViewBtns: vi.fn(), hideETabView: vi.fn() },
    common_popUp_m: { hideBossInfoDialog: vi.fn() },
    maincity_m: { hide: vi.fn() },
    bossCommon_m: { showBossHpUI: vi.fn(), updateBossHpBar: vi.fn(), hideBossHpUI: vi.fn() },
    battle_m: {
      startPersonBB: vi.fn(async (_id: number, onHp: typeof hear) => {
        hear = onHp;
      }),
      onPersonBossDead: vi.fn(async () => {}),
      stopPBFight: vi.fn(async () => {}),
    },
    WarResult_m: { war_res: 0, setGainGoods: vi.fn(async () => {}) },
    YMain: { set_hp_perc: vi.fn(), resetHp: vi.fn() },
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

test('the page opens at the last boss that can be faced, and tells why others can’t', async () => {
  const ui = await openPage();
  expect(textsOf(ui.boss_list).filter((text) => text.startsWith('boss'))).toEqual([
    'boss 1',
    'boss 2',
    'boss 3',
    'boss 4',
  ]);
  expect([m.percopy_m.curId, ui.btn_start.label, ui.cost_num.text]).toEqual([2, '扫 荡', '3/1']);
  press(ui.btn_start);
  await settle();
  expect(server.asked).toEqual([10110001, 10110004]);

  await tapBoss(ui.boss_list, 2);
  press(ui.btn_start);
  await tapBoss(ui.boss_list, 0);
  passes = 0;
  m.percopy_m.ifRoleCostDot();
  press(ui.btn_start);
  const [, other] = ui.role_list.array;
  runCallback(ui.role_list.mouseHandler, [{ kind: NodeEvent.CLICK }, 1]);
  await settle();
  expect(ui.boss_list.array).toHaveLength(2);
  press(ui.btn_start);
  expect(showTip.mock.calls.map(([text]) => text)).toEqual(['等级不够', '道具不足', '未获得此角色']);
  expect(other).toMatchObject({ h_id: 2, isOwned: false });
});

test('the boss bleeds by the second, but not while all heroes are down; then the prize is claimed', async () => {
  const { percopy_m, bossCommon_m, battle_m, WarResult_m, main_m } = m;
  const bar = vi.mocked(bossCommon_m.updateBossHpBar);
  percopy_m.curId = 1;
  server.time = { war_time: 60, war_rate_time: 45 };
  await Promise.all([percopy_m.challengeBoss(), percopy_m.challengeBoss()]);
  expect(battle_m.startPersonBB, 'in spite of a second tap').toHaveBeenCalledOnce();
  expect(bar.mock.lastCall?.[0]).toMatchObject({ curHp: 75, initHp: 300 });
  hear(new Map());
  pass(5000);
  expect(bar).toHaveBeenCalledOnce();
  hear(new Map([[1, 0.5]]));
  pass(14_000);
  expect(battle_m.onPersonBossDead).not.toHaveBeenCalled();
  pass(1000);
  await settle();
  expect(server.asked.at(-1)).toBe(10110003);
  expect(main_m!.showMainScene).not.toHaveBeenCalled();
  const [, , close] = vi.mocked(WarResult_m.setGainGoods).mock.lastCall!;
  close?.();
  await settle();
  expect(main_m!.showMainScene).toHaveBeenCalledOnce();
});

test('a refused prize doesn’t keep the player in the lair', async () => {
  m.percopy_m.curId = 1;
  server.claim = 25;
  await m.percopy_m.rewards();
  expect([showTip.mock.calls.length, vi.mocked(m.main_m!.showMainScene).mock.calls.length]).toEqual([1, 1]);
});
