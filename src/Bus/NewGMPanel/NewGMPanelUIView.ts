/*
 * Turns a tester's input into GM command lines and hands them to `sendGmLine`. A line comes either
 * from a command picked in the list plus two parameter fields, or from the typed field, which a
 * tapped snapshot or the Up key can fill in advance. Both routes pass through `log`, which shows
 * the line and keeps it for recall. The first parameter field doubles as the search box: a search
 * empties it, and tapping a result writes the item's id back into it.
 */
import { Ease, NodeEvent, type NodeKeyEvent, stage, type TextInput, Tween } from '#engine';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Pt_only_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { NewGMPanelViewUI } from '#src/ui/scenes/NewGMPanel/NewGMPanelViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { searchItems, sendGmLine } from './gmOrders';
import { KeyCode } from './KeyCode';
import type { GmItem } from './NewGMPanelModel';

/** In `desofparams`, marks a parameter that may be left out. */
const OPTIONAL = '随机数字';
const ARROW_MS = 500;

/** Returns the trimmed text of an input, and clears it. */
function take(input: TextInput): string {
  const text = input.text.trim();
  input.text = '';
  return text;
}

/** Builds GM commands from a list or takes them as typed lines, and finds items by name. */
export class NewGMPanelUIView extends UIPanel<NewGMPanelViewUI> {
  static readonly _name = 'NewGMPanelUIView';
  static readonly ress = NewGMPanelViewUI.ress;
  override layerType = LayerType.UnknowLayer;
  override labelType = LabelType.Dynamic;

  /** The command whose details are shown. It stays when the list loses its selection frame. */
  private command: Tables['cfg_gms'] | undefined;
  /**
   * Index of the framed row, or -1 for none. The list reads it while drawing, so a change shows up
   * after `gmItemList.refresh()`.
   */
  private selectedIndex = -1;
  /**
   * Set by both submit routes; while it is still empty, the Up key blanks the typed field.
   */
  private lastLine = '';

  override afterInit(): void {
    this.ui = new NewGMPanelViewUI();
    const { ui } = this;
    EngineUtil.bindClickEvent(ui.icon_close, this.close, this);
    EngineUtil.bindClickEvent(ui.selectGMItem, this.toggleCommands, this);
    EngineUtil.bindClickEvent(ui.upBtn, this.submitChosen, this);
    EngineUtil.bindClickEvent(ui.searchBtn, this.search, this);
    EngineUtil.bindClickEvent(ui.chat_send, this.submitTyped, this);
    EngineUtil.bindClickEvent(ui.box_load, this.toggleSnapshots, this);
    ui.chat_send.on(NodeEvent.DOUBLE_CLICK, this, this.close);
    ui.param1.on(NodeEvent.ENTER, this, this.search);
    ui.param2.on(NodeEvent.ENTER, this, this.submitChosen);
    ui.chat_input.on(NodeEvent.ENTER, this, this.submitTyped);

    cellsOf(ui.gmItemList, {
      draw: (cell, { gmsCfg }: GmItem, index) => {
        cell.caption.text = gmsCfg.name;
        cell.chosen.visible = index === this.selectedIndex;
      },
      tap: (item, index) => this.choose(item, index),
    });
    cellsOf(ui.searchList, {
      draw: (cell, { name }: Tables['cfg_item']) => {
        cell.caption.text = name ?? '';
      },
      // The id lands where `submitChosen` reads the first parameter, so the tester has just the
      // second one left to fill in.
      tap: ({ id }) => {
        ui.param1.text = String(id);
        ui.box_search.visible = false;
      },
    });
    cellsOf(ui.loadList, {
      draw: (cell, { only_id, hero_lv, opt_time }: Pt_only_info) => {
        cell.caption.text = `ID:${only_id}  Lv:${hero_lv}  时间${DateUtil.format_6(Number(opt_time) * 1000)}`;
      },
      // This prepares a line without sending it: `only_id` 7 with `opt_time` 100 gives
      // `fallback_data 7 100`, which waits for the tester to submit it.
      tap: ({ only_id, opt_time }) => {
        ui.chat_input.text = `fallback_data ${only_id} ${opt_time}`;
      },
    });
  }

  override afterShow(): void {
    // The listener sits on the stage, which outlives the panel's display, so it is taken off again
    // at hiding.
    stage.on(NodeEvent.KEY_DOWN, this, this.onKeyDown);
    this.undoAtHide(() => stage.off(NodeEvent.KEY_DOWN, this, this.onKeyDown));
  }

  override onUpdateUI(items: readonly GmItem[]): void {
    this.ui.gmItemList.array = items;
  }

  private close(): void {
    m.uiMgr.hideUI(NewGMPanelUIView);
  }

  // ── The chosen command ──

  private toggleCommands(): void {
    const { box_commands, box_search, gmItemList } = this.ui;
    box_commands.visible = !box_commands.visible;
    box_search.visible = false;
    this.selectedIndex = -1;
    gmItemList.refresh();
  }

  /**
   * Empty while no command is chosen or its row has no parameters, so callers can filter it
   * without a check.
   */
  private get parameters(): readonly string[] {
    return this.command?.desofparams ?? [];
  }

  private choose({ gmsCfg }: GmItem, index: number): void {
    const { gmId, gmName, gmCommand, gmDesc, gmItemList, box_commands } = this.ui;
    // Has to be set before `gmDesc` is filled, because `parameters` reads it. Parameters `物品id`
    // and `随机数字` then give the text `必要参数： 物品id`.
    this.command = gmsCfg;
    this.selectedIndex = index;
    gmItemList.refresh();
    gmId.text = String(gmsCfg.id);
    gmName.text = gmsCfg.name;
    gmCommand.text = gmsCfg.gm;
    gmDesc.text = ['必要参数：', ...this.parameters.filter((parameter) => parameter !== OPTIONAL)].join(' ');
    box_commands.visible = false;
  }

  private submitChosen(): void {
    const { param1, param2 } = this.ui;
    const line = `${this.command?.gm ?? ''} ${take(param1)} ${take(param2)}`;
    this.log(line);
    // The count of optional parameters tells `sendGmLine` how many of id and count may be missing
    // before it refuses the line.
    sendGmLine(line, this.parameters.filter((parameter) => parameter === OPTIONAL).length);
  }

  private search(): void {
    const { param1, searchList, box_search, box_commands } = this.ui;
    const expression = take(param1);
    // An empty pattern would match every named item, so the search stops here.
    if (!expression) return;
    const found = searchItems(expression);
    searchList.array = found;
    searchList.scrollTo(0);
    box_commands.visible = false;
    // An invalid expression also yields an empty result, which hides the box left open by an
    // earlier search.
    box_search.visible = found.length > 0;
  }

  // ── The typed line ──

  private submitTyped(): void {
    const line = take(this.ui.chat_input);
    if (!line) return;
    this.log(line);
    sendGmLine(line);
  }

  private onKeyDown(event: NodeKeyEvent): void {
    const { chat_input } = this.ui;
    // The listener hears keys for the whole stage, so the recall is limited to the moments when
    // the typed field has the focus.
    if (event.keyCode !== KeyCode.KC_UP || !chat_input.focus) return;
    event.preventDefault();
    chat_input.text = this.lastLine;
  }

  private log(line: string): void {
    const { chat_sent, logPanel } = this.ui;
    this.lastLine = line;
    chat_sent.text = chat_sent.text ? `${chat_sent.text}\n${line}` : line;
    // The label takes the size of its new text first, because the scroll position below is its new
    // height.
    chat_sent.size(chat_sent.textWidth, chat_sent.textHeight);
    logPanel.refresh();
    logPanel.scrollTo(0, chat_sent.height);
  }

  // ── Saved snapshots ──

  private async toggleSnapshots(): Promise<void> {
    if (this.ui.box_snapshots.visible) {
      this.showSnapshots(false);
      return;
    }
    const reply = await m.YMain.SendGetGMLoadInfo();
    if (!reply) return;
    this.ui.loadList.array = reply.info_list;
    if (reply.info_list.length > 0) this.showSnapshots(true);
    else D2TweenEffectUtil.showTipsDownToUp('没有保存数据！');
  }

  private showSnapshots(isOpen: boolean): void {
    const { box_snapshots, icon_arrow } = this.ui;
    box_snapshots.visible = isOpen;
    // Ends a turn still in progress, so that quick taps do not leave two tweens working on the
    // same arrow.
    Tween.clearAll(icon_arrow);
    Tween.to(icon_arrow, { rotation: isOpen ? 180 : 0 }, ARROW_MS, Ease.expoOut);
  }
}
