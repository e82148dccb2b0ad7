/*
 * Sends the energy stone requests and carries the replies over into the data that m.energystone_m
 * caches. The bag and the holes are edited in place, and after that the views on screen are told
 * to redraw, so the data must be up to date before redraw runs. Moving a stone changes three
 * things together: the bag, the hole and the hero's set tiers. Most requests go through ask, while
 * decomposition uses spend and reports its own failure.
 */
import { set } from '#engine';
import { spend } from '#src/Bus/Common/spend';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { askFor, isFine, showFailure } from '#src/framework/network/replies';
import {
  EnergyStoneMsg,
  type Id,
  type Pt_Combination_Info,
  type Pt_embed_stone,
  type Pt_energy_stone,
  type Requests,
} from '#src/proto';
import { refreshDots, StonePage } from './stonePages';

/**
 * Energy stone requests. Each returns whether it succeeded; on failure the player sees the reason and nothing changes.
 */
export class EnergyStoneModel {
  static async reqDecom(ids: readonly Id[]): Promise<boolean> {
    const reply = await spend(EnergyStoneMsg.decompose, { id_list: [...ids] });
    if (!isFine(reply)) {
      showFailure(reply);
      return false;
    }
    // The reply's list replaces the cached one as a whole, so no stones have to be removed one by
    // one.
    if (m.energystone_m.bagData) m.energystone_m.bagData.stone_list = reply.stone_list;
    redraw(StonePage.bag, 'EnergyStoneDecomView');
    refreshDots();
    return true;
  }

  /** Puts a stone from the bag into an empty hole. */
  static reqAbsorb(id: Id, hid: Id, holeId: number): Promise<boolean> {
    return waiting(
      EnergyStoneModel.ask(EnergyStoneMsg.insert, { id, hero_id: hid, hole_id: holeId }, (reply) => {
        takeFromBag(reply.bag_stone?.id);
        fillHole(hid, holeId, reply.hole_stone, reply.combination_info);
        afterInsert();
      }),
    );
  }

  /** Swaps the stone in a hole for one from the bag. */
  static reqChange(id: Id, hid: Id, holeId: number): Promise<boolean> {
    return waiting(
      EnergyStoneModel.ask(EnergyStoneMsg.replace, { id, hero_id: hid, hole_id: holeId }, (reply) => {
        // In this reply hole_stone is the stone that has just left the bag, and bag_stone is the
        // one that came out of the hole.
        takeFromBag(reply.hole_stone?.id);
        putIntoBag(reply.bag_stone);
        fillHole(hid, holeId, reply.hole_stone, reply.combination_info);
        afterInsert();
      }),
    );
  }

  /**
   * Runs without the wait overlay, unlike the requests that move stones.
   */
  static reqStrong(hid: Id, holeId: number): Promise<boolean> {
    return EnergyStoneModel.ask(EnergyStoneMsg.strengthen, { hero_id: hid, hole_id: holeId }, () => {
      const hole = holeOf(hid, holeId);
      // The level is raised locally by one per successful reply, since nothing is read from the
      // reply. Each reply must therefore be applied exactly once.
      if (hole) hole.strong_lv++;
      redraw(StonePage.intensify);
    });
  }

  /** Takes a stone out of its hole. */
  static reqRemove(hid: Id, holeId: number): Promise<boolean> {
    return waiting(
      EnergyStoneModel.ask(EnergyStoneMsg.takeOut, { hero_id: hid, hole_id: holeId }, (reply) => {
        putIntoBag(reply.bag_stone);
        // With null as the stone, the hole stays in the record but its fields go back to zero.
        fillHole(hid, holeId, null, reply.combination_info);
        redraw(StonePage.insert);
      }),
    );
  }

  static reqUnlock(hid: Id, holeId: number): Promise<boolean> {
    return EnergyStoneModel.ask(EnergyStoneMsg.openHole, { hero_id: hid, hole_id: holeId }, () => {
      // Spreads `empty` into a new object for each hole. Pushing the constant itself would make
      // later changes to one hole show up in all the others.
      m.energystone_m.getEnergyEquipDataByHid(hid)?.stone_list.push({ ...empty, hole_id: holeId });
      redraw(StonePage.unlock);
      refreshDots();
    });
  }

  /** Sets whether the server automatically decomposes new stones up to a rarity. */
  static reqAuto(isOn: boolean, rare: number): Promise<boolean> {
    return EnergyStoneModel.ask(EnergyStoneMsg.setAutoDecompose, { auto_decompose: isOn, rare }, (reply) => {
      const { bagData } = m.energystone_m;
      // Stores the values from the reply and not those that were asked for.
      if (bagData) set(bagData, { auto_decompose: reply.auto_decompose, rare: reply.rare });
    });
  }

  /** Sends a request and runs `apply` if the reply reports success. */
  static async ask<Id extends RequestId>(
    id: Id,
    body: Requests[Id],
    apply: (reply: ReplyTo<Id>) => void,
  ): Promise<boolean> {
    const reply = await askFor(id, body);
    if (reply) apply(reply);
    return reply !== undefined;
  }
}

/**
 * Contents of an unlocked hole without a stone. Views test the id, so 0 means empty.
 */
const empty = { id: 0, item_id: 0, strong_lv: 0 };

/** Shows the wait overlay until the server replies. */
function waiting(reply: Promise<boolean>): Promise<boolean> {
  // The request is already under way when its promise arrives here. `finally` hides the overlay
  // after a rejection too, which would otherwise leave it covering the screen.
  void m.YMain.showChangeWait();
  return reply.finally(() => m.YMain.hideChangeWait());
}

function redraw(...views: readonly (StonePage | 'EnergyStoneDecomView')[]): void {
  // Views that are not on screen are skipped.
  for (const view of views) m.uiMgr.shownUI(view)?.onUpdateUI();
}

function afterInsert(): void {
  redraw(StonePage.insert);
  m.uiMgr.hideUI('EnergyStoneSelectView');
}

function takeFromBag(id: Id | undefined): void {
  const stones = m.energystone_m.bagData?.stone_list ?? [];
  const place = stones.findIndex((stone) => stone.id === id);
  // The check matters because findIndex returns -1 when nothing matches, and splice(-1, 1) would
  // remove the last stone in the bag.
  if (place >= 0) stones.splice(place, 1);
}

function putIntoBag(stone: Pt_energy_stone | null): void {
  if (stone) m.energystone_m.bagData?.stone_list.push(stone);
}

const holeOf = (hid: Id, holeId: number): Pt_embed_stone | undefined =>
  m.energystone_m.getEnergyEquipDataByHid(hid)?.stone_list.find(({ hole_id }) => hole_id === holeId);

function fillHole(hid: Id, holeId: number, stone: Pt_embed_stone | null, sets: Pt_Combination_Info[]): void {
  const hole = holeOf(hid, holeId);
  const record = m.energystone_m.getEnergyEquipDataByHid(hid);
  // If the hero or the hole is not cached, nothing is changed, not even the set tiers.
  if (!hole || !record) return;
  // Copies just these three fields, so the hole keeps its own hole_id whatever the reply's stone
  // carries.
  const { id, item_id, strong_lv } = stone ?? empty;
  set(hole, { id, item_id, strong_lv });
  // The set tiers are replaced as a whole, because one stone going in or out can raise or lower
  // them.
  record.combination_info = sets;
}
