import { MainButton } from '#src/config/buttonIds';
import { PARTS, refitIdOf, refitLevel } from '#src/config/refitIds';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id, Pt_ride_refit_msg } from '#src/proto';
import { RIDE_CONST } from './rideConst';

const { viewId } = RIDE_CONST;

/** Computes the red dots of the mount pages and shows them on the buttons. */
export class RideRedDots {
  RideMasterRedDot = false;
  RideRefitRedDot = false;
  /** Whether each hero has a part that can be refitted. */
  readonly rideRefitRedDic = new Map<Id, boolean>();
  /** The red dots on the refit page's hero list. */
  private readonly roleDotMap = new Map<Id, boolean>();

  readonly showMainCityRideDot = (): boolean => this.RideMasterRedDot || this.RideRefitRedDot;
  readonly setRoleDotMap = (hid: Id, isShown: boolean): void => void this.roleDotMap.set(hid, isShown);
  readonly getRoleDoMap = (hid: Id): boolean => this.roleDotMap.get(hid) ?? false;

  readonly checkRideRedDot = async (): Promise<void> => {
    await this.onCheckUpgradeRedDot();
    // The parts need mounts, which that has counted.
    this.checkRenewRedDot();
  };

  readonly onCheckUpgradeRedDot = async (): Promise<void> => {
    await this.checkUpgradeRedDot();
    this.refresh();
  };

  readonly checkUpgradeRedDot = async (): Promise<void> => {
    if (!m.YMain.get_is_open(viewId.upgrade)) return;
    await m.ride_m.model.reqRideInfo();
    const { RideLv, ActiveRideNum = 0 } = m.ride_m;
    // A level's row holds the cost of upgrading from that level.
    const row = RideLv !== undefined && m.st.getRideMasterItem(RideLv + 1) ? m.st.getRideMasterItem(RideLv) : undefined;
    this.RideMasterRedDot =
      row !== undefined && GameUtil.isCostMaterialEnough(row.item_cost) && ActiveRideNum >= row.num_limit;
  };

  readonly setMasterRedDot = (isShown: boolean): void => {
    this.RideMasterRedDot = isShown;
    this.refresh();
  };

  readonly checkRenewRedDot = (): void => {
    if (!m.YMain.get_is_open(viewId.renew) || !m.ride_m.ActiveRideNum) return;
    this.RideRefitRedDot = false;
    for (const { hero_id, refit_msg } of m.ride_m.model.getRenewRideInfo()) {
      const canRefit = PARTS.some((part) => {
        const current = refit_msg.find((refit) => refit.part === part)?.refit_id ?? refitIdOf(hero_id, part);
        return this.isCanRefit(current, refit_msg);
      });
      const hid = m.role_m.getHidByRoleId(hero_id);
      if (hid !== undefined) this.rideRefitRedDic.set(hid, canRefit);
      if (canRefit) this.RideRefitRedDot = true;
    }
    this.refresh();
  };

  /** `refits` are all parts of the same hero. */
  readonly isCanRefit = (refitId: number, refits: readonly Pt_ride_refit_msg[]): boolean => {
    const row = m.st.getRideRefitItem(refitId);
    if (!row || !m.st.getRideRefitItem(refitId + 1)) return false;
    const before = refits.find(({ part }) => part === row.part_id - 1);
    return (
      GameUtil.isCostMaterialEnough(row.item_cost) &&
      (m.ride_m.ActiveRideNum ?? 0) >= (row.num_limit ?? 0) &&
      (before ? refitLevel(before.refit_id) : 0) >= (row.previous_lv_limit ?? 0)
    );
  };

  refresh(): void {
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.mounts);
  }
}
