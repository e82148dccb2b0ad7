import { ECopy } from '#src/Bus/Main/playerTypes';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { IfRelifeViewUI } from '#src/ui/scenes/BossCommon/IfRelifeViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { ReviveKind } from './bossCommonTypes';

declare global {
  interface Views {
    IfRelifeUIView: IfRelifeUIView;
  }
}

export interface Death {
  /** How often the player has died in this copy. */
  readonly over_num: number;
  readonly pk_plyer_name: string;
}

/** The revive request for each copy type. */
const revivers: Readonly<Partial<Record<ECopy, (kind: ReviveKind) => unknown>>> = {
  [ECopy.WorldBoss]: (kind) => m.wboss_m.WBMeSelRelife(kind),
  [ECopy.RedJungle]: (kind) => m.RadJungle_m.RBMeSelRelife(kind),
};

/** Shown when the player dies in a boss copy: pay to revive at once, or wait to revive in the safe zone. */
export class IfRelifeUIView extends UIPanel<IfRelifeViewUI> {
  static readonly _name = 'IfRelifeUIView';
  static readonly ress = [...IfRelifeViewUI.ress, ResConfig.engineUIRes.atlas.common2];
  override layerType = LayerType.TipsUILayer;

  override afterInit(): void {
    this.ui = new IfRelifeViewUI();
    const { btn_safe, btn_here, btn_close } = this.ui;
    EngineUtil.bindClickEvent(btn_safe, this.revive, this, false, [ReviveKind.safeZone]);
    EngineUtil.bindClickEvent(btn_here, this.revive, this, false, [ReviveKind.inPlace]);
    // Only the revive buttons or the timeout close this popup.
    btn_close.visible = false;
  }

  override onUpdateUI(death?: Death): void {
    const { reborn_time = [], reborn_lag = 0, reborn_cost = [] } = this.copy ?? {};
    const { over_num = 0, pk_plyer_name } = death ?? {};
    const wait = reborn_time[Math.min(Math.max(over_num, 1), reborn_time.length) - 1]?.[1];
    if (!over_num || !pk_plyer_name || wait === undefined) {
      this.onHide();
      return;
    }
    const { killerL, fatigueL, btn_here, costIcon, costL } = this.ui;
    killerL.text = pk_plyer_name;
    fatigueL.text = `复活疲劳${Math.min(over_num, reborn_time.at(-1)![0])}层`;
    const [price] = reborn_cost;
    btn_here.visible = price !== undefined;
    if (price) {
      costIcon.skin = TopCoinSkin[price[0]] ?? TopCoinSkin[TopCoinType.gold_coin]!;
      costL.text = `${price[1]}`;
    }
    this.countDownWhileShown(wait + reborn_lag, (left) => {
      this.showWait(left, reborn_lag);
      if (left === 0) this.onHide();
    });
  }

  private get copy() {
    return m.st.getCopyOneData(m.bossCommon_m.copy_type);
  }

  /** The safe zone button is enabled during the last `lag` seconds. */
  private showWait(seconds: number, lag: number): void {
    const { btn_safe, btn_here, countL } = this.ui;
    if (m.bossCommon_m.copy_type === ECopy.RedJungle && !m.RadJungle_m.canFightOn) btn_here.visible = false;
    const isOpen = lag > 0 && seconds <= lag;
    btn_safe.mouseEnabled = isOpen;
    btn_safe.gray = !isOpen;
    countL.text = `${seconds}s`;
  }

  private revive(kind: ReviveKind): void {
    revivers[m.bossCommon_m.copy_type as ECopy]?.(kind);
  }
}
