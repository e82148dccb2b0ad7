import { Ease, type List } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { SideList } from '../MainScreen';
import {
  type BtnListName,
  type BtnLists,
  BtnLocalType,
  hasRedDot,
  type MainBtnItem,
  MainViewState,
} from '../mainTypes';
import { onPress, showButton, showDot } from './cells';

const UNFOLD_MS = 500;
/** Offset from a button's centre to the centre of its icon. */
const ABOVE_NAME = { x: 0, y: -9 };
const HIGHLIGHT_SCALE = 0.74;

type Side = 'left' | 'right';

interface Fold {
  readonly places: readonly BtnLocalType[];
  readonly lists: readonly SideList[];
  /** Rotation of the arrow when the list is open and closed. */
  readonly open: number;
  readonly closed: number;
}

const { rightActivityFunc, leftBaseFunc, leftTopBtn } = BtnLocalType;
const folds: Record<Side, Fold> = {
  left: { places: [leftBaseFunc, leftTopBtn], lists: [SideList.left, SideList.leftTop], open: 90, closed: 180 },
  right: { places: [rightActivityFunc], lists: [SideList.right], open: 90, closed: 0 },
};
const sideOf = (list: SideList): Side => (list === SideList.right ? 'right' : 'left');

/** Returns the name of the button list that a side list shows in this state. */
export function listNameOf(
  state: MainViewState | undefined,
  isOpen: boolean,
  noField: boolean,
): BtnListName | undefined {
  if (state === MainViewState.FIELD) return isOpen ? 'field' : 'fixed_field';
  if (state !== MainViewState.MAIN_CITY) return undefined;
  if (noField) return isOpen ? 'camp' : 'fixed_camp';
  return isOpen ? 'main' : 'fixed_main';
}

/** Gives a list as many columns as its buttons need. Its rows are fixed. */
export function fillColumns(list: List, buttons: readonly MainBtnItem[]): void {
  const columns = Math.max(1, Math.ceil(buttons.length / list.repeatY));
  list.array = buttons;
  list.repeatX = columns;
  list.width = (list.cellWidth + list.spaceX) * columns - list.spaceX;
}

/** The top row wraps before it leaves the screen or, in the field, covers the idle income. */
const topColumns = (state: MainViewState | undefined): number => (state === MainViewState.FIELD ? 5 : 8);

/** Gives a list as many rows as its buttons need. */
export function fillRows(list: List, buttons: readonly MainBtnItem[], columns: number): void {
  const rows = Math.max(1, Math.ceil(buttons.length / columns));
  list.array = buttons;
  list.repeatX = Math.max(1, Math.min(columns, buttons.length));
  list.repeatY = rows;
  list.size((list.cellWidth + list.spaceX) * list.repeatX - list.spaceX, (list.cellHeight + list.spaceY) * rows);
}

const redraw = (list: List, buttons: readonly MainBtnItem[]): void =>
  buttons.forEach((button, i) => {
    list.setItem(i, button);
  });

/**
 * The button lists on both sides, which fold down to the most important buttons, and the floating buttons in the
 * middle.
 */
export class SideLists {
  private readonly isOpen: Record<Side, boolean> = { left: true, right: true };
  /** Lists in which a folded-away button has a red dot. */
  private readonly hidesDot: Partial<Record<SideList, boolean>> = {};

  constructor(private readonly ui: MainViewUI) {
    for (const list of this.lists) {
      cellsOf(list, { draw: (cell, item: MainBtnItem) => this.draw(cell, item) });
    }
    cellsOf(ui.flostBtnList, {
      draw: ({ node }, button: MainBtnItem) => {
        button.node = node;
        showButton(node, button);
      },
    });
    onPress(ui.left_open, () => this.toggle('left'));
    onPress(ui.right_open, () => this.toggle('right'));
  }

  /** The lists, in the order of `SideList`. */
  private get lists(): readonly MainViewUI['left_btn_list'][] {
    const { left_btn_top_list, left_btn_list, right_btn_list } = this.ui;
    return [left_btn_top_list, left_btn_list, right_btn_list];
  }

  update(lists: BtnLists, side: SideList, rebuild: boolean): void {
    const { curViewState, noField = false } = m.main_m;
    const name = listNameOf(curViewState, this.isOpen[sideOf(side)], noField);
    const buttons = (name && lists[name]) ?? [];
    const list = this.lists[side]!;
    // The cells of buttons that are no longer shown now belong to others.
    for (const button of Object.values(lists).flat()) if (!buttons.includes(button)) delete button.node;
    if (!rebuild) redraw(list, buttons);
    else if (side === SideList.leftTop) fillRows(list, buttons, topColumns(curViewState));
    else fillColumns(list, buttons);
    const all = listNameOf(curViewState, true, noField);
    this.showFoldDot(side, (all && lists[all]) ?? []);
  }

  /** Unfolds the side whose list hides the button. */
  reveal({ cfg: { local, fixed } }: MainBtnItem): void {
    for (const side of ['left', 'right'] as const) {
      if (!fixed && !this.isOpen[side] && folds[side].places.includes(local)) this.toggle(side);
    }
  }

  updateFloating({ fixed_main = [] }: BtnLists, rebuild: boolean): void {
    if (rebuild) fillColumns(this.ui.flostBtnList, fixed_main);
    else redraw(this.ui.flostBtnList, fixed_main);
  }

  /** While a side is folded its arrow shows the red dots of the hidden buttons. */
  private showFoldDot(list: SideList, buttons: readonly MainBtnItem[]): void {
    const side = sideOf(list);
    this.hidesDot[list] = !this.isOpen[side] && buttons.some((button) => !button.cfg.fixed && hasRedDot(button));
    this.ui[`${side}_open_dot`].visible = folds[side].lists.some((other) => this.hidesDot[other]);
  }

  private draw({ node: cell, skin, name: label }: CellOf<MainViewUI['left_btn_list']>, button: MainBtnItem): void {
    const { icon, name, show_name, effect, button_ef } = button.cfg;
    skin.skin = icon;
    label.text = name;
    label.visible = !show_name;
    showDot(cell, button);
    button.node = cell;
    m.ueMgr.removeAll(cell);
    if (effect && !button.isFirst) m.ueMgr.show(UEConst.UE_ROT_MC, cell, ABOVE_NAME)?.scale(HIGHLIGHT_SCALE);
    if (button_ef) m.ueMgr.show(button_ef, cell);
    onPress(cell, () => {
      void m.main_m.onBtnClick(button);
      m.ueMgr.hide(UEConst.UE_ROT_MC, cell);
      button.isFirst = true;
    });
  }

  private toggle(side: Side): void {
    const isOpen = !this.isOpen[side];
    this.isOpen[side] = isOpen;
    const { places, lists, open, closed } = folds[side];
    const arrow = this.ui[`${side}_open`];
    TweenUtil.to(arrow, { rotation: isOpen ? open : closed }, UNFOLD_MS, null, Ease.expoOut, null, 0, true);
    for (const place of places) m.main_m.updateBtnByLocal(place, true);
    if (isOpen) for (const list of lists) this.unfold(list);
  }

  /** Animates the hidden buttons out of the list's edge, one after another. */
  private unfold(side: SideList): void {
    const list = this.lists[side]!;
    const grow = side === SideList.leftTop ? { scaleX: 0 } : { scaleY: 0, y: 0 };
    list.cells.forEach((cell, i) => {
      const button = list.getItem(i) as MainBtnItem | undefined;
      const ms = UNFOLD_MS - 50 * i;
      if (button && button.cfg.fixed !== 1 && ms > 0) {
        TweenUtil.from(cell, { ...grow, alpha: 0 }, ms, null, Ease.expoOut, null, 0, true);
      }
    });
  }
}
