/*
 * Runs a layer of the board in two phases. First the picks gather in a local draft, which
 * confirming sends to the server; once the treasure state holds chosen prizes for the layer, the
 * draft is ignored and the cells can be drawn. Everything visible is rebuilt from that state plus
 * the draft by one redraw, which runs after local changes, after replies and on each treasure
 * change event. Replies may arrive after the player has moved to another layer, slot or page, so
 * the request methods remember what they were asked for and compare it afterwards.
 */
import { sumBy, uniq } from 'es-toolkit';
import { NodeEvent, type NodePointerEvent, set } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { candidatesOf, DRAW_ITEM, fixedPrizesOf, GRAND_SLOT, PRIZE_SLOTS, prizeRowsOf } from '#src/config/treasures';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_location } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { TreasuresViewUI } from '#src/ui/scenes/Treasures/TreasuresViewUI';
import { colorCaption } from '#src/ui/text/skinWithCaption';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawItemLook } from './drawItemLook';
import { PuzzleBoard } from './PuzzleBoard';
import { type AwardEntry, TreasuresAwardView } from './TreasuresAwardView';
import { isPrizeDrawn, locationsOf, showTipWithButton, TREASURES_CHANGED_EVENT, timeLeftText } from './treasureState';

/** Row of cfg_general: how many cells a layer has. */
const CELL_COUNT = 61;
const CHOOSER_COLUMNS = 4;
/** The chooser opens this far below the slot being filled. */
const chooserPlace = { grand: { gap: 7, height: 201 }, top: { gap: 10, height: 320 } };
const UNLOCK_PLACE = { x: 152, y: 25 };

const tabSkin = (isShown: boolean): string => `uiRes/common2/${isShown ? 'ty_btn_04' : 'ty_btn_02_bg'}.png`;

/**
 * Turns the entry at a place into an [item, count] pair. An empty place gives undefined, which
 * callers replace by an empty array so that both parts read as undefined.
 */
function prizeAt(locations: readonly Pt_location[], index: number): Pair | undefined {
  const found = locations.find(({ place }) => place === index);
  return found && [found.type_id, found.number];
}

/** The treasure board. The player chooses four prizes of a layer, and then draws its face-down cells. */
export class TreasuresView extends UIPanel<TreasuresViewUI> {
  static readonly _name = 'TreasuresView';
  static readonly ress = [...TreasuresViewUI.ress, 'uiRes/imgs/img_hoard_bg.png', ResConfig.engineUIRes.atlas.headicon];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  override isPage = true;

  declare private board: PuzzleBoard;
  private layer = 1;
  /** The prizes that are chosen but not confirmed yet. */
  private draft: readonly Pt_location[] = [];
  /**
   * The slot that the chooser was last opened for. The tap on a candidate passes only the prize,
   * so `choose` takes its target from here.
   */
  private openSlot = GRAND_SLOT;
  /** Whether layer 2 was unlocked at the last redraw; undefined before the first. */
  private wasUnlocked: boolean | undefined;

  override afterInit(): void {
    this.ui = new TreasuresViewUI();
    const { ui } = this;
    this.board = new PuzzleBoard(ui.puzzle, ui.box_effect, (index) => this.onCell(index));
    for (const [slot, node] of this.slots.entries()) {
      EngineUtil.bindClickEvent(node, () => this.onSlot(slot));
      childrenOf(node).change.on(NodeEvent.CLICK, this, (event: NodePointerEvent) => {
        // The change button lies inside the slot. Without this the click would also reach the
        // slot's own handler, which opens the tip of the prize already there.
        event.stopPropagation();
        this.openChooser(slot);
      });
    }
    cellsOf(ui.list_choice, {
      draw: (cell, [item, count]: Pair) => {
        drawItemLook(cell, item, count);
        cell.selected.visible = this.isChosen(item);
      },
      tap: (prize) => showTipWithButton(prize[0], '选择奖励', () => this.choose(prize)),
    });
    EngineUtil.bindClickEvent(ui.btn_layer1, () => this.showLayer(1));
    EngineUtil.bindClickEvent(ui.btn_layer2, () => isPrizeDrawn(1, GRAND_SLOT) && this.showLayer(2));
    EngineUtil.bindClickEvent(ui.chooserMask, () => this.showChooser(false));
    EngineUtil.bindClickEvent(ui.btn_confirm, this.confirm, this);
    // The getter runs at the click, so the window gets the draws made up to that moment.
    EngineUtil.bindClickEvent(ui.all_reward, () => void m.uiMgr.showAndUpdateUI(TreasuresAwardView, this.summary));
    EngineUtil.bindClickEvent(ui.btn_help, () => showRules(LanguageId.TREASURES, LanguageId.TREASURES_DES_2));
  }

  override afterShow(): void {
    this.ui.txt_limit.text = `${m.st.generalCfg(CELL_COUNT)}）`;
    this.ui.img_key.skin = m.st.GetItemHeadIcon(DRAW_ITEM);
    // Each opening starts on layer 1 with an empty draft, before the listeners below can cause a
    // redraw.
    this.showLayer(1);
    this.showTime();
    this.loopWhileShown(1000, this.showTime);
    this.whileShown(TREASURES_CHANGED_EVENT, this.redraw);
    this.whileShown(m.bag_m.item_num_change, this.showKeys);
  }

  override afterHide(): void {
    this.board.reset();
  }

  showPuzzleTween(): void {
    this.ui.btn_confirm.visible = false;
    // The redraw is handed over as a callback, so the board itself decides when the shuffle is far
    // enough to show the new state.
    this.board.shuffle(() => this.redraw());
  }

  // ── Display ──

  private get slots() {
    const { slot0, slot1, slot2, slot3 } = this.ui;
    return [slot0, slot1, slot2, slot3];
  }

  /**
   * Derived from the treasure state instead of a flag, so a page opened later finds the right
   * phase by itself.
   */
  private get isConfirmed(): boolean {
    return locationsOf('top_prize', this.layer).length > 0;
  }

  private get prizes(): readonly Pt_location[] {
    return this.isConfirmed ? locationsOf('top_prize', this.layer) : this.draft;
  }

  private isChosen(item: number): boolean {
    return this.prizes.some(({ type_id }) => type_id === item);
  }

  /** Returns what lies face up on a cell of the board. */
  private prizeOnCell(index: number): Pair | undefined {
    // After confirming, only drawn cells have something face up. Before that the board previews
    // the whole layer: the first cells mirror the draft and the rest show the fixed prizes. With
    // four slots, cell 5 shows fixed prize 1.
    if (this.isConfirmed) return prizeAt(locationsOf('extract', this.layer), index);
    return index < PRIZE_SLOTS
      ? prizeAt(this.draft, index)
      : fixedPrizesOf(m.st.table, this.layer)[index - PRIZE_SLOTS];
  }

  private get summary(): AwardEntry[] {
    const rewards = prizeRowsOf(m.st.table, this.layer).map(({ reward }) => reward);
    const draws = locationsOf('extract', this.layer);
    // Several rows can pay the same item, so they are merged into one entry. Rows of 2 and 3
    // pieces of an item with only the first one drawn give a limit of 5 and a num of 2.
    return uniq(rewards.map(([item]) => item)).map((item_id) => ({
      item_id,
      limit: sumBy(rewards, ([item, count]) => (item === item_id ? count : 0)),
      num: sumBy(draws, ({ type_id, number }) => (type_id === item_id ? number : 0)),
    }));
  }

  private showLayer(layer: number): void {
    this.layer = layer;
    // An unconfirmed draft belongs to the layer it was made for, so it is dropped on every switch,
    // even to the same layer.
    this.draft = [];
    this.board.reset();
    this.showChooser(false);
    this.redraw();
  }

  private redraw(): void {
    const { btn_layer1, btn_layer2, btn_confirm, img_lock, txt_layer2 } = this.ui;
    this.showKeys();
    this.board.draw((index) => this.prizeOnCell(index));
    for (const [slot, node] of this.slots.entries()) {
      const cell = childrenOf(node);
      const [item, count] = prizeAt(this.prizes, slot) ?? [];
      drawItemLook(cell, item, count);
      cell.placeholder.visible = !item;
      cell.dot.visible = !item && m.active_m.treasuresSecondsLeft > 0;
      cell.obtained.visible = isPrizeDrawn(this.layer, slot);
      // Reads the flag set one line above, so the order matters: a prize that is already drawn can
      // no longer be exchanged.
      cell.change.visible = Boolean(item) && !cell.obtained.visible;
    }
    btn_confirm.visible = !this.isConfirmed;
    btn_layer1.skin = tabSkin(this.layer === 1);
    btn_layer2.skin = tabSkin(this.layer === 2);
    colorCaption(this.ui.txt_layer1, this.layer === 1);
    colorCaption(txt_layer2, this.layer === 2);
    const isUnlocked = isPrizeDrawn(1, GRAND_SLOT);
    img_lock.visible = !isUnlocked;
    txt_layer2.visible = isUnlocked;
    // The strict comparison with false matters. On the first redraw the field is undefined, so a
    // page that opens with layer 2 already unlocked plays no effect; only a change from locked to
    // unlocked does.
    if (isUnlocked && this.wasUnlocked === false) m.ueMgr.show(UEConst.UE_TREASURE_UNLOCK, btn_layer2, UNLOCK_PLACE);
    this.wasUnlocked = isUnlocked;
  }

  private showKeys(): void {
    this.ui.txt_keys.text = `${m.bag_m.getBagNumByItemId(DRAW_ITEM)}/1`;
  }

  private showTime(): void {
    this.ui.txt_time.text = timeLeftText();
  }

  // ── Choosing prizes ──

  private onSlot(slot: number): void {
    const [item] = prizeAt(this.prizes, slot) ?? [];
    if (item) void GameUtil.openItemsTip(item);
    else this.openChooser(slot);
  }

  private openChooser(slot: number): void {
    if (isPrizeDrawn(this.layer, slot)) return;
    const { chooser, list_choice } = this.ui;
    const candidates = candidatesOf(m.st.table, this.layer, slot);
    this.openSlot = slot;
    const { gap, height } = slot === GRAND_SLOT ? chooserPlace.grand : chooserPlace.top;
    const node = this.slots[slot];
    // Converts the slot's bottom edge to the coordinates of this page and adds the gap. An edge at
    // y 300 puts the chooser at 307 for the grand slot and at 310 for the others.
    if (node) set(chooser, { y: this.ui.globalToLocal(node.localToGlobal({ x: 0, y: node.height })).y + gap, height });
    // Three candidates make three columns; nine make four columns and wrap into further rows.
    list_choice.repeatX = Math.min(candidates.length, CHOOSER_COLUMNS);
    EngineUtil.resetListWidth(candidates.length, list_choice, CHOOSER_COLUMNS);
    list_choice.array = candidates;
    this.showChooser(true);
  }

  private showChooser(isShown: boolean): void {
    this.ui.chooser.visible = this.ui.chooserMask.visible = isShown;
  }

  private async choose([type_id, number]: Pair): Promise<void> {
    // Kept before the request, because `openSlot` changes as soon as the player opens the chooser
    // for another slot.
    const place = this.openSlot;
    // An item can fill only one slot of a layer. Picking one that is already in use, even in this
    // very slot, does nothing and leaves the chooser open.
    if (this.isChosen(type_id)) return;
    if (this.isConfirmed) {
      if (!(await m.active_m.reqTreasuresChangeAward(this.layer, place, type_id))) return;
      // The player may be choosing for another slot by now.
      if (place === this.openSlot) this.showChooser(false);
      this.redraw();
      return;
    }
    this.showChooser(false);
    // Removing the slot's earlier pick first keeps at most one entry per place. `confirm` relies
    // on this when it takes the length of the draft as the number of filled slots.
    this.draft = [...this.draft.filter((prize) => prize.place !== place), { place, number, type_id }];
    this.redraw();
  }

  private async confirm(): Promise<void> {
    // Both are read before the request, as the player may switch layers while it runs. The shuffle
    // plays only if the page is still shown with the same layer.
    const { layer, draft } = this;
    if (draft.length < PRIZE_SLOTS) {
      showRefusal('请选择奖励');
      return;
    }
    const isChosen = await m.active_m.reqTreasuresSelectAward({ layer, location_list: [...draft] });
    if (isChosen && this.isShow() && this.layer === layer) this.showPuzzleTween();
  }

  // ── Drawing ──

  private onCell(index: number): void {
    // Before confirming, these cells only mirror the slots, so taps on them are ignored. The fixed
    // prizes behind them still open their tips.
    if (!this.isConfirmed && index < PRIZE_SLOTS) return;
    const [item] = this.prizeOnCell(index) ?? [];
    if (item) void GameUtil.openItemsTip(item);
    else if (this.isConfirmed) void this.drawCell(index);
  }

  private async drawCell(index: number): Promise<void> {
    const result = await m.active_m.reqTreasuresLottry(this.layer, index);
    if (!result) return;
    const { slot, draw } = result;
    const announce = (): void => {
      // A negative slot gets no popup.
      if (slot >= 0) void m.common_popUp_m.showGainGoodsV2([{ base_id: draw.type_id, num: draw.number }]);
    };
    this.redraw();
    // With the page hidden or on another layer there is no board to animate, so the gain is
    // announced at once instead of being lost.
    if (this.isShow() && draw.layer === this.layer) this.board.playDraw(draw.place, slot, announce);
    else announce();
  }
}
