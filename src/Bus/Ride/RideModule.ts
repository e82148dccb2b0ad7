/*
 * Connects the mount pages, the popup and the red dots with the model that talks to the server.
 * `initModule` starts the fetching, registers the tabs and has the red dots checked again when
 * items change or a page opens up. Requests go through the model, which stores the replies; this
 * module then updates whichever page is shown. It also holds what the pages share: the chosen
 * mount, the parts on the refit page and the kind of popup.
 */
import { timer } from '#engine';
import { openAndRequest } from '#src/Bus/Common/openAndRequest';
import { onceOpened, whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import type { Id, Pt_ride_msg, RideMsg } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { Toast } from '#src/ui/tips/Toast';
import { RideMainView } from './RideMainView';
import { RideModel, type RideResult } from './RideModel';
import { RidePopup } from './RidePopup';
import { RideRedDots } from './RideRedDots';
import { RideRenewView } from './RideRenewView';
import { RideUpgradeView } from './RideUpgradeView';
import type { RefitPart } from './refitParts';
import { RIDE_CONST, RidePopupType } from './rideConst';

declare global {
  interface Modules {
    ride_m: RideModule;
  }
}

const { viewId, viewKey } = RIDE_CONST;

/** The player's mounts. They strengthen all heroes, and one of them can be ridden. */
@Injectable(moduleInjector)
export class RideModule extends Module {
  static override readonly _name = 'ride_m';

  readonly model = new RideModel();
  /**
   * Must stay above the fields that copy its functions, because field initialisers run from top to
   * bottom.
   */
  private readonly redDots = new RideRedDots();
  private chosenRide: number | undefined;
  private refitParts: readonly RefitPart[] = [];

  /** The mastery level; undefined until the server has sent it. */
  RideLv: number | undefined;
  ActiveRideNum: number | undefined;
  /**
   * One popup class serves all three kinds, so this has to be set before the popup is shown.
   */
  popupType: RidePopupType = RidePopupType.skill;

  override afterStart(): void {
    for (const view of [RideMainView, RideUpgradeView, RideRenewView, RidePopup]) m.uiMgr.registUI(view);
  }

  initModule(): void {
    this.model.init();
    // The lists are requested only once the main page's function is open to the player.
    whenOpen(viewId.main, () => keepFresh(this.askAll, this));
    registerWindow(this.redDots);
    m.bag_m.item_num_change.add(this.checkSoon, this);
    for (const id of [viewId.upgrade, viewId.renew]) onceOpened(id, this.checkSoon, this);
    // Checks once at the start, without waiting for an item to change.
    void this.checkRideRedDot();
  }

  /** A request may change several items, and a task open both pages. Each of these changes is reported by itself. */
  private checkSoon(): void {
    timer.callLater(this, this.checkRideRedDot);
  }

  private askAll(): void {
    // The check waits for both replies. A refusal or a timeout resolves with a failed result
    // instead of throwing, so the check still runs then.
    void Promise.all([this.model.reqRideInfo(), this.model.reqRenewRideInfo()]).then(this.checkRenewRedDot);
  }

  // ── Pages ──

  readonly showRideMainView = async (): Promise<void> => {
    if (!m.YMain.get_is_open(viewId.main)) {
      Toast.Show(m.st.getLanguage(LanguageId.COM_NOT_FUNCTION));
      return;
    }
    await openAndRequest(viewKey.tab, viewKey.mainView, () => this.model.reqRideInfo());
  };
  readonly showRideMasterView = (): Promise<boolean> =>
    openAndRequest(viewKey.tab, viewKey.upgradeView, () => this.model.reqRideInfo());
  /**
   * The model returns a pair of success and reply; `[0]` passes on only the success.
   */
  readonly showRideRefitView = (): Promise<boolean> =>
    openAndRequest(viewKey.tab, viewKey.renewView, async () => (await this.model.reqRenewRideInfo())[0]);

  /** The mount that is selected on the main page. */
  getCurChooseRideId(): number | undefined {
    return this.chosenRide;
  }
  /**
   * Called by the main page on each selection, including the default one when it opens.
   */
  setCurChooseRideId(rideId: number): void {
    this.chosenRide = rideId;
  }
  /**
   * Looks in the server's latest list, unlike the model's `isActiveRide`, which also knows mounts
   * from earlier lists. Returns false while nothing has been chosen.
   */
  isCurActive(): boolean {
    return this.getRideItem().some(({ ride_id }) => ride_id === this.chosenRide);
  }

  /** The parts of the hero on the refit page. */
  getCurRefitListItem(): readonly RefitPart[] {
    return this.refitParts;
  }
  setCurRefitListItem(parts: readonly RefitPart[]): void {
    this.refitParts = parts;
  }

  // ── Popups ──

  readonly showSkillDescPop = async (skillId: number): Promise<void> => {
    this.popupType = RidePopupType.skill;
    await m.uiMgr.showAndUpdateUI(RidePopup, skillId);
  };

  /** Presents a mount that is new to the player. */
  readonly showActiveRidePop = async (rideId: number): Promise<void> => {
    // The model learns of a mount only from a list reply. `useActiveCard` runs its callback right
    // after it has sent the list request, so a new mount still counts as unknown at that moment.
    if (this.model.isActiveRide(rideId)) return;
    this.popupType = RidePopupType.active;
    await m.uiMgr.showAndUpdateUI(RidePopup, rideId);
    // Comes after the check above, because the reply marks the mount as seen. Later calls for the
    // same mount then return early.
    this.reqRideInfo();
  };

  readonly showRenewAttrDescPop = async (): Promise<void> => {
    this.popupType = RidePopupType.renew;
    await m.uiMgr.showAndUpdateUI(RidePopup, undefined);
  };

  // ── Red dots ──

  get RideMasterRedDot(): boolean {
    // The flags live in `redDots`, so these accessors pass reads and writes through. A plain field
    // would keep the value from the start.
    return this.redDots.RideMasterRedDot;
  }
  set RideMasterRedDot(isShown: boolean) {
    this.redDots.RideMasterRedDot = isShown;
  }
  get RideRefitRedDot(): boolean {
    return this.redDots.RideRefitRedDot;
  }
  set RideRefitRedDot(isShown: boolean) {
    this.redDots.RideRefitRedDot = isShown;
  }
  /** Sets the red dot and redraws it. */
  readonly setMasterRedDot = this.redDots.setMasterRedDot;
  readonly rideRefitRedDic = this.redDots.rideRefitRedDic;
  readonly setRoleDotMap = this.redDots.setRoleDotMap;
  readonly getRoleDoMap = this.redDots.getRoleDoMap;
  readonly checkRideRedDot = this.redDots.checkRideRedDot;
  readonly onCheckUpgradeRedDot = this.redDots.onCheckUpgradeRedDot;
  /**
   * The same function as `checkRenewRedDot` below, under a second name.
   */
  readonly onCheckRenewRedDot = this.redDots.checkRenewRedDot;
  readonly checkUpgradeRedDot = this.redDots.checkUpgradeRedDot;
  readonly checkRenewRedDot = this.redDots.checkRenewRedDot;
  readonly isCanRefit = this.redDots.isCanRefit;
  readonly showMainCityRideDot = this.redDots.showMainCityRideDot;

  // ── Requests ──

  getRideItem(): readonly Pt_ride_msg[] {
    return this.model.getRideItem();
  }
  reqRideInfo(): void {
    void this.model.reqRideInfo();
  }
  /**
   * The 1 here and the 0 below become the mount's `rideState` on the main page, where 1 means
   * ridden.
   */
  readonly reqRide = async (rideId: number): Promise<void> => this.afterDrive(await this.model.reqRide(rideId), 1);
  readonly reqOffRide = async (rideId: number): Promise<void> =>
    this.afterDrive(await this.model.reqOffRide(rideId), 0);

  reqUpgradeRide(): Promise<RideResult<RideMsg.REQ_UPGRADE_RIDE>> {
    return this.model.reqUpgradeRide();
  }

  readonly reqRenewRideInfo = async (): Promise<void> => {
    const [isFine, reply] = await this.model.reqRenewRideInfo();
    if (!isFine) return;
    // The page is redrawn only if it is shown, but the red dot is checked after every successful
    // reply.
    m.uiMgr.shownUI(RideRenewView)?.onUpdateUI(reply?.hero_ride);
    this.checkRenewRedDot();
  };
  readonly reqRenewRidePart = async (hid: Id, part: number): Promise<void> => {
    // The reply to the upgrade is not used for the new levels. They are fetched again, which also
    // redraws the page and checks the red dot; after a refusal nothing is fetched.
    if (await this.model.reqRenewRidePart(hid, part)) await this.reqRenewRideInfo();
  };
  useActiveCard(itemId: Id, count: number, onActive?: (rideId: number) => void): void {
    void this.model.useActiveCard(itemId, count, onActive);
  }

  /**
   * Marks the mount on the open page at once, then fetches the list so that the model agrees. If
   * mount 5 was ridden, the page gets (5, 1). After a refusal or a timeout the page keeps its
   * state.
   */
  private afterDrive([isFine, reply]: RideResult<RideMsg.REQ_RIDE | RideMsg.REQ_CANCEL_RIDE>, state: number): void {
    if (!isFine || !reply) return;
    m.uiMgr.shownUI(RideMainView)?.rideCallback(reply.ride_id, state);
    this.reqRideInfo();
  }
}

/**
 * The three pages share one tab window and the same two coins. The dots are passed as functions,
 * so that the window reads the current flag and not its value at registration.
 */
function registerWindow(redDots: RideRedDots): void {
  const page = { window: viewKey.tab, coins: [TopCoinType.diamond, TopCoinType.gold_coin] };
  addPage(RideMainView, viewId.main, page);
  addPage(RideUpgradeView, viewId.upgrade, { ...page, dot: () => redDots.RideMasterRedDot });
  addPage(RideRenewView, viewId.renew, { ...page, dot: () => redDots.RideRefitRedDot });
}
