/*
 * Runs the rank-up task screen and the popup for a new rank on a client opened with small fixture
 * tables. The setup replaces fight power, the bag, the item tip and the effect player with stubs
 * that read `have` or write to `showItem` and `endings`. A test meets a condition by changing the
 * cache or `have`, and finishes an effect by calling the newest entry of `endings`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { runCallback } from '#engine';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { MilitaryTaskUI } from './MilitaryTaskUI';
import { MilitaryUpgradeUIView } from './MilitaryUpgradeUIView';

const MEDAL = 50;
const showItem = vi.fn();

/**
 * The stubs read this at call time, so a test can change it while a screen is open.
 */
let have: { power: number; medals: number };
let endings: (() => void)[];

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  have = { power: 1, medals: 1 };
  endings = [];
  client = await openClient({
    cfg_item: [{ id: MEDAL, name: 'medal' }],
    cfg_language: ['', 'no task', 'tasks', 'level', 'power', 'item', '$0 heroes of $1', 'task $0'].map((zh, index) => ({
      id: 54_200 + index,
      zh,
    })),
    cfg_mission: [
      { mis_id: 7, mis_name: 'run', progress_detection: [2], need_level: [1, 5], award_item: [[MEDAL, 3]] },
    ],
    cfg_heroMilitaryrank: [1, 2, 3].map((military_rank) => ({
      military_rank,
      name: `rank ${military_rank}`,
      icon: '',
      need_mis: [7],
      need_lv: [1, 10],
      need_combat: 100,
      need_item: [[MEDAL, 9]],
    })),
  });
  // Has to run before the override, which replaces `showDetail` itself. The stub hands out this
  // same object with its `items` swapped.
  const details = await m.tip_m.showDetail();
  override({
    YMain: {
      get fightPower() {
        return have.power;
      },
    },
    bag_m: { getNumByTabId: () => have.medals },
    tip_m: { showDetail: async () => Object.assign(details, { items: showItem }) },
    ueMgr: { show: (_id, _parent, _at, end) => void (end && endings.push(() => runCallback(end))) },
  });
});

test('a tip names the first condition that is missing for the next rank', async () => {
  const rise = vi.spyOn(m.military, 'rise').mockResolvedValue();
  const { cache } = m.military;
  cache.updateRank(1, { t_id: 7, status: 1 });
  const view = (await m.uiMgr.showAndUpdateUI(MilitaryTaskUI, 2))!;
  const { btn_lvUp, btn_go, box_cond, img_dot, txt_reward, item_2, box_canDo } = view.ui;
  expect([box_cond.visible, btn_go.visible, txt_reward.text]).toEqual([true, false, 'medal*3']);
  // The steps follow the order in which the button reports what is missing: task, level 10, power
  // 100, 9 medals.
  const steps = [
    () => cache.updateTaskStatus({ t_id: 7, status: 3 }),
    () => m.role_m.setRoleLv(m.role_m.getRoleByIndex(0)!.h_id, 10),
    () => Object.assign(have, { power: 100 }),
    () => Object.assign(have, { medals: 9 }),
  ];
  // The press comes before the step, so the first press finds nothing met and the fourth lacks
  // just the medals.
  for (const step of steps) {
    press(btn_lvUp);
    step();
  }
  expect(client.showTip.mock.calls.map(([text]) => text)).toEqual(['tasks', 'level', 'power', 'item']);
  await vi.waitFor(() => expect(showItem).toHaveBeenCalledTimes(1));
  // Changing `have` fires no event, so the view is redrawn by hand.
  view.onUpdateUI();
  press(btn_lvUp);
  expect([img_dot.visible, rise.mock.calls.length]).toEqual([true, 1]);

  // Rank 1 is already reached, so its page has nothing left to pay or do.
  view.onUpdateUI(1);
  expect([item_2.visible, box_canDo.visible]).toEqual([false, false]);
});

test('the popup for a new rank can be closed only after its last effect', async () => {
  const view = (await m.uiMgr.showAndUpdateUI(MilitaryUpgradeUIView, 2))!;
  const { black, btn_ok, txt_tip, img_lv } = view.ui;
  // Taken before the text starts to type itself out, while the label still holds the whole speech.
  const speech = txt_tip.text;
  press(black);
  press(black);
  pass(520);
  endings.pop()!();
  pass(200);
  expect([speech.startsWith(txt_tip.text), txt_tip.text.length < speech.length, btn_ok.visible]).toEqual([
    true,
    true,
    false,
  ]);
  press(black);
  // Allows 50 ms for each character of the speech, plus some slack.
  pass(50 * speech.length + 300);
  expect([textsOf(txt_tip), img_lv.skin, view.isShow()]).toEqual([
    [speech],
    'uiRes/advanced/fclip_advanced_03.png',
    true,
  ]);
  endings.pop()!();
  press(btn_ok);
  expect(view.isShow()).toBe(false);
});
