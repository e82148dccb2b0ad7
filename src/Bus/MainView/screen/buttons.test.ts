/*
 * Checks how the bottom bar and the side lists of the main screen place their buttons and show red
 * dots. Each test starts from a freshly opened client in the main city, builds a real MainViewUI,
 * feeds it made-up or table buttons and reads the result back from the nodes. The last test runs
 * once for the city and once for the field.
 */
import { beforeEach, expect, it } from 'vitest';
import { stage } from '#engine';
import { openClient, override, press, textsOf } from '#src/game/testClient';
import { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { SideList } from '../MainScreen';
import { BtnLocalType, type MainBtnItem, MainViewState } from '../mainTypes';
import { BottomBar } from './BottomBar';
import { SideLists } from './SideLists';

beforeEach(async () => {
  await openClient();
  // Replaced by a no-op, so the lists hold just the buttons that a test passes in.
  override({ main_m: { curViewState: MainViewState.MAIN_CITY, updateBtnByLocal: () => {} } });
});

const button = (name: string, redDots = 0): MainBtnItem => ({
  id: 1,
  cfg: { id: 1, name, icon: '', local: 0, sort: 0, show: 0 },
  isLock: false,
  isActive: true,
  redFunc: new Map([[1, () => redDots]]),
});

it('gives the third place of the bottom bar the first button there is, and keeps it there', () => {
  const ui = new MainViewUI();
  const bar = new BottomBar(ui);
  const shown = () => [ui.gene, ui.role, ui.sect].map((box) => textsOf(box)[0]);
  const show = (...names: string[]) => bar.update(names.map((name) => button(name)));
  show('a', 'b');
  expect(ui.sect.visible).toBe(false);
  expect(ui.role.x).toBe((ui.gene.x + ui.moreBtn.x) / 2);
  show('a', 'b', 'c');
  // Here 'd' comes third, but the place already belongs to 'c'; the first two places do follow the
  // new order.
  show('b', 'a', 'd');
  expect(shown()).toEqual(['b', 'a', 'c']);
});

it('shows a red dot on a folded side while one of its lists has one', () => {
  const ui = new MainViewUI();
  const sides = new SideLists(ui);
  press(ui.left_open);
  sides.update({ main: [button('a', 1)] }, SideList.leftTop, false);
  // The second list has no dot and must not clear the one that the first list caused.
  sides.update({ main: [button('b')] }, SideList.left, false);
  expect(ui.left_open_dot.visible).toBe(true);
  press(ui.left_open);
  for (const side of [SideList.leftTop, SideList.left]) sides.update({ main: [button('a', 1)] }, side, false);
  expect(ui.left_open_dot.visible).toBe(false);
});

it.each([
  ['main', MainViewState.MAIN_CITY],
  ['field', MainViewState.FIELD],
] as const)('has room for all buttons of the tables: %s', (name, curViewState) => {
  override({ main_m: { curViewState } });
  const ui = new MainViewUI();
  stage.addChild(ui).size(stage.width, stage.height);
  const sides = new SideLists(ui);
  // A row is dropped when its `show` equals this value: 0 in the field, 1 in the city.
  const hidden = curViewState === MainViewState.FIELD ? 0 : 1;
  const rows = [...m.st.table.cfg_mainuibutton!.rows.values()].filter(({ show }) => show !== hidden);
  for (const [side, place] of [
    [SideList.leftTop, BtnLocalType.leftTopBtn],
    [SideList.left, BtnLocalType.leftBaseFunc],
    [SideList.right, BtnLocalType.rightActivityFunc],
  ] as const) {
    const buttons = rows.filter(({ local }) => local === place).map((cfg) => ({ ...button(cfg.name), cfg }));
    sides.update({ [name]: buttons }, side, true);
  }
  const places = [ui.left_btn_top_list, ui.left_btn_list, ui.right_btn_list].flatMap(({ cells }) =>
    cells.map((cell) => ({ text: textsOf(cell)[0], ...cell.localToGlobal({ x: cell.width / 2, y: cell.height / 2 }) })),
  );
  // A cell counts as taken when an earlier centre is less than 60 away on both axes; 60 or more on
  // one axis is enough room.
  const taken = places.filter(({ x, y }, i) =>
    places.slice(0, i).some((other) => Math.abs(other.x - x) < 60 && Math.abs(other.y - y) < 60),
  );
  expect(taken).toEqual([]);
});
