/*
 * Shows one of three panels in a shared popup: the result of a climb, the notice about skipped
 * levels, or the offer of the victory ray. Each update reads `popupType` and the climb's records
 * from `m.dungons`, and draws the matching panel afresh. The result and the notice also run a
 * countdown that closes the popup by itself. Whichever way it closes, `afterHide` looks at which
 * panel was up and lets the climb go on or end, so that step must not move into the button
 * handlers.
 */
import { type HtmlText, timer } from '#engine';
import { showDigits } from '#src/Bus/Common/imageDigits';
import { text } from '#src/Bus/Common/text';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { BattleDataStat } from '#src/battle/screens/BattleDataStat';
import { LanguageId } from '#src/config/LanguageId';
import { DateUtil } from '#src/framework/time/DateUtil';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { DungeonsPopupUI } from '#src/ui/scenes/Dungeons/DungeonsPopupUI';
import { RichTextAlignType, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { DungeonsConst } from './DungeonsConst';
import { ClimbPopupType } from './dungeonsTypes';

declare global {
  interface Views {
    DungeonsPopup: DungeonsPopup;
  }
  interface GameEvents {
    /**
     * The constant is `static readonly`, so its type is the literal string and it can serve as a
     * key here. The event carries no arguments.
     */
    [DungeonsConst.DUNGEONS_POPPUP_CLOSE]: [];
  }
}

/** Row of `cfg_general`: seconds until the popup closes. */
const CLOSING_TIME = 67;
/**
 * Used when the table yields no closing time or 0.
 */
const DEFAULT_SECONDS = 10;
const JUMP_SECONDS = 4;
const BLUE = '#7897C2';

/** The popup for a climb's results and notices. The manager's `popupType` selects the panel. */
export class DungeonsPopup extends UIPanel<DungeonsPopupUI> {
  static readonly _name = 'DungeonsPopup';
  static readonly type = ClimbPopupType;
  static readonly ress = [...DungeonsPopupUI.ress, 'res/atlas/uiRes/neutralBossCopy.atlas'];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private frame: VictoryPopWinComp;

  override afterInit(): void {
    this.ui = new DungeonsPopupUI();
    const { victoryPopWin, panel_victoryRay, jump_confirm, ray_close, ray_activate } = this.ui;
    this.frame = victoryPopWin.getComponent(VictoryPopWinComp)!;
    this.frame.submitCb = () => this.onHide();
    this.frame.cancelCb = () => this.showStatistics();
    // The mask is optional, hence the check before binding.
    for (const node of [jump_confirm, ray_close, childrenOf(panel_victoryRay).mask]) {
      if (node) EngineUtil.bindClickEvent(node, this.onHide, this);
    }
    EngineUtil.bindClickEvent(ray_activate, () => {
      void m.vip.openVipView();
      this.onHide();
    });
  }

  override onLanguage(): void {
    const { _jumpNotice, _title, _rayNotice, ray_activate } = this.ui;
    _jumpNotice.text = text(LanguageId.DUN_EXPDES);
    _title.text = text(LanguageId.DUN_VR);
    _rayNotice.text = text(LanguageId.DUN_VRDES);
    ray_activate.label = text(LanguageId.DUN_ACTIVE);
  }

  override onUpdateUI(): void {
    // An update can arrive while the popup is hidden; drawing then would start a countdown for a
    // panel that nobody sees.
    if (this.isShow()) this.open();
  }

  override afterHide(): void {
    // Stops the countdown first, so that it cannot call `onHide` again after the popup has closed.
    // The panels keep their `visible` flags while hidden, which is what the branches below rely
    // on.
    timer.clearAll(this);
    this.frame.remoreEff();
    const { panel_victory, panel_jump } = this.ui;
    // The result has the climb's only way out, and the first level waits for the notice, whatever hides them.
    if (panel_victory.visible) m.uiMgr.hideUI('DungeonsBattle');
    else if (panel_jump.visible) m.gEventMgr.event(DungeonsConst.DUNGEONS_POPPUP_CLOSE);
  }

  private open(): void {
    const { main_box, panel_victory, panel_jump, panel_victoryRay } = this.ui;
    const { victory, jump, victoryRay } = ClimbPopupType;
    // A new panel may replace one whose countdown is still running, and the old countdown would
    // close the new panel early.
    timer.clearAll(this);
    // Undoes the hiding done by `showStatistics`.
    main_box.visible = true;
    for (const [panel, kind, show] of [
      [panel_victory, victory, this.showVictory],
      [panel_jump, jump, this.showJump],
      [panel_victoryRay, victoryRay, this.showRay],
    ] as const) {
      // At most one panel matches, and none does while `popupType` is undefined. The methods in
      // the table are unbound, hence `call`.
      panel.visible = m.dungons.popupType === kind;
      if (panel.visible) show.call(this);
    }
  }

  // ── Skipped levels ──

  private showJump(): void {
    const { jump, top_instance_id } = m.dungons.battle;
    const { _maxRecord, _describe, jump_confirm } = this.ui;
    const best = m.st.table.cfg_instanceTower.row(top_instance_id)?.instance_lv ?? 0;
    // The text holds a backslash followed by the letter n, not a real line break. Only the part
    // before it is shown.
    _maxRecord.text = text(LanguageId.DUN_TOPRECORD, best).split('\\n')[0]!;
    _describe.text = text(LanguageId.DUN_JUMP, jump, jump - 1);
    // Counts down from 4 on the confirm button. At 0 the popup hides, and `afterHide` then emits
    // the event that the first level waits for.
    DateUtil.countdown(this, JUMP_SECONDS, (left) => {
      jump_confirm.label = `${text(LanguageId.COM_CONFIRM)}(${left})`;
      if (left === 0) this.onHide();
    });
  }

  // ── The end ──

  private showVictory(): void {
    const { frame } = this;
    const { passNum, exp } = m.dungons;
    const { _passnum, _pass, _exp } = this.ui;
    // The result stays until it is confirmed or its countdown ends; a click beside it does
    // nothing.
    frame.enableClickMaskClose(false);
    frame.tweenScale();
    frame.updateBg('uiRes/battleWin/ty_flat_win.png');
    frame.setCancelText(text(LanguageId.EXACT_DATA));
    showDigits(_passnum, String(passNum));
    showLine(_pass, text(LanguageId.DUN_BATTLENUM, passNum));
    showLine(_exp, text(LanguageId.DUN_BATTLEEXP, exp));
    DateUtil.countdown(this, m.st.generalCfg(CLOSING_TIME) || DEFAULT_SECONDS, (left) => {
      frame.setSubmitText(`${text(LanguageId.COM_CONFIRM)}(${left}秒)`);
      if (left === 0) this.onHide();
    });
  }

  private showStatistics(): void {
    // Stops the countdown, which would otherwise end the climb while the player reads the
    // statistics.
    timer.clearAll(this);
    // Hides only the box and leaves `panel_victory` marked as visible, so closing the statistics
    // still ends the battle page through `afterHide`.
    this.ui.main_box.visible = false;
    void BattleDataStat.show(() => this.onHide());
  }

  // ── The victory ray ──

  private showRay(): void {
    const { _surplus, _vip, ray_activate } = this.ui;
    const { sur_winray, use_winray } = m.dungons.battle;
    const grades = [...m.st.table.cfg_viplv.rows.values()];
    const own = m.st.getVipLVData(m.vip.vipGrade);
    // Prefers the player's own grade if it has `open_light`, then the first grade in the table
    // that has it, then the last grade. At grade 2 without it, with grade 4 the first to have it,
    // the offer is VIP4 and the activate button appears.
    const offer = own?.open_light ? own : (grades.find(({ open_light }) => open_light) ?? grades.at(-1));
    const isLacking = offer !== undefined && offer.lvl !== m.vip.vipGrade;
    _vip.visible = ray_activate.visible = isLacking;
    _surplus.visible = !isLacking;
    // Counts the use that applies to this level too: 2 remaining and one in use are shown as 3.
    _surplus.text = text(LanguageId.DUN_SURPLUSVR, sur_winray + (use_winray ? 1 : 0));
    showLine(_vip, `VIP${offer?.lvl ?? 0}[color='#ffffff']激活[-]`, '#ff0000');
  }
}

function showLine(node: HtmlText, words: string, color = BLUE): void {
  // Centering works across the node's own width, so the width is passed along with the style.
  RichTextUtil.setStyle(node, { width: node.width, fontSize: 26, color, align: RichTextAlignType.center });
  node.innerHTML = RichTextUtil.convertColor(words);
}
