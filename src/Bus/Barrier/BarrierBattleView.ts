/*
 * Shows the fighting hero's health, the player's coins and a countdown over a barrier fight. The
 * view decides nothing about the fight: its owner sets the two handlers, calls startTimer when the
 * fight begins and stopTimer when it ends. Until then the clock and the exit button stay hidden.
 * The exit button's visibility also serves as the sign that the fight can still be left.
 */
import { timer } from '#engine';
import { powerText } from '#src/Bus/Common/powerText';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { TopCoinType } from '#src/config/currency';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierBattleUI } from '#src/ui/scenes/barrier/BarrierBattleUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { heroPortrait } from './heroPortrait';

const { common2 } = ResConfig.engineUIRes.atlas;
const OWN_CAMP = 1;

/** The barrier fight overlay: the hero's HP and the remaining time. */
export class BarrierBattleView extends UIPanel<BarrierBattleUI> {
  static readonly _name = 'BarrierBattleView';
  static readonly ress = [...BarrierBattleUI.ress, 'res/atlas/uiRes/advanced.atlas', common2];
  override layerType = LayerType.PageLayer;
  override labelType = LabelType.Dynamic;
  override isPage = true;

  /**
   * The key under which showHealth finds this hero's share in team updates; showFighter sets it.
   */
  private _hid: Id = 0;
  private secondsLeft = 0;
  private onTimeEnd: (() => void) | undefined;
  private onExit: (() => void) | undefined;

  override afterInit(): void {
    this.ui = new BarrierBattleUI();
    const { skipFightBtn } = this.ui;
    D2TweenEffectUtil.AllBtnControl(skipFightBtn);
    EngineUtil.bindClickEvent(skipFightBtn, this.askToLeave, this);
  }

  override afterShow(): void {
    this.ui.box_time.visible = false;
    this.ui.skipFightBtn.visible = false;
    this.showFighter();
    this.showCoins();
    this.whileShown(m.YMain.onSelfTeamHpChange, this.showHealth);
    this.whileShown(m.YMain.coinItemChange, this.showCoins);
  }

  /**
   * Also closes the exit confirmation, which would otherwise outlive the fight it asks about.
   */
  override afterHide(): void {
    timer.clearAll(this);
    m.common_tips.hideTipsDialog();
  }

  setOnTimeEnd(handler: () => void): void {
    this.onTimeEnd = handler;
  }

  setOnExit(handler: () => void): void {
    this.onExit = handler;
  }

  // ── Time ──

  startTimer(ms: number): void {
    // Clears an earlier loop first, so that a restart does not count down twice as fast.
    timer.clearAll(this);
    // One less than the full time, because the first tick shows the same number again. With 60,000
    // ms the clock starts at 59, the first tick repeats 59, and the 60th shows 0 and ends the
    // time.
    this.secondsLeft = ms / 1000 - 1;
    this.ui.box_time.visible = true;
    this.ui.skipFightBtn.visible = true;
    this.showTime();
    timer.loop(1000, this, this.tick);
  }

  /**
   * Leaves the clock on its last value. Hiding the button also makes a confirmation that is still
   * open do nothing.
   */
  stopTimer(): void {
    timer.clearAll(this);
    this.ui.skipFightBtn.visible = false;
  }

  private tick(): void {
    this.showTime();
    if (this.secondsLeft > 0) {
      this.secondsLeft--;
      return;
    }
    timer.clear(this, this.tick);
    this.onTimeEnd?.();
  }

  private showTime(): void {
    this.ui.txt_time.text = FormatUtil.getMSShowBySecond(this.secondsLeft);
  }

  private askToLeave(): void {
    void m.common_tips.showTipsDialog({
      content: '确定要离开副本吗？将失去收益哦',
      sureBtn: {
        btnName: '退出',
        cb: () => {
          // The fight may have ended while the confirmation was open.
          if (!this.ui.skipFightBtn.visible) return;
          // The countdown stops before the handler runs, so the time cannot run out while the exit
          // is under way.
          this.stopTimer();
          this.onExit?.();
        },
      },
      cancelBtn: {},
    });
  }

  // ── The hero ──

  private showFighter(): void {
    const fighters = m.barrier.cache.battleCmd?.war_heros ?? [];
    // Without a fighter of the own camp, the last one in the report is shown.
    const fighter = fighters.find(({ camp_type }) => camp_type === OWN_CAMP) ?? fighters.at(-1);
    if (!fighter) return;
    const { hid, att_list } = fighter.heroatt;
    this._hid = hid;
    const hero = m.role_m.getRoleById(hid);
    const { img_head, txt_grade, txt_name, img_rank, txt_power } = this.ui;
    img_head.skin = heroPortrait(hid);
    txt_grade.text = String(fighter.hero_lvl);
    txt_name.text = hero?.h_name ?? '';
    img_rank.skin = (hero && m.st.getRankRes(hero.rank)) || '';
    // The hero's own record only knows the power at the last look at its equipment.
    txt_power.text = powerText(fighter.fightPower || hero?.h_power || 0);
    // A missing attribute counts as 1, which keeps the division from giving NaN. With 300 of 400
    // health the bar is filled to 0.75.
    const amountOf = (id: number): number => Number(att_list.find(({ att_id }) => att_id === id)?.att_value ?? 1);
    this.fillHealth(amountOf(RoleAttrMap.now_hp) / amountOf(RoleAttrMap.hp));
  }

  private showHealth(shares: ReadonlyMap<Id, number> | undefined): void {
    // Without a map the bar stays as it is; a map that lacks this hero empties it.
    if (shares) this.fillHealth(shares.get(this._hid) ?? 0);
  }

  private fillHealth(share: number): void {
    this.ui.img_blood.fill = share;
  }

  private showCoins(): void {
    const coins = m.YMain.getCurrencyItemByTypes([TopCoinType.gold_coin, TopCoinType.diamond]);
    // A currency without a record is left out of the list.
    showRecords(
      this.ui.list_coin,
      ['icon', 'num'],
      coins.flatMap((coin) => (coin ? { icon: coin.icon, num: FormatUtil.numTranfer(coin.num) } : [])),
    );
  }
}
