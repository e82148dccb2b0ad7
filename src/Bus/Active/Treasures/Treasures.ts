/*
 * Holds the last state the server pushed and patches it with the reply to each request, so that
 * views can read it without asking again. `initTreasuresData` has to run first, as it registers
 * for the push; until then `treasuresData` is undefined. Requests resolve to false or undefined on
 * failure and leave the state alone. Changes are announced through the red dots, the changed event
 * or both, always after the state has been updated.
 */
import { set } from '#engine';
import { MainButton } from '#src/config/buttonIds';
import { candidatesOf, DRAW_ITEM, GRAND_SLOT, PRIZE_SLOTS } from '#src/config/treasures';
import { onPush } from '#src/framework/network/onPush';
import { askFor, showFailure } from '#src/framework/network/replies';
import { Deadline } from '#src/framework/time/Deadline';
import {
  type Pt_award_location,
  type Pt_BaseGoods,
  type Pt_location,
  type Pt_war_command,
  type Sc_10500001,
  type Sc_10500004,
  TreasureMsg,
} from '#src/proto';
import { TreasuresBattleView } from './TreasuresBattleView';
import { isPrizeDrawn, locationsOf, TREASURES_CHANGED_EVENT } from './treasureState';

function refreshDots(): void {
  m.main_m.updateBtnById(MainButton.treasures);
  m.common_tab.refreshETabViewBtns();
}

/** Mirrors the server's state of the treasures, and sends their requests. */
export class Treasures {
  treasuresData: Sc_10500001 | undefined;
  /**
   * A deadline of 0 stands in until the first push, and again after `end`.
   */
  deadline = new Deadline(0);

  readonly initTreasuresData = (): void => {
    // The number of draw items decides the dot, so other items in the bag are ignored.
    m.bag_m.item_num_change.add(([changed]) => changed.includes(DRAW_ITEM) && refreshDots(), this);
    const take = (state: Sc_10500001): void => {
      // Empty lists of a decoded message may be shared, and the replies add to these.
      const { top_prize, extract, mall_list } = state;
      this.treasuresData = set(state, { top_prize: [...top_prize], extract: [...extract], mall_list: [...mall_list] });
      this.deadline = new Deadline(state.end_time);
      m.main_m.updateBtnById(MainButton.treasures);
      // Sent last, because listeners read the new state and deadline as soon as they hear it.
      m.gEventMgr.event(TREASURES_CHANGED_EVENT);
    };
    onPush(TreasureMsg.info, take, showFailure);
  };

  /**
   * Resets the deadline only; the last state stays readable for views that are still open.
   */
  end(): void {
    this.deadline = new Deadline(0);
    refreshDots();
    m.gEventMgr.event(TREASURES_CHANGED_EVENT);
  }

  readonly treasuresDot = (): boolean => {
    const { top_prize } = this.treasuresData ?? {};
    if (!top_prize) return false;
    // The dot shows if a draw item is in the bag, if no layer has all its prizes chosen yet, or if
    // the grand prize of layer 1 is drawn while layer 2 has no chosen prizes.
    if (m.bag_m.getBagNumByItemId(DRAW_ITEM) > 0) return true;
    if (!top_prize.some(({ location_list }) => location_list.length >= PRIZE_SLOTS)) return true;
    return isPrizeDrawn(1, GRAND_SLOT) && locationsOf('top_prize', 2).length === 0;
  };

  // ── The board ──

  readonly reqTreasuresSelectAward = async (top_prize: Pt_award_location): Promise<boolean> => {
    const reply = await askFor(TreasureMsg.choosePrizes, { top_prize });
    if (!reply?.top_prize) return false;
    // Adds to the copied list made when the state was taken, not to the decoded message.
    this.treasuresData?.top_prize.push(reply.top_prize);
    refreshDots();
    return true;
  };

  readonly reqTreasuresChangeAward = async (layer: number, place: number, type_id: number): Promise<boolean> => {
    const reply = await askFor(TreasureMsg.changePrize, { layer, place, type_id });
    if (!reply) return false;
    const prize = locationsOf('top_prize', reply.layer).find((each) => each.place === reply.place);
    // The reply names only the item, so its quantity comes from the candidates in the config, or
    // is 1 if the item is not among them.
    const [, number = 1] = candidatesOf(m.st.table, layer, place).find(([item]) => item === reply.type_id) ?? [];
    if (prize) set(prize, { type_id: reply.type_id, number });
    return true;
  };

  /** `slot` is that of the drawn prize, or −1 when it is none of the chosen ones. */
  readonly reqTreasuresLottry = async (
    layer: number,
    cell: number,
  ): Promise<{ readonly slot: number; readonly draw: Sc_10500004 } | undefined> => {
    const reply = await askFor(TreasureMsg.draw, { layer, place: cell });
    if (!reply) return undefined;
    const { type_id, place, number } = reply;
    this.addDraw(reply.layer, { type_id, place, number });
    refreshDots();
    // The slot is found by item id, as `place` in the reply is the opened cell and not a prize
    // slot.
    const slot = locationsOf('top_prize', reply.layer).find((prize) => prize.type_id === type_id)?.place ?? -1;
    return { slot, draw: reply };
  };

  private addDraw(layer: number, draw: Pt_location): void {
    const state = this.treasuresData;
    if (!state) return;
    // After a reconnect the pushed state may already include this draw.
    const others = locationsOf('extract', layer).filter(({ place }) => place !== draw.place);
    // Replaces the layer's whole entry: with draws at 4 and 7, a repeated draw at 7 leaves 4 and
    // the new 7. A layer without an entry gets one.
    state.extract = [
      ...state.extract.filter((entry) => entry.layer !== layer),
      { layer, location_list: [...others, draw] },
    ];
  }

  // ── The merchant ──

  readonly reqTreasuresBuy = async (rowId: number): Promise<boolean> => {
    const reply = await askFor(TreasureMsg.buy, { table_id: rowId });
    const state = this.treasuresData;
    if (!reply || !state) return false;
    const base_id = reply.table_id;
    // The reply counts what is left, while the list stores what was bought: a limit of 5 with 3
    // left is stored as 2.
    const num = (m.st.table.cfg_treasureshop.row(base_id)?.frequency ?? 0) - reply.residual;
    state.mall_list = [...state.mall_list.filter((entry) => entry.base_id !== base_id), { base_id, num }];
    m.gEventMgr.event(TREASURES_CHANGED_EVENT);
    return true;
  };

  // ── The caves ──

  private get caveId(): number {
    return this.treasuresData?.instance_id ?? 0;
  }

  readonly reqTreasuresStarChallage = async (caveId: number): Promise<boolean> => {
    // The server is asked before any view is hidden, so a refusal leaves the player where he was.
    if (!(await askFor(TreasureMsg.enterCave, { instance_id: caveId }))) return false;
    m.common_tab.hideETabView();
    m.maincity_m.hide();
    await m.uiMgr.showUI(TreasuresBattleView);
    return true;
  };

  readonly reqTreasuresStartBattle = async (): Promise<Pt_war_command | undefined> =>
    (await askFor(TreasureMsg.fight, { instance_id: this.caveId }))?.war_command ?? undefined;

  readonly reqTreasuresAward = async (): Promise<readonly Pt_BaseGoods[] | undefined> => {
    const reply = await askFor(TreasureMsg.claimRewards, { instance_id: this.caveId });
    // The stored cave changes here, so a caller that still needs the fought one must look it up
    // before claiming.
    if (reply && this.treasuresData) this.treasuresData.instance_id = reply.instance_id;
    return reply?.total_award;
  };
}
