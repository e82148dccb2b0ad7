/*
 * Opens SoulEquipView in a test client with small fixture tables and checks what it draws and how
 * it answers presses. The bag and the soulEquip control are stubs, so the view sees a reply when a
 * test emits SOUL_EQUIP_UPGRADE itself. Time moves through pass, which lets the repeat delays of a
 * held button be checked closely.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodeEvent } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import { openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { SoulEquipView } from './SoulEquipView';
import { SOUL_EQUIP_UPGRADE } from './soulEquipEvents';

const [DATA, PROTOTYPE, HP, EARLY, LATE] = [50, 51, 1, 8, 9];
const soulEquipUpgrade = vi.fn();
const showItem = vi.spyOn(GameUtil, 'openItemsTip').mockResolvedValue(undefined as never);
/**
 * Read by the stub at call time, so a test can move both machines to another level while the view
 * is open.
 */
let level: number;

beforeEach(async () => {
  vi.clearAllMocks();
  level = 1;
  await openClient({
    cfg_item: [{ id: DATA }, { id: PROTOTYPE }],
    cfg_attribute: [{ id: HP, display_name: 'life', display_rule: 1 }],
    cfg_soulmachine: [1, 2].map((id) => ({
      id,
      name: `machine ${id}`,
      skill: [EARLY, LATE, 7],
      materials: [[DATA], [PROTOTYPE]],
    })),
    cfg_soulmachinestrengthen: [1, 2].flatMap((id) =>
      [0, 1, 2].map((lv) => ({
        id: 100 * id + lv,
        soulmachine_id: id,
        level: lv,
        exp: 40,
        attributes: [[HP, 5 * lv]],
        ...(lv > 0 && { skill_lv: [[lv === 1 ? EARLY : LATE, 1]] }),
      })),
    ),
    cfg_skillV2: [EARLY, LATE].map((id) => ({ id, skill_name: `skill ${id}` })),
  });

  override({
    bag_m: { getBagNumByItemId: () => 3 },
    soulEquip: {
      soulEquipUpgrade,
      // Row ids are 100 * machine + level: machine 1 at level 1 gives row 101 with the attribute
      // at 5, and the next row 102 has 10.
      getSoulEquipDataById: (id: number) => m.st.getSoulMachineStrengItem(100 * id + level),
      getSoulEquipCurExpById: () => 10,
    },
  });
});

async function open() {
  const { ui } = (await m.uiMgr.showUI(SoulEquipView))!;
  pass(40);
  return ui;
}

test('the selected machine shows its current and its next attributes', async () => {
  const ui = await open();
  expect(textsOf(ui.list_attr)).toEqual(['life', '5', '10']);
  expect([ui.txt_progressBar.text, ui.txt_nextSkillInfo.text]).toEqual(['10/40', '+2可激活skill 9LV.1']);
  expect([ui.view_skillItem1, ui.view_skillItem2].flatMap(textsOf)).toEqual(['LV.1', 'LV.0']);

  // Level 2 is the last row of each machine, so the next value turns into Max and the bar shows
  // its text for a full level.
  level = 2;
  press(ui.list_soulEquip.getCell(1)!.findDeep('image_bg')!);
  pass(40);
  expect(ui.txt_soulEquipName.text).toBe('machine 2');
  expect([textsOf(ui.list_attr), ui.txt_progressBar.text]).toEqual([['life', '10', 'Max'], '已满级']);

  const second = ui.list_mat.getCell(1)!.findDeep('img_bg')!;
  // The first press on a material leaves the tip closed; a second press on the same cell opens it.
  press(second);
  expect(showItem).not.toHaveBeenCalled();
  press(second);
  expect(showItem).toHaveBeenCalledWith(PROTOTYPE);
});

test('a held button upgrades again after each reply, faster from the fourth on, until it is released', async () => {
  const { btn_sure } = await open();
  const reply = (): void => void m.gEventMgr.event(SOUL_EQUIP_UPGRADE);
  const waits = [400, 400, 400, 200];
  btn_sure.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN });
  expect(soulEquipUpgrade).toHaveBeenLastCalledWith(101, [DATA], 1);
  waits.forEach((wait, index) => {
    reply();
    // Checks 40 on either side of the delay: for 400, no new call at 360 and exactly one more at
    // 440.
    pass(wait - 40);
    expect(soulEquipUpgrade).toHaveBeenCalledTimes(index + 1);
    pass(80);
    expect(soulEquipUpgrade).toHaveBeenCalledTimes(index + 2);
  });
  reply();
  // The release follows a reply, so a repeat is already pending. Waiting 600 outlasts both delays,
  // and a repeat that survived the release would show up as a sixth call.
  btn_sure.event(NodeEvent.UP, { kind: NodeEvent.UP });
  pass(600);
  expect(soulEquipUpgrade).toHaveBeenCalledTimes(5);
});
