/*
 * Drives the talent screens through button presses and holds, and checks the visible texts and the
 * requests they send. Most tests write talents and stones straight into the model and hold the
 * connection, so requests pile up in the sent list without an answer. The last test opens a
 * developed client instead and releases the connection at a chosen moment, to see what a late
 * reply does.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type List, NodeEvent, set, stage } from '#engine';
import {
  type Client,
  openClient,
  openDevelopedClient,
  pass,
  press,
  pressDetailButton,
  textsOf,
} from '#src/game/testClient';
import { type pt_talent_stone_info, type pt_talent_tree, TalentMsg } from '#src/proto';
import { NatureBag } from './NatureBag';
import { NatureDec } from './NatureDec';
import { NatureEqp } from './NatureEqp';
import { natureNode } from './NatureNode';
import { NatureTreeLayout } from './NatureTreeLayout';
import { NATURE_WINDOW, NaturePage } from './natureWindow';
import type { NatureDecRender } from './view/NatureDecRender';
import type { NatureSkill } from './view/NatureSkill';

const HERO = 70;
const [EMBER, OAK, HUM] = [11, 12, 13];
/** Talent ids: a stone slot, the talent below it, one further down, a condition and an effect. */
const [SLOT, BELOW, FAR, MOMENT, BLOW] = [1, 2, 3, 4, 5];

const requests = () => client.line.sent;

/**
 * The key pre_pos is left out when it is 0, so a talent without a predecessor has no such field in
 * its row.
 */
const talent = (talent_id: number, talent_type: number, talent_pos: string, pre_pos = 0) => ({
  talent_id,
  talent_type,
  talent_pos,
  talent_name: `T${talent_id}`,
  icon: '',
  inlaid: 1,
  ...(pre_pos && { pre_pos }),
});
const learned = (talent_id: number, more: Partial<pt_talent_tree> = {}): pt_talent_tree => ({
  talent_id,
  talent_lv: 1,
  gemstone_id: 0,
  base_id: 0,
  trigger_type: 0,
  trigger_effect: 0,
  ...more,
});
/**
 * Makes recognisable stone ids: three stones of kind 11 get 1100, 1101 and 1102.
 */
const stones = (base_id: number, count: number): pt_talent_stone_info => ({
  base_id,
  gemstone_id: Array.from({ length: count }, (_, index) => 100 * base_id + index),
});
/**
 * Replaces the whole tree of the hero, so a second call must list the earlier talents again.
 */
const know = (...talent_tree_info: pt_talent_tree[]): void => {
  m.nature_m.model.tree.set(HERO, { hero_id: HERO, talent_point: 0, talent_tree_info });
};

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  client = await openClient({
    cfg_item: [EMBER, OAK, HUM].map((id) => ({ id, name: `${id}`, src: '', rare: 1 })),
    cfg_skillV2: [500, 600, 700].map((id) => ({ id, name: `S${id}`, desc: '' })),
    cfg_talent: [
      talent(SLOT, 3, '1,2'),
      talent(BELOW, 3, '2,2', SLOT),
      talent(FAR, 3, '3,1', SLOT),
      talent(MOMENT, 1, '4,1'),
      talent(BLOW, 2, '4,2'),
    ],
    cfg_talentGrade: [
      ...[SLOT, BELOW, FAR].map((id) => ({ id: 100 * id + 1, talent_id: id, level: 1, cost: 1 })),
      { id: 401, talent_id: MOMENT, level: 1, trigger_types: [1, 2], trigger_detail: [['first'], ['second']] },
      { id: 501, talent_id: BLOW, level: 1, skill_id: [500, 600, 700] },
    ],
    cfg_talentStone: [EMBER, OAK, HUM].map((id) => ({
      id,
      stone_type: id === HUM ? 2 : 1,
      stone_name: '',
      decompose: [5, id],
    })),
  });
  m.role_m.rolesMapInit({
    hero_list: [{ id: HERO, hero_id: 1, index_id: 1, grade: 1, hero_name: '' }],
    military_lv: 1,
  });
  // The trees and stones of these tests exist on the client only.
  client.line.hold();

  // Leaves 2, 0 and 1 stones to spare for the three kinds, as one of each is kept.
  set(m.nature_m.model, { hid: HERO, stone_list: [stones(EMBER, 3), stones(OAK, 1), stones(HUM, 2)] });
});

/** Opens the choices of a talent and returns the contents of the rows. */
async function choicesOf(talentId: number) {
  // Must be set before the window opens, because the rows send their changes for the selected
  // talent.
  m.nature_m.model.selectTree = natureNode(m.st.table.cfg_talent!.row(talentId)!);
  const { ui } = (await m.uiMgr.showUI(NatureEqp))!;
  pass(20);
  const rows = ui.list.array.map((_, index) => ui.list.getCell(index)!);
  return { ui, rows, texts: rows.map(textsOf) };
}
const take = (row: { getChildByName(name: string): unknown }): void => press(row.getChildByName('btn_do') as List);

test('a slot offers its own and fitting stones, a condition its choices, and an effect the unused skills', async () => {
  // The slot holds an OAK stone. The OAK in the bag is therefore not offered, and HUM is of
  // another stone type, which leaves EMBER as the one replacement.
  know(learned(SLOT, { gemstone_id: 9, base_id: OAK }), learned(MOMENT), learned(BLOW, { trigger_effect: 600 }));
  const slot = await choicesOf(SLOT);
  expect(slot.texts).toEqual([
    ['12', '装备中', '卸  下'],
    ['3', '11', '背包中', '替  换'],
  ]);
  // Both rows can be pressed in turn, since no answer arrives that would close the window. For the
  // same reason the test hides it itself.
  slot.rows.forEach(take);
  m.uiMgr.hideUI(NatureEqp);
  const moment = await choicesOf(MOMENT);
  expect([moment.ui.title.text, moment.texts[1]]).toEqual(['选择触发条件', ['条件2', 'second', '选  择']]);
  take(moment.rows[1]!);
  m.uiMgr.hideUI(NatureEqp);
  const blow = await choicesOf(BLOW);
  // Skill 600 is already the chosen effect, so two of the three skills remain and the second row
  // is 700.
  expect(blow.texts.map(([name]) => name)).toEqual(['S500', 'S700']);
  take(blow.rows[1]!);
  const hero_id = HERO;
  expect(requests()).toEqual([
    [TalentMsg.takeOutStone, { hero_id, talent_id: SLOT }],
    [TalentMsg.insertStone, { hero_id, talent_id: SLOT, gemstone_id: 1100 }],
    [TalentMsg.setTriggerCondition, { hero_id, talent_id: MOMENT, trigger_type: 2 }],
    [TalentMsg.setTriggerSkill, { hero_id, talent_id: BLOW, trigger_effect: 700 }],
  ]);
});

test('holding a stone raises its count until one is left', async () => {
  const { ui } = (await m.uiMgr.showUI(NatureDec))!;
  pass(20);
  const cell = (place: number) => ui.list.getCell(place) as NatureDecRender;
  // The kind without a spare stone comes last and shows no count, although OAK stands before HUM
  // in the stone list.
  expect([0, 1, 2].map((place) => cell(place).txt_num.text)).toEqual(['0/2', '0/1', '']);
  const event = { kind: NodeEvent.DOWN, touchId: 0, stopPropagation() {} };
  cell(0).box_stone.event(NodeEvent.DOWN, event);
  pass(500);
  // Half a second of holding counts one stone, and one EMBER stone yields 11 shards.
  expect([cell(0).txt_num.text, ui.txt_num.text]).toEqual(['1/2', '11']);
  pass(2000);
  // Two more seconds would allow further steps, but the count stops at the two spare stones, worth
  // 22 shards.
  expect([cell(0).txt_num.text, ui.txt_num.text]).toEqual(['2/2', '22']);
  press(ui.btn_all);
  // Selecting all adds the one spare HUM stone: 2 * 11 + 13 = 35.
  expect(ui.txt_num.text).toBe(String(2 * EMBER + HUM));
  press(ui.btn_dec);
  press(ui.btn_dec);
  press(ui.btn_dec);
  expect(requests(), 'once until the server has answered').toEqual([
    [
      TalentMsg.decompose,
      { decompose_list: [EMBER, HUM].map((base_id) => ({ base_id, num: base_id === EMBER ? 2 : 1 })) },
    ],
  ]);
});

test('the selected stones are decomposed, even if others have arrived since', async () => {
  const { ui } = (await m.uiMgr.showUI(NatureDec))!;
  pass(20);
  const cell = ui.list.getCell(0) as NatureDecRender;
  cell.box_stone.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN, touchId: 0, stopPropagation() {} });
  pass(500);
  const { model } = m.nature_m;
  // The new kind goes to the front of the list, so a selection kept by position would now point at
  // HUM. The request must still name EMBER.
  model.stone_list = [stones(HUM, 5), ...model.stone_list];
  press(ui.btn_dec);
  expect(requests()).toEqual([[TalentMsg.decompose, { decompose_list: [{ base_id: EMBER, num: 1 }] }]]);
});

test('the stone bag is filled from its first place on', async () => {
  const { ui } = (await m.uiMgr.showUI(NatureBag))!;
  pass(40);
  // The capacity counts kinds and not stones: six stones of three kinds fill three places.
  expect(ui.bag_num.text).toBe('背包容量：3/210');
  // One list cell holds several places, so its texts are the counts of all three kinds.
  expect(textsOf(ui.panel_list.getCell(0)!)).toEqual(['3', '1', '2']);
});

test('the connectors between learned talents are lit', () => {
  know(learned(SLOT), learned(BELOW));
  const tree = new NatureTreeLayout(1, () => {});
  // The arguments are column and row, while talent_pos has the row first. The talent at '3,1' is
  // thus looked up with (1, 3).
  const piecesAt = (column: number, row: number) => {
    const { _u, _r, _rd, cty } = tree.findLineByPos(column, row)!;
    return [_u, _r, _rd, cty].map(({ visible, gray }) => (visible ? (gray ? 'grey' : 'lit') : ''));
  };
  tree.draw();
  // The first entry is the link to the learned talent at '2,2'. The other three form the path to
  // the talent at '3,1', which is grey because that end is not learned yet.
  expect([piecesAt(2, 2), piecesAt(1, 3), piecesAt(1, 2), piecesAt(1, 1)]).toEqual([
    ['lit', '', '', ''],
    ['grey', '', '', ''],
    ['grey', '', '', ''],
    ['', 'grey', 'grey', ''],
  ]);
  know(learned(SLOT), learned(BELOW), learned(FAR));
  // Draws the same layout again, which shows that existing pieces change from grey to lit.
  tree.draw();
  expect(piecesAt(1, 1)).toEqual(['', 'lit', 'lit', '']);
});

test('the tip of a learnt talent reopens with its new level, but not for another hero or over another page', async () => {
  const { idle, line } = await openDevelopedClient();
  await m.nature_m.showNatureView();
  await idle();
  const skills = m.uiMgr.getUI('NatureView')!.ui.natureSkill as NatureSkill;
  // What the player does while the reply is outstanding: stay, switch to another hero, or open the
  // bag page.
  const ways = [
    () => {},
    () => m.common_tab.selectRoleByHid(m.role_m.getRoleByIndex(1)!.h_id),
    () => m.common_tab.showETabViewByType(NATURE_WINDOW, NaturePage.bag),
  ];
  // Alternates between waiting for the client and advancing the time, so that work which one of
  // them sets off is also finished.
  const settle = async () => {
    for (let step = 0; step < 5; step++) {
      await idle();
      pass(100);
    }
  };
  /** The button of the open tip that leads to the next level. */
  const shown: (string | undefined)[] = [];
  for (const goOn of ways) {
    const [tree] = skills.heroTreeMap.values();
    void skills.selectTree([...tree!.data.values()][0]!);
    await settle();
    // Keeps the reply back until the player's next step has been taken.
    line.hold();
    // The first round learns the talent, so the later rounds find the upgrade button on it.
    pressDetailButton(shown.length === 0 ? '学习' : '升级');
    void goOn();
    await line.release();
    await settle();
    // The tip counts as open if one of its button labels is anywhere on the stage. Otherwise this
    // stores undefined.
    shown.push(textsOf(stage).find((text) => ['学习', '升级'].includes(text)));
    m.tip_m.hideDetail();
    // Back to the first hero, since the next round takes the same talent again.
    m.common_tab.selectRoleByHid(m.role_m.getRoleByIndex(0)!.h_id);
    await idle();
  }
  expect(shown).toEqual(['升级', undefined, undefined]);
});
