import { once } from 'es-toolkit';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { energy_type, setTiers } from '#src/config/energyStones';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { EnergyStoneMsg, type Id, type Pt_role_energy_stone, type Sc_10400001, type Sc_10400007 } from '#src/proto';
import { EnergyStoneModel } from './EnergyStoneModel';
import { StoneRedDots, stoneRow, strengthenRow } from './StoneRedDots';
import { openStonePage, refreshDots, registerStoneWindow, StonePage } from './stonePages';
import { stoneViews } from './stoneViews';

declare global {
  interface Modules {
    energystone_m: EnergyStoneModule;
  }
}

/** Row of `cfg_uiview`. */
const ENERGY_STONES: ViewId = 392011;

/** Energy stones: items that heroes wear in ten holes. The server owns them; this manager caches and queries them. */
@Injectable(moduleInjector)
export class EnergyStoneModule extends Module {
  static override readonly _name = 'energystone_m';

  /** The stones that no hero wears. */
  bagData: Sc_10400001 | undefined;
  /** The stones that each hero wears. */
  equipData: Pick<Sc_10400007, 'energy_list'> | undefined;

  readonly energy_type = energy_type;
  private readonly redDots = new StoneRedDots({
    bag: () => this.bagData?.stone_list ?? [],
    heroes: () => this.equipData?.energy_list ?? [],
  });
  /** The items that open holes and strengthen stones. */
  private readonly materials = once(() => {
    const { cfg_energystoneUnlock: holes, cfg_energystoneStrengthen: levels } = m.st.table;
    const costs = [
      ...[...holes.rows.values()].flatMap(({ unlock_cost }) => unlock_cost),
      ...[...levels.rows.values()].flatMap(({ cost = [] }) => cost),
    ];
    return new Set(costs.map(([id]) => id));
  });

  override afterLogin(): void {
    for (const view of stoneViews) m.uiMgr.registUI(view);
    registerStoneWindow();
    whenOpen(ENERGY_STONES, this.onEnergyStoneOpen, this);
  }

  onEnergyStoneOpen(): void {
    keepFresh(this.reqEquip);
    this.onGetEnergy();
    m.bag_m.item_num_change.add(this.onItemsChange, this);
    m.role_m.onRoleAdd.add(() => this.reqEquip(), this);
  }

  /** Listens to the server's stone bag pushes. */
  onGetEnergy(): void {
    onPush(EnergyStoneMsg.bag, (bag) => {
      this.bagData = bag;
      m.uiMgr.shownUI(StonePage.bag)?.drawStones();
      refreshDots();
    });
  }

  private onItemsChange([itemIds]: readonly [readonly number[]]): void {
    if (itemIds.some((id) => this.materials().has(id))) refreshDots();
  }

  readonly showEnergyStoneInsertView = async (): Promise<void> => {
    if (await askToOpen(StonePage.insert, this.reqEquip())) await openStonePage(StonePage.insert);
  };

  /** Fetches the bag and shows its page. */
  readonly reqBag = async (): Promise<boolean> => {
    const isFine = await this.fetchBag();
    // The window may have been closed or switched to another page in the meantime.
    if (isFine && m.common_tab.etabView?.curUIKey === StonePage.bag) await m.uiMgr.showUI(StonePage.bag);
    return isFine;
  };

  /** Fetches the equipped stones, then the bag. */
  readonly reqEquip = async (): Promise<boolean> => {
    const isFine = await EnergyStoneModel.ask(EnergyStoneMsg.worn, {}, (worn) => {
      this.equipData = worn;
    });
    return isFine && this.fetchBag();
  };

  private async fetchBag(): Promise<boolean> {
    const isFine = await EnergyStoneModel.ask(EnergyStoneMsg.bag, {}, (bag) => {
      this.bagData = bag;
    });
    if (isFine) refreshDots();
    return isFine;
  }

  // ── Rows ──

  readonly getESInfoById = (itemId: number) => stoneRow(itemId) ?? null;
  readonly getESIntensifyById = (level: number) => strengthenRow(level) ?? null;
  readonly getESUnlockById = (unlockNum: number) => m.st.table.cfg_energystoneUnlock.row(unlockNum) ?? null;
  readonly getESCombinationById = (setId: number) => m.st.table.cfg_energystoneConbination.row(setId) ?? null;

  /** Returns the tiers of a set. */
  readonly getESCombinAllAttr = (setId: number) => setTiers(m.st.table.cfg_energystoneConbination.row(setId));

  // ── Equipped items ──

  readonly getEnergyEquipDataByHid = (hid: Id): Pt_role_energy_stone | null =>
    this.equipData?.energy_list.find(({ hero_id }) => hero_id === hid) ?? null;

  /** Returns the hero's stones that are in the same set as the given stone. */
  readonly getEnergyCombinBySelect = (itemId: number, hid: Id): number[] => {
    const members = this.getESCombinationById(stoneRow(itemId)?.conbination_property ?? 0)?.energystone_id ?? [];
    const worn = this.getEnergyEquipDataByHid(hid)?.stone_list ?? [];
    return worn.map(({ item_id }) => item_id).filter((id) => members.includes(id));
  };

  // ── Red dots, for one hero or for any ──

  readonly redDotEnergy = (): boolean => this.redDotInsert() || this.redDotIntensify() || this.redDotUnlock();
  readonly redDotInsert = this.redDots.canInsert;
  readonly redDotUnlock = this.redDots.canUnlock;
  readonly redDotIntensify = this.redDots.canStrengthen;
}
