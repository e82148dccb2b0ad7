/*
 * Lets the player put together the barrier team, one fighter for each of the team positions.
 * candidatesFor supplies the heroes for a position, a tap stores the choice in the barrier cache,
 * and the affected list and the team row are redrawn from there. Confirming sends the full team to
 * the server and then shows the barrier again, while dismissing the pop-up discards the choice.
 */
import { expectReply } from '#src/Bus/Common/askToOpen';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierSecUI } from '#src/ui/scenes/barrier/BarrierSecUI';
import { Toast } from '#src/ui/tips/Toast';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BarrierText, TEAM_SIZE } from './barrierTypes';
import { heroPortrait } from './heroPortrait';

declare global {
  interface Views {
    BarrierSecView: BarrierSecView;
  }
}

interface Candidate extends RecordOf<BarrierSecUI['list_0'], 'head'> {
  readonly hid: Id;
  readonly isFighter: boolean;
}

/** Returns the hero at a team position, followed by that position's assist heroes up to the first empty slot. */
export function candidatesFor(place: number): Id[] {
  const own = m.role_m.getRoleByIndex(place)?.h_id;
  // Assist slots are dealt out to the positions in turn: with a team of five, slots 3, 8 and 13
  // belong to position 3.
  const slots = m.assister_m.getSlotList().filter((_, slot) => slot % TEAM_SIZE === place);
  // An id of 0 or below marks a slot without a hero.
  const free = slots.findIndex((hid) => hid <= 0);
  // If position 3 has own hero 4 and its slots hold 7, 0 and 16, the result is 4 and 7; hero 16 is
  // cut off behind the gap. A result of -1 means no gap, so all the slots are kept.
  return [...(own === undefined ? [] : [own]), ...(free < 0 ? slots : slots.slice(0, free))];
}

/** Lets the player choose a fighter for each team position. */
export class BarrierSecView extends UIPanel<BarrierSecUI> {
  static readonly _name = 'BarrierSecView';
  static readonly ress = BarrierSecUI.ress;
  override layerType = LayerType.PopUpUILayer;

  private lists: readonly BarrierSecUI['list_0'][] = [];

  override afterInit(): void {
    this.ui = new BarrierSecUI();
    const { list_0, list_1, list_2, list_3, list_4, btn_ok, popView } = this.ui;
    this.lists = [list_0, list_1, list_2, list_3, list_4];
    for (const [place, list] of this.lists.entries()) {
      cellsOf(list, { draw: drawCandidate, tap: (candidate) => this.choose(place, candidate) });
    }
    EngineUtil.bindClickEvent(btn_ok, this.save, this);
    popUpOf(popView, () => {
      // The choice lives in the cache, not in this panel, so dismissing must empty it. Otherwise
      // the barrier page would take an unsaved team for a chosen one. A successful save closes by
      // another route and keeps the ids.
      m.barrier.cache.hids = [];
      this.onHide();
    });
  }

  override afterShow(): void {
    for (const place of this.lists.keys()) this.showCandidates(place);
    this.showFighters();
  }

  private showFighters(): void {
    const { cache } = m.barrier;
    this.ui.list_fighter.array = Array.from(
      { length: TEAM_SIZE },
      (_, slot): RecordOf<typeof this.ui.list_fighter> => ({
        head: heroPortrait(cache.getFighter(slot)),
      }),
    );
  }

  private showCandidates(place: number): void {
    const { cache } = m.barrier;
    const list = this.lists[place]!;
    list.array = candidatesFor(place).map(
      (hid): Candidate => ({
        hid,
        head: heroPortrait(hid),
        isFighter: cache.isFighter(hid),
      }),
    );
  }

  private choose(place: number, { hid }: Candidate): void {
    const { cache } = m.barrier;
    // A hero already in the team is left alone, so tapping it again does not deselect it.
    if (cache.isFighter(hid)) return;
    cache.setFighter(place, hid);
    // Only this position's marks can have changed, so the other candidate lists are not rebuilt.
    this.showCandidates(place);
    this.showFighters();
  }

  private async save(): Promise<void> {
    // showView is called below without its object, so it must not depend on being called as a
    // method.
    const { cache, proxy, showView } = m.barrier;
    // The length alone does not prove a full team, as an id of 0 still means a free place.
    if (cache.hids.length < TEAM_SIZE || !cache.hids.every(Boolean)) {
      Toast.Show(m.st.getLanguage(BarrierText.placesFree));
      return;
    }
    // Both helpers are taken before the wait, so that they relate to the moment of the press and
    // not to whatever is on screen when the reply arrives.
    const isAwaited = expectReply();
    const close = this.closer();
    // After a failed request the panel stays open with the choice intact, so the player can
    // confirm again.
    if (!(await proxy.saveHeroReq())) return;
    close();
    if (isAwaited()) void showView();
  }
}

function drawCandidate(cell: CellOf<BarrierSecUI['list_0']>, { isFighter }: Candidate): void {
  cell.select.visible = isFighter;
  cell.tick.visible = isFighter;
}
