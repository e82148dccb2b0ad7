/*
 * Sends the player to the NPC of a pass and starts its fight on arrival through the onArrive
 * callback. With auto-manage on, a timer checks once a second whether the player is idle on the
 * safe map and picks the next pass from the model. The same class loads and draws the auto-manage
 * settings and handles their switch. The run starts the loop on the safe map and stops it for
 * fights and exits.
 */
import { timer } from '#engine';
import { coverWhile } from '#src/Bus/Common/coverWhile';
import type { TeamTrialCopyModel } from './TeamTrialCopyModel';
import { TeamTrialInfoUIView } from './TeamTrialInfoUIView';
import { TeamTrialPopUIView } from './TeamTrialPopUIView';
import { TeamTrialUIViewState } from './TrialConst';

const TICK_MS = 1000;

/** Walks the player to passes: on a tap, or one after the other while auto-manage is on. */
export class TrialAutoPlay {
  private isWalking = false;

  constructor(
    private readonly model: TeamTrialCopyModel,
    private readonly onArrive: (passId: number) => Promise<void>,
  ) {}

  readonly gotoEntrance = (passId: number | undefined): void => {
    // An unknown or missing id finds no pass, and the call ends without moving the player.
    const pass = this.model.passInfoMap.get(passId ?? 0);
    if (!pass || this.model.copyEnd) return;
    this.isWalking = true;
    m.ecsCtrl.gotoNPC(pass.monsterId, async () => {
      // The flag stays set until the start of the fight has finished, so the loop does not issue
      // another walk in between.
      await this.onArrive(pass.passItem.id);
      this.isWalking = false;
    });
  };

  async initAutoManageView(): Promise<void> {
    if (await coverWhile('', () => this.model.reqAllLayerUseTimes(), 0)) this.draw();
  }

  startAutoPlay(): void {
    // Clearing first means repeated calls restart the one loop, and a call with auto-manage off
    // simply stops it.
    this.stopAutoPlayLoop();
    if (this.model.isOpenAutoManage) timer.loop(TICK_MS, this, this.autoPlayLoop);
  }

  stopAutoPlayLoop(): void {
    timer.clear(this, this.autoPlayLoop);
  }

  /** A walk can end without arriving, so one that is under way is issued again every second tick. */
  private autoPlayLoop(): void {
    const { model } = this;
    const { isInPlayerCtrl, isInMutiSafeMap } = m.ecsCtrl;
    const isInHall = isInMutiSafeMap && m.uiMgr.getUI(TeamTrialInfoUIView)?.curState === TeamTrialUIViewState.IN_COPY;
    // The flag makes a walk last one skipped tick: tick 1 walks and sets it, tick 2 clears it,
    // tick 3 walks again. Manual control or being away from the hall also clears it, so walking
    // resumes on the next idle tick.
    if (!model.isOpenAutoManage) this.stopAutoPlayLoop();
    else if (this.isWalking || isInPlayerCtrl || !isInHall) this.isWalking = false;
    else this.gotoEntrance(model.getCurBestPassId());
  }

  private draw(): void {
    const { layerAutoInfos, isOpenAutoManage, curLayerAutoInfo } = this.model;
    m.uiMgr.getUI(TeamTrialInfoUIView)?.updateBattleRightList(isOpenAutoManage);
    m.uiMgr
      .getUI(TeamTrialPopUIView)
      ?.updateAutoManagePop(layerAutoInfos, isOpenAutoManage, curLayerAutoInfo, this.toggle);
  }

  private readonly toggle = async (): Promise<void> => {
    const isOn = await coverWhile('', () => this.model.reqOpenAutoManage(this.model.curCopyItem?.id ?? 0), 0);
    // The popup closes when auto-manage was turned on; otherwise it stays open and is redrawn with
    // the setting from the model.
    if (isOn) m.uiMgr.getUI(TeamTrialPopUIView)?.closeAutoManagePop();
    this.draw();
    this.startAutoPlay();
  };
}
