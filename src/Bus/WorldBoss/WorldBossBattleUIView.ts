/*
 * Draws the overlay for a running world boss fight and passes the player's taps on to `m.wboss_m`.
 * It keeps no fight state itself: the rival board asks the manager for the owner and the rivals,
 * and an update or a revival message only triggers a redraw. Showing registers the message and
 * starts the ordered inspires; hiding cancels that run and removes the listener.
 */
import { RivalBoard } from '#src/Bus/BossCommon/RivalBoard';
import { chatButton, hudAtlases } from '#src/Bus/BossCommon/sideButtons';
import { ResConfig } from '#src/config/ResConfig';
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import { SingleRun } from '#src/framework/util/SingleRun';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossBattleUI } from '#src/ui/scenes/BossCopy/WorldBossBattleUI';
import { UIPanel } from '#src/ui/view/UIPanel';

const { common2, gene, topFrame } = ResConfig.engineUIRes.atlas;

/** Overlay of the fight against a world boss. */
export class WorldBossBattleUIView extends UIPanel<WorldBossBattleUI> {
  static readonly _name = 'WorldBossBattleUIView';
  static readonly ress = [...WorldBossBattleUI.ress, ...hudAtlases, common2, gene, topFrame];
  override layerType = LayerType.PageLayer;

  /**
   * `declare` emits no field, so nothing resets the value that `afterInit` assigns. The board
   * can't be used before then.
   */
  declare private board: RivalBoard;
  private readonly inspiring = new SingleRun();

  override afterInit(): void {
    this.ui = new WorldBossBattleUI();
    const { goBack, rad_box, rightList } = this.ui;
    rad_box.visible = false;
    EngineUtil.bindClickEvent(goBack, this.close, this);
    rightList.setBtnList([
      { icon: 'uiRes/headicon/icon_hearten.png', title: '鼓 舞', cb: () => void m.wboss_m.WBInspireInfo() },
      chatButton,
    ]);
    const { wboss_m } = m;
    this.board = new RivalBoard(this.ui, {
      // Owner and rivals are passed as functions, so the board can read the manager's current
      // values instead of those at setup.
      owner: () => wboss_m.wb_owner,
      rivals: () => wboss_m.wb_rivals,
      bonus: wboss_m.getOwnerHPAdd,
      classOf: wboss_m.getFirstRole,
      isFighting: wboss_m.ifAttackerOrAttackee,
      attack: (id, nickname) => void wboss_m.WBDoPK(id, nickname),
    });
  }

  override afterShow(): void {
    MsgCenter.registMsg(EventName.WORLD_BOSS_AUTON_RELIFE, this, this.onRevival);
    this.board.draw();
    void this.inspiring.run(m.wboss_m.inspireAsOrdered);
  }

  override afterHide(): void {
    this.inspiring.cancel();
    MsgCenter.delMsg(EventName.WORLD_BOSS_AUTON_RELIFE, this, this.onRevival);
  }

  override onUpdateUI(): void {
    this.board.draw();
  }

  close(): void {
    // Only starts the exit through the manager; the view isn't hidden here.
    void m.wboss_m.WBExit();
  }

  private onRevival(): void {
    this.board.drawOwner();
  }
}
