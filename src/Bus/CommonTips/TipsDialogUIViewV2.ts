/*
 * Shows one confirm dialog at a time and queues others behind a question that needs an answer. A
 * config enters through onUpdateUI, which either shows it or puts it in the waiting list. Buttons,
 * the close button and close() end in onHide; afterHide then reports the end to the config and
 * hands the next waiting one back to the module. Configs are told apart by object identity, so a
 * caller has to close a dialog with the same object that it showed.
 */
import { timer } from '#engine';
import { BBCodeComp } from '#src/Bus/Common/BBCodeComp';
import { itemLook } from '#src/Bus/Common/itemLook';
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TipsDialogUI } from '#src/ui/scenes/common/TipsDialogUI';
import { RichTextVAlignType } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { TipsButton, TipsDialogConfig } from './tipsTypes';

const MATERIAL_WIDTH = 90;
/** Position of the text when a row of materials is shown below it. */
const RAISED_TEXT = 30;

/** The confirm dialog: a text, up to two buttons and the action's cost. */
export class TipsDialogUIViewV2 extends UIPanel<TipsDialogUI> {
  static readonly _name = 'TipsDialogUIViewV2';
  static readonly ress = [...TipsDialogUI.ress, ResConfig.engineUIRes.atlas.common2];
  override layerType = LayerType.MaskUILayer;
  override labelType = LabelType.Dynamic;

  private config: TipsDialogConfig = {};
  /** Shown one after the other when the current dialog closes: questions that need an answer, then the latest dialog. */
  private waiting: readonly TipsDialogConfig[] = [];
  /**
   * True while the config on screen needs an answer. It makes onUpdateUI queue other dialogs and
   * withdraw do nothing.
   */
  private isAsking = false;
  declare private frame: PopUpWindowComp;
  declare private text: BBCodeComp;

  override afterInit(): void {
    this.ui = new TipsDialogUI();
    const { popView, bbcodeBox, btn_confirm, btn_cancel, materials } = this.ui;
    this.frame = popUpOf(popView, () => this.onHide());
    this.text = bbcodeBox.getComponent(BBCodeComp)!;
    // The config is read at the time of the press, so binding once is enough for all later
    // dialogs.
    EngineUtil.bindUpEvent(btn_confirm, () => this.press(this.config.sureBtn), this);
    EngineUtil.bindUpEvent(btn_cancel, () => this.press(this.config.cancelBtn), this);
    cellsOf(materials, { tap: (_, index) => this.showMaterial(index) });
  }

  override onUpdateUI(config?: TipsDialogConfig): void {
    if (!config) return;
    if (this.isAsking && !config.comesFirst) {
      // Questions stay in order, but an earlier plain dialog gives way to the new one: a question
      // and plain A waiting, then plain B, leaves the question and B. The onClose of A does not
      // run.
      this.waiting = [...this.waiting.filter(({ needsAnswer }) => needsAnswer), config];
      return;
    }
    // The interrupted question goes to the front, so that it is the next to return when this
    // dialog closes.
    if (this.isAsking) this.waiting = [this.config, ...this.waiting];
    this.config = config;
    this.isAsking = Boolean(config.needsAnswer);
    this.raise();
    const { title = '提示', content = '', sureBtn, cancelBtn, leading, letterSpacing } = config;
    this.frame.updateTitle(title);
    // Without a cancel button, or with a question that needs an answer, neither the close button
    // nor a tap on the mask may dismiss the dialog.
    const canClose = Boolean(cancelBtn) && !config.needsAnswer;
    this.frame.enableClickClose(canClose && !config.unableClose);
    this.frame.enableClickMaskClose(canClose && !config.unableClickMaskClose);
    this.showButtons(sureBtn, cancelBtn);
    this.text.setLeading(leading);
    this.text.setLetterSpacing(letterSpacing);
    this.text.setBBCode(content);
    this.text.setBoxValign(RichTextVAlignType.middle);
    this.showMaterials(config.materials ?? []);
  }

  /** Closes the dialog because its question no longer applies. */
  withdraw(): void {
    if (!this.isAsking) this.onHide();
  }

  /**
   * A waiting config is dropped without its onClose, as it is not on screen. A config that is
   * neither waiting nor shown changes nothing, so closing twice does no harm.
   */
  close(config: TipsDialogConfig): void {
    if (this.waiting.includes(config)) this.waiting = this.waiting.filter((other) => other !== config);
    else if (this.config === config) this.onHide();
  }

  override afterHide(): void {
    // Has to come before the next dialog is shown: while this is true, onUpdateUI would put a
    // plain config back in the queue instead of showing it.
    this.isAsking = false;
    this.config.onClose?.();
    const [next, ...others] = this.waiting;
    this.waiting = others;
    if (next) void m.common_tips.showTipsDialog(next);
  }

  /** A story's talk or the loading screen may open later, and must not cover a question that the game waits for. */
  private raise(): void {
    const isTopmost = Boolean(this.config.needsAnswer || this.config.comesFirst);
    this.ui.zOrder = isTopmost ? 1 : 0;
    m.gLayerMgr.addNodeToLayer(this.ui, isTopmost ? LayerType.UnknowLayer : this.layerType);
  }

  /** A single button is centred; with two, the confirm button is on the right. */
  private showButtons(sure?: TipsButton, cancel?: TipsButton): void {
    const { btn_confirm, sureL, btn_cancel, cancelL } = this.ui;
    // In a parent 612 wide, half is 306: a single button is placed at 306, while a pair has cancel
    // at 153 and confirm at 459.
    const half = Math.floor((btn_confirm.parent?.width ?? 0) / 2);
    const both = Boolean(sure && cancel);
    const buttons = [
      { button: btn_confirm, label: sureL, given: sure, usual: LanguageId.COM_CONFIRM, place: 1.5 },
      { button: btn_cancel, label: cancelL, given: cancel, usual: LanguageId.COM_CANCEL, place: 0.5 },
    ];
    for (const { button, label, given, usual, place } of buttons) {
      label.text = given?.btnName ?? m.st.getLanguage(usual);
      for (const node of [button, label]) {
        node.visible = Boolean(given);
        node.x = both ? place * half : half;
      }
    }
  }

  private showMaterials(costs: NonNullable<TipsDialogConfig['materials']>): void {
    const { materials, popView } = this.ui;
    materials.visible = costs.length > 0;
    showRecords(
      materials,
      ['frame', 'icon', 'num'],
      costs.map(([id, count]) => itemLook(id, count)),
    );
    // A raise still pending from the previous config would otherwise move the text of a dialog
    // that has no materials.
    timer.clear(this, this.raiseText);
    if (costs.length === 0) return;
    materials.width = MATERIAL_WIDTH * costs.length;
    // Centres the row and then shifts it left by half a cell. Two materials in a window 612 wide
    // take 180 and start at 216 - 45 = 171.
    materials.x = (popView.width - MATERIAL_WIDTH * costs.length) / 2 - MATERIAL_WIDTH / 2;
    timer.frameOnce(1, this, this.raiseText);
  }

  private raiseText(): void {
    this.text.y = RAISED_TEXT;
  }

  private showMaterial(index: number): void {
    // Read before onHide, because closing can bring up a waiting dialog and replace this.config.
    const [id] = this.config.materials?.[index] ?? [];
    this.onHide();
    if (id) void m.tip_m.showDetail().then((details) => details.items(id));
  }

  private press(button?: TipsButton): void {
    // Kept from before the callback, which may replace this.config. Comparing the two afterwards
    // tells whether the pressed dialog is still the current one.
    const { config } = this;
    button?.cb?.();
    // The callback may already have opened the next dialog.
    if (!config.unableAutoClose && this.config === config) this.onHide();
  }
}
