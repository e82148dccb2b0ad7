/*
 * Lays the camp's buttons over the safe zone, keeps the boss data fresh and sends the player home
 * after two minutes. The back button and the deadline share close, and ifLeave lets only one leave
 * request run at a time.
 */
import { timer } from '#engine';
import { hudAtlases, openChat } from '#src/Bus/BossCommon/sideButtons';
import { SUCCESS } from '#src/framework/network/replies';
import { WorldBossMsg } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossSafeZoneUI } from '#src/ui/scenes/BossCopy/WorldBossSafeZoneUI';
import { UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    WorldBossSafeZoneUIView: WorldBossSafeZoneUIView;
  }
}

/** Maximum stay without a fight, in milliseconds. */
const LONGEST_STAY = 120_000;

/** Overlay of the world bosses' safe zone. */
export class WorldBossSafeZoneUIView extends UIPanel<WorldBossSafeZoneUI> {
  static readonly _name = 'WorldBossSafeZoneUIView';
  static readonly ress = [...WorldBossSafeZoneUI.ress, ...hudAtlases];
  override layerType = LayerType.PageLayer;

  /** True while the player is leaving. */
  private ifLeave = false;

  override afterInit(): void {
    this.ui = new WorldBossSafeZoneUI();
    const { rad_box, small_map, goBack } = this.ui;
    rad_box.visible = false;
    small_map.visible = false;
    EngineUtil.bindClickEvent(goBack, this.close, this);
  }

  override afterShow(): void {
    void m.wboss_m.getWbInfo();
    this.ui.rightList.setBtnList([
      { icon: 'uiRes/headicon/icon_chat.png', title: '聊 天', cb: openChat },
      { icon: 'uiRes/headicon/icon_yaoshui.png', title: 'Boss列表', cb: m.wboss_m.WorldBossListPop },
    ]);
    // The view can be shown again after a successful leave, which keeps the flag set. Without this
    // reset the back button would do nothing.
    this.ifLeave = false;
    this.loopWhileShown(1000, this.refresh);
    this.delayWhileShown(LONGEST_STAY, this.close);
  }

  /** Bosses are beaten by others, and revive. */
  private refresh(): void {
    // Skips a tick while the last request is unanswered, so that a slow connection doesn't pile up
    // requests.
    if (!m.netMgr.isUnanswered(WorldBossMsg.WorldBossInfo)) void m.wboss_m.getWbInfo();
  }

  async close(): Promise<void> {
    if (this.ifLeave) return;
    this.ifLeave = true;
    timer.clear(this, this.close);
    const code = await m.wboss_m.WBExitSafeZone();
    // Anything but a success, including the undefined for a missing copy id, lets the player try
    // again.
    if (code !== SUCCESS) this.ifLeave = false;
  }
}
