/*
 * Draws the overlay of a jungle fight from the state in m.RadJungle_m and keeps no fight data
 * itself. afterInit builds the scene, binds the buttons and creates the board; showing and
 * updating both redraw the radiation and the board.
 */
import { RivalBoard } from '#src/Bus/BossCommon/RivalBoard';
import { chatButton, hudAtlases } from '#src/Bus/BossCommon/sideButtons';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossBattleUI } from '#src/ui/scenes/BossCopy/WorldBossBattleUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { radNumUpdate, showRadiationWarning } from './radiationBar';

const { common2, gene, topFrame } = ResConfig.engineUIRes.atlas;

/** Overlay of a jungle fight. The fight ends when it is hidden. */
export class RadJungleBattleUIView extends UIPanel<WorldBossBattleUI> {
  static readonly _name = 'RadJungleBattleUIView';
  static readonly ress = [...WorldBossBattleUI.ress, ...hudAtlases, common2, gene, topFrame];
  override layerType = LayerType.PageLayer;

  /**
   * `declare` emits no field, so nothing can reset the board to undefined once the base
   * constructor has finished.
   */
  declare private board: RivalBoard;

  override afterInit(): void {
    this.ui = new WorldBossBattleUI();
    const { goBack, rightList, ask_rad } = this.ui;
    const { RadJungle_m } = m;
    EngineUtil.bindClickEvent(goBack, RadJungle_m.RBExit);
    EngineUtil.bindClickEvent(ask_rad, showRadiationWarning);
    rightList.setBtnList([
      { icon: 'uiRes/headicon/icon_hearten.png', title: '鼓 舞', cb: () => void RadJungle_m.RBInspireInfo() },
      chatButton,
    ]);
    this.board = new RivalBoard(this.ui, {
      // Passed as a function because the owner can change during the fight, and a plain value
      // would stay at the one from afterInit.
      owner: () => RadJungle_m.rb_owner,
      rivals: () => RadJungle_m.rb_rivals,
      bonus: RadJungle_m.getOwnerHPAdd,
      classOf: RadJungle_m.getFirstRole,
      isFighting: RadJungle_m.ifAttackerOrAttackee,
      attack: (id, nickname) => void RadJungle_m.RBDoPK(id, nickname),
    });
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    radNumUpdate(this.ui);
    this.board.draw();
  }

  override afterHide(): void {
    // Runs however the overlay is closed, including when the safe zone hides it. Nothing waits for
    // the promise.
    void m.battle_m.stopMpBossFight();
  }
}
