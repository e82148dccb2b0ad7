/*
 * Runs the achievement page in a test client with stubbed replies and checks what the player sees.
 * `open` shows the page and then holds the line, so a test can act between a request and its
 * reply, which arrives on `release`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, override, pass, press, tapCell, textsOf } from '#src/game/testClient';
import { AchievementMsg } from '#src/proto';
import { AchievementUIView } from './AchievementUIView';

const showGainGoodsV2 = vi.fn();
let points = 0;

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  // One chain of two steps, both in category 1, and a single point reward: 3 of goods 9 for 10
  // points.
  client = await openClient({
    cfg_achievement: [1, 2].map((id) => ({
      id,
      des: `step ${id}`,
      type: 1,
      condition: 1,
      condition_para: id,
      ...(id === 2 && { pre_achieve: 1 }),
    })),
    cfg_achievementAwards: [{ id: 1, point: 10, awards: [[9, 3]] }],
  });
  // `getMoney` reads `points` at each call, so a test can change the balance while the page is
  // open.
  override({
    YMain: { getMoney: () => points },

    common_popUp_m: { showGainGoodsV2 },
  });
});

async function open(num: number) {
  const achieve_list = [{ achieve_id: 1, num, flag: false }];
  // Last claimed 0 and next 1 means that no point reward is claimed yet, so the page offers reward
  // 1.
  client.line.stubReply(AchievementMsg.list, { achieve_list, achieve_cur_award_id: 0, achieve_next_award_id: 1 });
  const { ui } = (await m.uiMgr.showUI(AchievementUIView))!;
  await client.idle();
  pass(20);
  client.line.hold();
  return ui;
}

test('claiming a step replaces it with the next one', async () => {
  const ui = await open(1);
  press(ui.list_steps.getCell(0)!.getChildByName('claim')!);
  expect(client.line.sent.at(-1)).toEqual([AchievementMsg.claimReward, { achieve_id: 1 }]);
  client.line.stubReply(AchievementMsg.claimReward, {
    achieve_id: 1,
    next_achieve_item: { achieve_id: 2, num: 1, flag: false },
  });
  await client.line.release();
  pass(20);
  expect(textsOf(ui.list_steps)).toEqual(expect.arrayContaining(['step 2', '1/2']));
});

test('a claimed step is gone, even if its reply comes while another category is open', async () => {
  const ui = await open(1);
  press(ui.list_steps.getCell(0)!.getChildByName('claim')!);
  // Leaves the category while the claim is still unanswered.
  tapCell(ui.list_types, 1);
  client.line.stubReply(AchievementMsg.claimReward, {
    achieve_id: 1,
    next_achieve_item: { achieve_id: 2, num: 1, flag: false },
  });
  await client.line.release();
  // No step has type 2, so the list must stay empty; rows here would mean the reply was drawn into
  // the wrong category.
  expect(ui.list_steps.array).toEqual([]);
  tapCell(ui.list_types, 0);
  pass(20);
  expect(textsOf(ui.list_steps)).toEqual(expect.arrayContaining(['step 2', '1/2']));
});

test('the chest claims the award once it is earned, and otherwise shows the next one', async () => {
  points = 9;
  const ui = await open(0);
  press(ui.img_chest);
  expect([ui.box_awards.visible, ui.txt_all.visible]).toEqual([true, false]);
  // Closes the preview again, so that the check below can tell a claim from another toggle.
  press(ui.img_chest);
  points = 10;
  press(ui.img_chest);
  expect([ui.box_awards.visible, client.line.sent.at(-1)]).toEqual([
    false,
    [AchievementMsg.claimPointsReward, { id: 1 }],
  ]);
  // With reward 1 claimed and no row 2 in the config, nothing is left: the bar disappears and the
  // chest only toggles its box.
  client.line.stubReply(AchievementMsg.claimPointsReward, { achieve_cur_award_id: 1, achieve_award_state: false });
  await client.line.release();
  expect(showGainGoodsV2).toHaveBeenCalledWith([{ base_id: 9, num: 3 }]);
  press(ui.img_chest);
  expect([ui.box_bar.visible, ui.box_awards.visible, ui.txt_all.visible]).toEqual([false, true, true]);
});
