/*
 * Collects the message ids, view ids, view keys and popup types that the mount pages share, kept
 * as literal types by "as const".
 */
import { ViewIdConst } from '#src/config/viewIds';
import { BagMsg, RideMsg } from '#src/proto';

export const RIDE_PROTO = {
  REQ_RIDE_INFO: RideMsg.REQ_RIDE_INFO,
  REQ_RIDE: RideMsg.REQ_RIDE,
  REQ_CANCEL_RIDE: RideMsg.REQ_CANCEL_RIDE,
  REQ_UPGRADE_RIDE: RideMsg.REQ_UPGRADE_RIDE,
  REQ_RIDE_REWEN_INFO: RideMsg.REQ_RIDE_REWEN_INFO,
  REQ_RENEW_RIDE: RideMsg.REQ_RENEW_RIDE,
  /** This request belongs to the bag's messages. */
  REQ_ACTIVE_RIDE_CARD: BagMsg.REQ_ACTIVE_RIDE_CARD,
} as const;

/**
 * RideRedDots uses viewId to ask whether a page is open, while the views take their name and tab
 * from viewKey.
 */
export const RIDE_CONST = {
  viewId: { main: ViewIdConst.RIDE_MAIN, upgrade: ViewIdConst.RIDE_MASTER, renew: ViewIdConst.RIDE_REFIT },
  viewKey: { tab: 'Ride', mainView: 'RideMainView', upgradeView: 'RideUpgradeView', renewView: 'RideRenewView' },
} as const;

export const RidePopupType = { skill: 1, active: 2, renew: 3 } as const;
/**
 * Shares its name with the object above and is the union 1 | 2 | 3.
 */
export type RidePopupType = (typeof RidePopupType)[keyof typeof RidePopupType];
