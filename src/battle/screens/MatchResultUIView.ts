import type { DisplayNode } from '#engine';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { MatchResultViewUI } from '#src/ui/scenes/battle/MatchResultViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { BattleEvent, WarResult } from '../battleTypes';
import { BattleDataStat } from './BattleDataStat';
import { ResultPanel } from './ResultPanel';
import { drawRewards, showGains } from './rewards';

/** Rows of `cfg_general`: seconds until it closes, milliseconds until it can be closed. */
const AUTO_CLOSE = 67;
const LOCK = 109;
const UNLOCK_TEXT = 54250;
const OF_A_BUTTON = 1;
/** The y of the notice text, below a name or on its own. */
const BELOW_NAME = 62;
const ALONE = 42;
/** The y of the lists above a notice. Without one, they move down by half the room that it leaves. */
const [ADVICE_Y, REWARDS_Y, ROOM_OF_NOTICE] = [64, 110, 110];
const { common2, mainView } = ResConfig.engineUIRes.atlas;

interface Advice {
  readonly viewId: ViewId;
  readonly name: string;
  readonly skin: string;
}

/** The result of a stage or task fight. It closes automatically. */
export class MatchResultUIView extends ResultPanel<MatchResultViewUI> {
  static readonly _name = 'MatchResultUIView';
  static readonly ress = [...MatchResultViewUI.ress, common2, mainView];
  override layerType = LayerType.PopUpUILayer;

  private isWon = false;

  override afterInit(): void {
    this.ui = new MatchResultViewUI();
    const { backMask, btn_sure, btn_sure2, btn_stat, btn_stat2, list_reward, list_power } = this.ui;
    for (const node of [backMask, btn_sure, btn_sure2]) EngineUtil.bindClickEvent(node, this.onHide, this);
    for (const node of [btn_stat, btn_stat2]) EngineUtil.bindClickEvent(node, this.showStatistics, this);
    drawRewards(list_reward);
    cellsOf(list_power, { tap: ({ viewId }: Advice) => this.leaveFor(viewId) });
  }

  override onUpdateUI(): void {
    const { ui } = this;
    const { warRes, getCurBattleId, getCurBattleName, getCurGainGood } = m.battle_m;
    this.isWon = warRes === WarResult.WON;
    ui.visible = true;
    ui.win_box.visible = this.isWon;
    ui.lose_box.visible = !this.isWon;
    this.lock();
    if (this.isWon) {
      ui.stage_name.text = getCurBattleName();
      showGains(ui.list_reward, getCurGainGood());
    } else {
      this.showAdvice();
    }
    this.closeLater(this.isWon ? ui.btn_sure : ui.btn_sure2);
    const stage = getCurBattleId() + (this.isWon ? 1 : 0);
    const hasNotice = showNotice(this.isWon ? ui.notice_win : ui.notice_lose, stage);
    ui.list_power.y = hasNotice ? ADVICE_Y : ADVICE_Y + ROOM_OF_NOTICE / 2;
    ui.list_reward.y = hasNotice ? REWARDS_Y : REWARDS_Y + ROOM_OF_NOTICE / 2;
    const frame = ui.resultFrame.getComponent(VictoryPopWinComp);
    frame?.tweenScale(warRes);
    frame?.updateBg(`uiRes/battleWin/ty_flat_${this.isWon ? 'win' : 'lose'}.png`);
  }

  override afterHide(): void {
    this.ui.resultFrame.getComponent(VictoryPopWinComp)?.removeAllEff();
    m.gEventMgr.event(BattleEvent.ON_MAIN_BATTLE_END, this.isWon);
    super.afterHide();
  }

  /** The screen can only be opened outside the fight. */
  private leaveFor(viewId: ViewId): void {
    const { leave } = this;
    this.leave = async () => {
      await leave?.();
      await m.main_m.openViewById(viewId);
    };
    this.onHide();
  }

  /** Disables the button briefly, so that a tap meant for the fight does not hit it. */
  private lock(): void {
    const { btn_sure } = this.ui;
    btn_sure.enabled = false;
    this.delayWhileShown(m.st.generalCfg(LOCK) ?? 0, this.unlock);
  }

  private unlock(): void {
    this.ui.btn_sure.enabled = true;
  }

  private closeLater(button: DisplayNode): void {
    const caption = m.st.getLanguage(LanguageId.COM_CONFIRM);
    this.countDownWhileShown(m.st.generalCfg(AUTO_CLOSE) || 10, (left) => {
      this.setBtnTxt(button, `${caption}(${left}秒)`);
      // The statistics close it, too.
      if (left === 0 && this.ui.visible) this.onHide();
    });
  }

  private showAdvice(): void {
    const { list_power } = this.ui;
    const views = m.st.getBattleItem(m.battle_m.getCurBattleId())?.power_up ?? [];
    const advice = views.flatMap((viewId): Advice[] => {
      const row = m.st.getUIViewItem(viewId);
      return row ? [{ viewId, name: row.name ?? '', skin: row.btnpath ?? '' }] : [];
    });
    showRecords(list_power, ['name', 'skin'], advice);
    EngineUtil.resetListWidth(advice.length, list_power, 4);
  }

  /** The popup stays open, invisible, because its end triggers a guide that must wait for the player's return. */
  protected override showStatistics(): void {
    this.ui.visible = false;
    void BattleDataStat.show(() => this.onHide());
  }
}

/** Shows the next feature that a later stage unlocks. Returns whether there is one. */
function showNotice(box: MatchResultViewUI['notice_win'], stage: number): boolean {
  const notice = m.st.getAdvanceNotice(stage);
  box.visible = Boolean(notice);
  if (!notice) return false;
  const button = notice.type === OF_A_BUTTON ? m.st.table.cfg_mainuibutton.row(notice.button_id) : undefined;
  const name = button?.name ?? notice.unlock_detail ?? '';
  const { plate, unlock, icon, text } = childrenOf(box);
  plate.visible = Boolean(button);
  unlock.text = name;
  icon.skin = button?.icon ?? notice.icon ?? '';
  text.y = button ? BELOW_NAME : ALONE;
  RichTextUtil.setStyle(text, { width: 470, height: 28 });
  text.innerHTML = RichTextUtil.parseBBCode(m.st.getLanguage(UNLOCK_TEXT, notice.instanceplot - stage, name));
  return true;
}
