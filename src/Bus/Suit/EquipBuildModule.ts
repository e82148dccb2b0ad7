/*
 * Connects suits to the rest of the client and holds the state that other screens read. Before
 * login it starts collecting pushed scores, and after start it registers the dialogs and
 * subscribes to bag and hero changes. Those signals lead to `checkMainCityRedDot`, which only asks
 * SuitControl for fresh data. SuitControl then writes the results back through the setters here,
 * so a dot changes after the reply and not during the check.
 */
import { timer } from '#engine';
import { TAB_FORGE_NAME } from '#src/Bus/Forge/ForgeConst';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { ViewIdConst } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { Id, Pt_Scroe } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { action, observable } from '#src/ui/view/observable';
import { EquipBuildMainView } from './EquipBuildMainView';
import { EquipBuildMaxLvDialog } from './EquipBuildMaxLvDialog';
import { EquipPartTipDialog } from './EquipPartTipDialog';
import { SuitControl } from './SuitControl';
import { SuitUpgradeDialog } from './SuitUpgradeDialog';
import { SuitZeroUpgradeDialog } from './SuitZeroUpgradeDialog';
import { isSuitMaterial } from './suitSteps';

declare global {
  interface Modules {
    equipbuild_m: EquipBuildModule;
  }
}

/** The dialogs that a part's description opens by name. */
const dialogs = [SuitZeroUpgradeDialog, SuitUpgradeDialog, EquipPartTipDialog, EquipBuildMaxLvDialog];

/** The suits of the heroes: parts that grow through tiers and strengthen each other. */
@Injectable(moduleInjector)
export class EquipBuildModule extends Module {
  static override readonly _name = 'equipbuild_m';

  /**
   * Filled by `SuitControl.updateHeroDots`, with the hero's id as key. A hero without an entry
   * reads as false.
   */
  readonly roleDotMap = new Map<Id, boolean>();
  serverScore: readonly Pt_Scroe[] = [];
  @observable accessor mMainCitySuitDot = false;

  override beforeLogin(): void {
    SuitControl.getControl().listenScoreChange(({ scroes }) => {
      // Each push replaces the whole list, so a hero left out of the newest push scores 0
      // afterwards.
      this.serverScore = scroes;
    });
  }

  override afterStart(): void {
    for (const dialog of dialogs) m.uiMgr.registUI(dialog);
    m.bag_m.item_num_change.add(this.onBagChange, this);
    m.role_m.onRoleAdd.add(this.checkMainCityRedDot, this);
    onceOpened(ViewIdConst.EQUIP_SUIT, this.initModel, this);
  }

  initModel(): void {
    addPage(EquipBuildMainView, ViewIdConst.EQUIP_SUIT, {
      window: TAB_FORGE_NAME,
      // Passed as a function, so that the dot's current value is read at each call.
      dot: () => this.ShowMainCitySuitDot(),
    });
    this.checkMainCityRedDot();
  }

  private onBagChange([itemIds]: readonly [readonly number[]]): void {
    // Changes that touch no suit material cause no request. The check is deferred, so it doesn't
    // run inside the bag's own signal.
    if (itemIds.some(isSuitMaterial)) timer.callLater(this, this.checkMainCityRedDot);
  }

  readonly checkMainCityRedDot = (): void => {
    if (m.YMain.get_is_open(ViewIdConst.EQUIP_SUIT)) void SuitControl.getControl().requestMainViewForRed();
  };

  readonly showEquipBuildMainView = () => m.uiMgr.showUI(EquipBuildMainView);
  readonly hideEquipBuildMainView = (): void => m.uiMgr.hideUI(EquipBuildMainView);

  /** Returns the score of a hero's suits, or 0. */
  getScorebyHid(hid: Id): number {
    // The last entry wins when a hero occurs more than once: scores of 100 and then 120 for the
    // same `hid` give 120.
    return Number(this.serverScore.filter((score) => score.hid === hid).at(-1)?.scroe ?? 0);
  }

  ShowMainCitySuitDot(): boolean {
    return this.mMainCitySuitDot;
  }
  @action setShowMainCitySuitDot(isShown: boolean): void {
    this.mMainCitySuitDot = isShown;
  }
  getRoleDotByUid(hid: Id): boolean {
    return this.roleDotMap.get(hid) ?? false;
  }
  setRoleDotForUid(hid: Id, isShown: boolean): void {
    this.roleDotMap.set(hid, isShown);
  }
}
