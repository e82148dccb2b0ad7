/*
 * Runs the popups that follow a stage fight, on nodes that the stage screen owns. showAwards and
 * showOptions turn rewards or option ids into entries and hand them to showPick, which sizes the
 * popup, stores the entries and preselects one. A tap on a cell goes through pick, which moves the
 * index and redraws the list. The confirm button reads that index and the stored entries together,
 * so the two must describe the same list. showGoods has no selection and fills the other popup.
 * Both paths call hide first, so one popup never stays open under the other.
 */
import { findLastIndex, set } from '#engine';
import { itemLook } from '#src/Bus/Common/itemLook';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { WarResult } from '#src/battle/battleTypes';
import { BattleDataStat } from '#src/battle/screens/BattleDataStat';
import { SkarnvelChoiceType } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { SkarnvelViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { asGoodsList } from './StagePanels';
import { picture } from './skarnvelTypes';

/** A reward to take after a victory, or an option card after a defeat. Their ids may coincide. */
export type ResultEntry =
  | { readonly kind: 'award'; readonly id: number; readonly count: number }
  | { readonly kind: 'option'; readonly id: number };

/**
 * Shared by the list, the background and the buttons below, so they grow together when an entry is
 * added.
 */
const ROW_HEIGHT = 110;
/** Height of the popup's background without its rows. */
const GROUND_HEIGHT = 290;
/**
 * Column step including the gap to the next column, which is why showGoods takes one spaceX off
 * the total width.
 */
const GOODS_WIDTH = 104;
const GOODS_PER_ROW = 5;

/** The popup after a stage fight, where the player picks an entry, and the one that lists goods at the end. */
export class ResultPopups {
  /**
   * Index into entries; -1 means nothing is picked, in which case confirming only shows a tip.
   */
  private win_select_index = -1;
  /**
   * The same array that win_list shows, kept so that the confirm handler can turn the picked index
   * back into an entry.
   */
  private entries: readonly ResultEntry[] = [];

  constructor(
    private readonly ui: SkarnvelViewUI,
    confirm: (entry: ResultEntry) => void,
  ) {
    asGoodsList(ui.copy_end_list);
    // The draw callback reads win_select_index at drawing time, so a refresh is enough to move the
    // tick to another cell.
    cellsOf(ui.win_list, {
      draw: (cell, entry: ResultEntry, index) => drawEntry(cell, entry, index === this.win_select_index),
      tap: (_, index) => this.pick(index),
      buttons: { goods: ({ id }) => GameUtil.openItemsTip(id, false) },
    });
    EngineUtil.bindClickEvent(ui.battle_dps, () => BattleDataStat.show());
    EngineUtil.bindClickEvent(ui.battle_confirm, () => {
      // An index of -1, or an empty list, yields undefined here, so confirm is called with an
      // existing entry or not at all.
      const entry = this.entries[this.win_select_index];
      if (entry) confirm(entry);
      else D2TweenEffectUtil.showTipsDownToUp('请选择选项', 26);
    });
  }

  hide(): void {
    const { battle_win, copy_end, UImask } = this.ui;
    for (const popup of [battle_win, copy_end]) m.ueMgr.removeAll(popup);
    for (const node of [battle_win, copy_end, UImask]) node.visible = false;
  }

  /** Preselects the second reward, or the only one. */
  showAwards(awards: readonly Pair[] = []): void {
    const entries = awards.map(([id, count]): ResultEntry => ({ kind: 'award', id, count }));
    // Three rewards give index 1, a single one gives 0, and an empty list gives -1, which leaves
    // nothing picked.
    this.showPick(WarResult.WON, entries, Math.min(1, entries.length - 1));
  }

  /** Preselects the last free option. */
  showOptions(ids: readonly number[]): void {
    const { QUIT, GO_BACK } = SkarnvelChoiceType;
    // An option counts as free when its row's group is QUIT or GO_BACK. If the second and third of
    // four ids match, index 2 is picked; without a match nothing is.
    const free = findLastIndex(ids, (id) => [QUIT, GO_BACK].includes(m.skarnvel_m.getChoiceItem(id)?.group ?? 0));
    const entries = ids.map((id): ResultEntry => ({ kind: 'option', id }));
    this.showPick(WarResult.LOST, entries, free);
  }

  /**
   * Needs no earlier showPick call. The goods default to an empty list, so the popup can also
   * appear with its heading alone.
   */
  showGoods(isWon: boolean, heading: string, goods: readonly Pair[] = []): void {
    const { copy_end, copy_end_list, copy_end_tip, UImask } = this.ui;
    this.hide();
    copy_end.visible = true;
    UImask.visible = true;
    copy_end_tip.text = heading;
    const victoryPop = copy_end.getComponent(VictoryPopWinComp);
    victoryPop?.updateBg(`uiRes/battleWin/ty_flat_${isWon ? 'win' : 'lose'}.png`);
    const result = isWon ? WarResult.WON : WarResult.LOST;
    victoryPop?.playEff(result);
    EffectUtil.playSound(result);
    // Three goods give three columns, seven give five with the rest on a second row, and none
    // still gives one column, so the width is never computed from zero columns.
    const repeatX = Math.max(1, Math.min(goods.length, GOODS_PER_ROW));
    // With more than one row the list starts 52 higher to make room.
    const y = goods.length > GOODS_PER_ROW ? 354 : 406;
    set(copy_end_list, { repeatX, y, width: repeatX * GOODS_WIDTH - copy_end_list.spaceX, array: goods });
  }

  /**
   * Entries and list contents are set before pick runs, because pick refreshes the list and the
   * new index refers to the new entries.
   */
  private showPick(result: WarResult, entries: readonly ResultEntry[], picked: number): void {
    const { battle_win, UImask, result_icon, battle_pop_bg, battle_tip, win_list, battle_dps, battle_confirm } =
      this.ui;
    const look = result === WarResult.WON ? 'win' : 'lose';
    this.hide();
    battle_win.visible = true;
    UImask.visible = true;
    EffectUtil.playEff(battle_win, result);
    EffectUtil.playSound(result);
    result_icon.skin = picture(`icon_expedition_${look}.png`);
    battle_tip.text = result === WarResult.WON ? '请选择奖励' : '请选择退出方式';
    // Three entries give 330, so the background becomes 620 high and both buttons sit 346 below
    // the top of the list.
    const rows = entries.length * ROW_HEIGHT;
    set(battle_pop_bg, { skin: picture(`img_expedition_${look}_bg.png`), height: GROUND_HEIGHT + rows });
    for (const button of [battle_dps, battle_confirm]) button.y = win_list.y + rows + 16;
    this.entries = entries;
    set(win_list, { height: rows, array: entries });
    this.pick(picked);
  }

  /**
   * Expects an index into entries or -1 and does not check it. Picking the same entry again keeps
   * it picked.
   */
  private pick(index: number): void {
    this.win_select_index = index;
    this.ui.win_list.refresh();
  }
}

/**
 * Sets the texts and visibilities for both kinds, since a cell may have shown the other kind
 * before.
 */
function drawEntry(cell: CellOf<SkarnvelViewUI['win_list']>, entry: ResultEntry, isPicked: boolean): void {
  const isAward = entry.kind === 'award';
  // The kind decides which table the id is looked up in, because the same number can be both an
  // item and an option.
  const option = isAward ? undefined : m.skarnvel_m.getChoiceItem(entry.id);
  // Options show no goods picture, so their text starts further left.
  const x = isAward ? 120 : 32;
  cell.bg.skin = picture(`lab_expedition_0${isPicked ? 9 : 8}.png`);
  cell.tick.visible = isPicked;
  cell.goods.visible = isAward;
  set(cell.name, { x, text: (isAward ? m.st.GetItemData(entry.id)?.name : option?.title) ?? '' });
  set(cell.des, { x, text: option?.dec ?? '' });
  cell.num.text = isAward ? `x${entry.count}` : '';
  if (!isAward) return;
  const { frame, icon } = itemLook(entry.id);
  cell.frame.skin = frame;
  cell.icon.skin = icon;
}
