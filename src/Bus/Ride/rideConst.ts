import { ViewIdConst } from '#src/config/viewIds';

export const RIDE_PROTO = {
  REQ_RIDE_INFO: 10170001,
  REQ_RIDE: 10170002,
  REQ_CANCEL_RIDE: 10170003,
  REQ_UPGRADE_RIDE: 10170004,
  REQ_RIDE_REWEN_INFO: 10170005,
  REQ_RENEW_RIDE: 10170006,
  /** Belongs to the bag. */
  REQ_ACTIVE_RIDE_CARD: 10030008,
} as const;

export const RIDE_CONST = {
  viewId: { main: ViewIdConst.RIDE_MAIN, upgrade: ViewIdConst.RIDE_MASTER, renew: ViewIdConst.RIDE_REFIT },
  viewKey: { tab: 'Ride', mainView: 'RideMainView', upgradeView: 'RideUpgradeView', renewView: 'RideRenewView' },
} as const;

/** What the popup shows. */
export const RidePopupType = { skill: 1, active: 2, renew: 3 } as const;
export type RidePopupType = (typeof RidePopupType)[keyof typeof RidePopupType];
