import { range } from 'es-toolkit';
import type { BagStack } from '#src/Bus/Bag/bagTypes';
import { activationCost, isGradeBreak, luckOf, MATERIAL_SLOTS, successChance } from '#src/config/drones';
import type { Pt_concealed_weapon } from '#src/proto';
import { AssassinConst } from './AssassinConst';

type Step = Tables['cfg_uavstrength'];

export interface AssassinSmallItem {
  readonly AssassinCfg: Step;
  /** The row with the next id. After a drone's last step it belongs to the next drone. */
  readonly nextSmallForgeCfg: Step | null;
}

/** A material slot: the items it accepts and the bag stack chosen for it. */
export interface SynSelectObj {
  readonly compound_id: readonly number[];
  selected_data: BagStack | null;
}

/** The next step that the upgrade page offers for a drone. */
export type StepState = 'inactive' | 'level' | 'grade' | 'maximum';

/** Returns whether the bag holds the items in the drone's `activate` list. */
export function isActivationReady(drone: Tables['cfg_uav']): boolean {
  const [item, count] = activationCost(drone);
  return item !== 0 && count !== 0 && m.bag_m.getNumByTabId(item) >= count;
}

/** A drone as the pages show it: its rows, the server's record and the materials chosen for its next level. */
export class AssassinItem {
  readonly id: number;
  /** The slot the drone is equipped in, or 0. */
  readonly typeId: number;
  readonly activaty_state: number;
  readonly class: number;
  readonly lv: number;
  readonly skill_id: number;
  readonly skill_lv: number;
  readonly isCanActiveAssassin: boolean;
  readonly costItems: readonly SynSelectObj[];
  isSelect = false;

  constructor(
    readonly AssassinAllCfg: Tables['cfg_uav'],
    readonly AssassinSmallItems: readonly AssassinSmallItem[],
    record?: Pt_concealed_weapon,
  ) {
    this.id = AssassinAllCfg.id;
    this.typeId = record?.type ?? 0;
    this.activaty_state = record?.activaty_state ?? AssassinConst.UN_ACTIVE;
    this.class = record?.class ?? 0;
    this.lv = record?.lv ?? 0;
    this.skill_id = record?.skill_id ?? 0;
    this.skill_lv = record?.skill_lv ?? 0;
    this.isCanActiveAssassin = !this.isActive && isActivationReady(AssassinAllCfg);
    const compound_id = AssassinAllCfg.ores.map(([item]) => item).filter(Boolean);
    this.costItems = range(compound_id.length > 0 ? MATERIAL_SLOTS : 0).map(() => ({
      compound_id,
      selected_data: null,
    }));
  }

  get isActive(): boolean {
    return this.activaty_state > AssassinConst.UN_ACTIVE;
  }

  // ── Steps ──

  /** A row's `lv` is the grade and its `rank` the level. */
  entryAt(grade: number, level: number): AssassinSmallItem | undefined {
    return this.AssassinSmallItems.filter(
      ({ AssassinCfg }) => AssassinCfg.lv === grade && AssassinCfg.rank === level,
    ).at(-1);
  }

  get step(): Step | undefined {
    return this.entryAt(this.class, this.lv)?.AssassinCfg;
  }

  get nextStep(): Step | undefined {
    return this.entryAt(this.class, this.lv)?.nextSmallForgeCfg ?? undefined;
  }

  get stepState(): StepState {
    const { step, nextStep } = this;
    if (!step || nextStep?.uav_id !== this.id) return 'maximum';
    if (!this.isActive) return 'inactive';
    return isGradeBreak(step, nextStep) ? 'grade' : 'level';
  }

  // ── Materials ──

  get materialIds(): readonly number[] {
    return this.costItems[0]?.compound_id ?? [];
  }

  /** The item ids of the chosen materials in slot order. */
  get chosenIds(): number[] {
    return this.costItems.flatMap(({ selected_data }) => selected_data?.base_id ?? []);
  }

  /** The success chance of the chosen materials, in percent. */
  get chance(): number {
    return successChance(this.AssassinAllCfg, this.step, this.chosenIds);
  }

  luckOf(itemId: number): number {
    return luckOf(this.AssassinAllCfg, this.step, itemId);
  }

  /** Returns how many of an item the bag holds beyond those in the slots. */
  spareCount(itemId: number): number {
    return m.bag_m.getNumByTabId(itemId) - this.chosenIds.filter((id) => id === itemId).length;
  }

  /** Returns the item's bag stacks that can fill a further slot, highest score first. */
  spareStacks(itemId: number): BagStack[] {
    const usesOf = ({ id }: BagStack) => this.costItems.filter(({ selected_data }) => selected_data?.id === id).length;
    return (m.bag_m.getItemGroupByItemGroup(itemId) ?? [])
      .filter((stack) => usesOf(stack) < stack.num)
      .sort((a, b) => Number(b.score) - Number(a.score));
  }

  /** Empties the slots. With `itemIds`, one for each slot, it leaves those that hold another item. */
  clearMaterials(itemIds?: readonly (number | undefined)[]): void {
    for (const [index, slot] of this.costItems.entries()) {
      if (!itemIds || slot.selected_data?.base_id === itemIds[index]) slot.selected_data = null;
    }
  }

  /** Copies the chosen materials from the record that this one replaces, if they are still in the bag. */
  keepMaterialsOf(earlier: AssassinItem): void {
    for (const [index, slot] of this.costItems.entries()) {
      const chosen = earlier.costItems[index]?.selected_data;
      if (!chosen) continue;
      const stacks = this.spareStacks(chosen.base_id);
      slot.selected_data = stacks.find(({ id }) => id === chosen.id) ?? stacks[0] ?? null;
    }
  }
}
