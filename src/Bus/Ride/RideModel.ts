import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { SUCCESS } from '#src/framework/network/replies';
import { requestInTime } from '#src/framework/network/requestInTime';
import type { Id, Pt_hero_ride_msg, Pt_ride_msg, Requests, ResData, RideMsg } from '#src/proto';
import { NetReturnCode } from '#src/proto/netIds';
import { showRefusal } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import { RIDE_PROTO } from './rideConst';

/** Whether the request succeeded, and its reply. The reply is undefined after a timeout. */
export type RideResult<Request extends RequestId> = readonly [isFine: boolean, reply?: ReplyTo<Request>];

interface Way<Request extends RequestId> {
  /** Name of the request in the log. */
  readonly what: string;
  readonly done?: (reply: ReplyTo<Request>) => void;
  readonly failed?: (code: number, params: readonly string[]) => void;
}

const showError = (code: number): void => showRefusal(m.netMgr.getErrByCode(code) ?? '');
const showDetailedError = (code: number, params: readonly string[]): void => m.netMgr.showNetError(code, params);
/** Wraps an error handler so that one result code shows a custom text. */
const unless =
  (special: number, text: string, otherwise: typeof showDetailedError): typeof showDetailedError =>
  (code, params) =>
    code === special ? Toast.Show(text) : otherwise(code, params);

/** The server's state of the player's mounts, and the requests that change it. */
export class RideModel {
  private rides: readonly Pt_ride_msg[] = [];
  private heroRides: readonly Pt_hero_ride_msg[] = [];
  /** Every mount that was ever in the list. */
  private readonly seen = new Map<number, Pt_ride_msg>();

  init(): void {
    this.seen.clear();
  }

  getRideItem(): readonly Pt_ride_msg[] {
    return this.rides;
  }
  getRenewRideInfo(): readonly Pt_hero_ride_msg[] {
    return this.heroRides;
  }
  isActiveRide(rideId: number): boolean {
    return this.seen.has(rideId);
  }

  async reqRideInfo(): Promise<boolean> {
    const [isFine] = await send(
      RIDE_PROTO.REQ_RIDE_INFO,
      { id: 0 },
      {
        what: '获取座驾列表',
        done: ({ ride_lv, ride_msg }) => {
          m.ride_m.RideLv = ride_lv;
          m.ride_m.ActiveRideNum = ride_msg.length;
          this.rides = ride_msg;
          for (const ride of ride_msg) this.seen.set(ride.ride_id, ride);
          // The bag may just have offered a second card of a new mount.
          m.uiMgr.shownUI('EasyUseUIView')?.onUpdateUI();
        },
      },
    );
    return isFine;
  }

  reqRide(rideId: number): Promise<RideResult<RideMsg.REQ_RIDE>> {
    const done = (): void => Toast.Show('驾驶成功！');
    return send(RIDE_PROTO.REQ_RIDE, { ride_id: rideId }, { what: '驾驶座驾', done });
  }

  reqOffRide(rideId: number): Promise<RideResult<RideMsg.REQ_CANCEL_RIDE>> {
    const done = (): void => Toast.Show('已成功卸下座驾！');
    return send(RIDE_PROTO.REQ_CANCEL_RIDE, { ride_id: rideId }, { what: '取消驾驶座驾', done });
  }

  reqUpgradeRide(): Promise<RideResult<RideMsg.REQ_UPGRADE_RIDE>> {
    return send(
      RIDE_PROTO.REQ_UPGRADE_RIDE,
      { id: 0 },
      {
        what: '升级驾驶座驾',
        done: ({ ride_lv }) => {
          m.ride_m.RideLv = ride_lv;
        },
        failed: unless(NetReturnCode.ERR_RIDE_ACTIVATE_NUM_LIMIT, '座驾激活数量不足！', showError),
      },
    );
  }

  reqRenewRideInfo(): Promise<RideResult<RideMsg.REQ_RIDE_REWEN_INFO>> {
    return send(
      RIDE_PROTO.REQ_RIDE_REWEN_INFO,
      { id: 0 },
      {
        what: '座驾改造',
        done: ({ hero_ride }) => {
          this.heroRides = hero_ride;
        },
      },
    );
  }

  /** Raises one part of a hero's vehicle by a level. */
  async reqRenewRidePart(hid: Id, part: number): Promise<boolean> {
    const [isFine] = await send(
      RIDE_PROTO.REQ_RENEW_RIDE,
      { hid, part },
      {
        what: '座驾改造',
        done: () => void this.reqRideInfo(),
        failed: unless(NetReturnCode.ERR_RIDE_PREVIOUS_LV, '前置部位未达到指定等级！', showDetailedError),
      },
    );
    return isFine;
  }

  /** Uses activation cards from the bag. `onActive` is called with the id of the activated mount. */
  async useActiveCard(itemId: Id, count: number, onActive?: (rideId: number) => void): Promise<boolean> {
    const [isFine] = await send(
      RIDE_PROTO.REQ_ACTIVE_RIDE_CARD,
      { id: itemId, use_num: count },
      {
        what: '座驾激活卡',
        done: ({ ride_id }) => {
          void this.reqRideInfo();
          onActive?.(ride_id);
        },
        failed: showDetailedError,
      },
    );
    return isFine;
  }
}

async function send<Request extends RequestId>(
  id: Request,
  body: Requests[Request],
  { what, done, failed = showError }: Way<Request>,
): Promise<RideResult<Request>> {
  const result = await requestInTime(id, body, (reply): RideResult<Request> => {
    ELog.w(`【座驾】${what}返回`, reply);
    const { result, param } = (reply as { readonly res: ResData }).res;
    const isDone = result === SUCCESS;
    if (isDone) done?.(reply);
    else failed(result, param);
    return [isDone, reply];
  });
  return result ?? [false];
}
