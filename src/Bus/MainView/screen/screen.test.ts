/*
 * Tests the pure helpers and small parts of the main screen: list names, column and row counts,
 * digits, power text, chest stages and the chat preview. Most cases are tables of input and
 * expected output. The tests that reach into the managers first install a small set through
 * `setManagers`, with only the stores and functions that the code under test calls.
 */
import { expect, it, test } from 'vitest';
import { DisplayNode, Image, List, timer } from '#engine';
import { powerText } from '#src/Bus/Common/powerText';
import type { ChatEntry } from '#src/Bus/Main/ChatStorage';
import { dataFileOf } from '#src/config/fixture';
import { Store } from '#src/config/Store';
import { readTables } from '#src/config/tableSet';
import { setManagers } from '#src/framework/testManagers';
import { type MainBtnItem, MainViewState } from '../mainTypes';
import { HandAwardBox, stageOf } from './HandAwardBox';
import { fillColumns, fillRows, listNameOf } from './SideLists';
import { digitsOf } from './SingleButtons';
import { fitting, markupOf } from './shortChatLines';

const { NONE, MAIN_CITY, FIELD } = MainViewState;

// Without a chosen state there is no list, whatever the two flags say. Otherwise a closed side
// puts 'fixed_' before the name.
test.each([
  [MAIN_CITY, true, false, 'main'],
  [MAIN_CITY, false, false, 'fixed_main'],
  [MAIN_CITY, true, true, 'camp'],
  [MAIN_CITY, false, true, 'fixed_camp'],
  [FIELD, true, false, 'field'],
  [FIELD, false, false, 'fixed_field'],
  [NONE, true, true, undefined],
])('side lists in state %i, open %s, without field %s: %s', (state, isOpen, noField, name) => {
  expect(listNameOf(state, isOpen, noField)).toBe(name);
});

/**
 * A cell 90 wide; with the spacing of 4 each column takes 94, and the last column needs no spacing
 * after it.
 */
class Cell extends DisplayNode {
  constructor() {
    super();
    this.size(90, 100);
  }
}

// Five buttons in two rows need three columns, so the width is 3 * 94 - 4 = 278.
it('gives a side list as many columns as its buttons need', () => {
  const list = new List();
  Object.assign(list, { itemRender: Cell, vertical: false, repeatY: 2, spaceX: 4 });
  fillColumns(list, Array.from({ length: 5 }, () => ({})) as MainBtnItem[]);
  expect([list.repeatX, list.width]).toEqual([3, 3 * 94 - 4]);
});

// An empty row still keeps one column and one row. Nine buttons fill four columns and run into a
// third row, 4 * 94 - 4 = 372 wide.
test.each([
  [0, 1, 1],
  [3, 3, 1],
  [4, 4, 1],
  [9, 4, 3],
])('the row at the top with %i buttons has %i columns and %i rows where four fit', (count, columns, rows) => {
  const list = new List();
  Object.assign(list, { itemRender: Cell, vertical: true, spaceX: 4, spaceY: 28 });
  fillRows(list, Array.from({ length: count }, () => ({})) as MainBtnItem[], 4);
  expect([list.repeatX, list.repeatY, list.width]).toEqual([columns, rows, columns * 94 - 4]);
});

test.each([
  [7, [7]],
  [12, [1, 2]],
  [105, [0, 5]],
])('the rank %i is shown with the digits %j', (grade, digits) => {
  expect(digitsOf(grade)).toEqual(digits);
});

test.each([
  [1_000_000, '1000000'],
  [1_234_567, '123w'],
])('the power %i is shown as "%s"', (power, text) => {
  expect(powerText(power)).toBe(text);
});

// A limit must be exceeded, not just reached: 60 seconds is still stage 0 and 61 is stage 1. Past
// the last limit the stage is 4, the number of limits.
test.each([
  [0, 0],
  [60, 0],
  [61, 1],
  [99_999, 4],
])('the chest after %i seconds has the stage %i', (seconds, stage) => {
  expect(stageOf(seconds, [60, 1800, 7200, 21_600])).toBe(stage);
});

it('counts the seconds of a hidden page for the chest', () => {
  setManagers({ st: new Store(), ueMgr: { hide: () => {} } });
  const box = new HandAwardBox(new Image());
  HandAwardBox.time = 5;
  // The steps add up to 91 whole seconds, which take the time from 5 to 96. The second step stands
  // for a page that was hidden for 90 seconds, so a single tick has to count them all.
  for (const ms of [1016, 90_000]) {
    timer.update(ms);
    box.tick();
  }
  expect(HandAwardBox.time).toBe(96);
});

/**
 * The nickname carries a tag on purpose, to show that names are escaped as well as messages.
 */
const speaker = { role_id: 1, nickname: '<b>安', headicon_id: 0, vip_grade: 0, head_frame: 0, bubble: 0 };
const say = (msg_txt: string, goods_id: number[] = []): ChatEntry => ({
  ...speaker,
  chat_type: 1,
  msg_txt,
  goods_id,
  time: 0,
  service_id: 0,
  fun_id: 0,
});
const short = say('好');
/**
 * Nine characters repeated three times make 27, over the limit of 20 even before the name is
 * added.
 */
const long = say('这是一句说不完的话'.repeat(3));
const system: ChatEntry = { chat_type: 6, txt_id: 1, message: '', params: ['[color=red]'], team_id: 0 };

// Entries run from oldest to newest, and so do the expected ones. A system message counts as long
// whatever its text.
test.each([
  [[], []],
  [[short, long], [long]],
  [[short, system], [system]],
  [
    [short, short],
    [short, short],
  ],
  [
    [short, long, short],
    [long, short],
  ],
  [
    [short, short, long],
    [short, long],
  ],
  [
    [long, short, short],
    [short, short],
  ],
  [[short, long, long], [long]],
])('the chat preview shows the last messages that fit (case %#)', (entries, shown) => {
  expect(fitting(entries)).toEqual(shown);
});

it('escapes markup in the messages of players, and shows only emojis as pictures', () => {
  const st = new Store();
  st.table = readTables(
    dataFileOf({
      cfg_emoji: [{ id: 102, type: 1, substitution: '#02#', path: 'uiRes/emoji/02.png' }],
      cfg_item: [{ id: 5, name: '剑', rare: 2 }],
      cfg_syschar: [{ id: 1, sys_msg: "[color='#ff0000']$1[-]来了" }],
    }),
  );
  setManagers({ st });
  const plain = markupOf(say('<img src=x>[t=color:red]#02#'));
  expect(plain).not.toMatch(/<b>|<img src=x>|\[t=/);
  expect(plain).toContain("<img src='uiRes/emoji/02.png'");
  expect(markupOf(say('<i>剑', [5]))).toContain("<a href='fjjj'><span color='#4797F9'>&#60;i&#62;剑</span></a>");
  // The colour tag of the template becomes markup, while the brackets in the parameter that
  // replaces `$1` stay visible text.
  expect(markupOf(system)).toBe("<span color='#ff0000'>&#91;color=red&#93;</span>来了");
});
