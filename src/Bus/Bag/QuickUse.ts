import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { hideQuickUse, showQuickUse } from '#src/Bus/MainView/quickUse';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import type { Id } from '#src/proto';

const VIEW = 'EasyUseUIView';

export type Offer = readonly [itemId: number, instanceId: Id];

/** Tracks new items that can be used right away, one offer per item. The newest is shown over the main screen. */
export class QuickUse {
  bagEasyList: readonly Offer[] = [];

  readonly getTopEasyData = (): Offer | null => this.bagEasyList.filter(([kind]) => !isLeftOver(kind)).at(-1) ?? null;

  readonly deleteEasyList = (itemId: number): void => {
    this.bagEasyList = this.bagEasyList.filter(([kind]) => kind !== itemId);
  };

  /** Offers an item. A count of 0 withdraws the offer. */
  readonly addBagUseTipDatMap = (itemId: number, instanceId: Id, count: number): void => {
    if (!m.bag_m.checkUseLevel(itemId, false)) return;
    const offered = this.bagEasyList.find(([kind]) => kind === itemId);
    if (!offered && count === 0) return;
    if (count === 0) {
      this.deleteEasyList(itemId);
    } else if (!offered) {
      this.bagEasyList = [...this.bagEasyList, [itemId, instanceId]];
    } else if (m.st.GetItemData(itemId)?.overlay_num === 1 && isBetter(instanceId, offered[1])) {
      this.bagEasyList = this.bagEasyList.map((offer) => (offer === offered ? [itemId, instanceId] : offer));
    }
    this.showTop();
  };

  /** Withdraws the offers of stacks that are no longer in the bag. */
  readonly withdrawGone = (): void => {
    this.bagEasyList = this.bagEasyList.filter(([, instanceId]) => m.bag_m.getBagItemById(instanceId));
    if (m.uiMgr.isShowing(VIEW)) m.uiMgr.updateUI(VIEW);
  };

  private showTop(): void {
    // Wait for the login to end, because the opening stories play before the main screen.
    if (!m.YMain.isLoginEnd) {
      m.gEventMgr.off(LOGIN_END_EVENT, this.showTop, this);
      m.gEventMgr.once(LOGIN_END_EVENT, this.showTop, this);
      return;
    }
    // The main screen shows the offer when the player returns from a fight.
    if (m.main_m.curViewState === MainViewState.NONE) return;
    if (!this.getTopEasyData()) hideQuickUse();
    else if (m.uiMgr.isShowing(VIEW)) m.uiMgr.updateUI(VIEW);
    else showQuickUse();
  }
}

/**
 * Whether an item is the card of a mount that the player already has: it can only be sold. The bag arrives at the login
 * before the mounts, so this is asked when an offer is shown.
 */
function isLeftOver(itemId: number): boolean {
  const [rideId = 0] = m.st.GetItemData(itemId)?.activation_id ?? [];
  return m.ride_m.model.isActiveRide(rideId);
}

function isBetter(newId: Id, oldId: Id): boolean {
  const old = m.bag_m.getBagItemById(oldId);
  return !old || (m.bag_m.getBagItemById(newId)?.score ?? 0) > old.score;
}
