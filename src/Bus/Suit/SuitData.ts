/*
 * Keeps the selected hero's step ids for one ladder and derives the parts from them. Assigning
 * `HttpData` rebuilds `TableData`, on which all lookups work, so the two change together. There is
 * one shared instance per ladder, and `suitDataOf` chooses between them.
 */
import { once } from 'es-toolkit';
import { GameUtil } from '#src/framework/game/GameUtil';
import { EquipBuildConst, partGroups } from './EquipBuildConst';
import { type SuitStep, SuitType, stepOf } from './suitSteps';

export interface SuitPart {
  readonly partId: number;
  readonly data: SuitStep;
  readonly tableId: number;
  /** Whether the bag holds the cost of the next tier. */
  readonly redDot: boolean;
}

/** The selected hero's progress on one ladder. */
export class SuitData {
  /** The part whose cell was pressed last. */
  SelectPartId = 0;
  /**
   * Derived from the step ids; assign `HttpData` to change it.
   */
  TableData: readonly SuitPart[] = [];
  private steps: readonly number[] = [];

  constructor(readonly kind: SuitType) {}

  /** The step id of every part. */
  get HttpData(): readonly number[] {
    return this.steps;
  }
  set HttpData(steps: readonly number[]) {
    this.steps = steps;
    // Step ids without a record are dropped, so an index here needn't match the index in
    // `HttpData`.
    this.TableData = steps.flatMap((tableId) => {
      const data = stepOf(this.kind, tableId);
      // The dot is computed at assignment and keeps its value when the bag changes, until the
      // steps are assigned again.
      return data ? [{ partId: data.part, data, tableId, redDot: GameUtil.isCostMaterialEnough(data.cost) }] : [];
    });
  }

  partOf(partId: number): SuitPart | undefined {
    // Includes parts at tier 0, so a result doesn't mean that the part is activated.
    return this.TableData.find((part) => part.partId === partId);
  }

  /** Returns the activated parts of a group. */
  owned(group: number): readonly SuitPart[] {
    const parts = partGroups.find(({ kind }) => kind === group)?.parts ?? [];
    // An unknown group has no parts and gives an empty list.
    return this.TableData.filter(({ partId, data }) => data.tier > 0 && parts.includes(partId));
  }
  get HasGetJwelData(): readonly SuitPart[] {
    return this.owned(EquipBuildConst.TYPE_JEWEL);
  }
  get HasGetArmorData(): readonly SuitPart[] {
    return this.owned(EquipBuildConst.TYPE_ARMOR);
  }
  get HasGetWeaponData(): readonly SuitPart[] {
    return this.owned(EquipBuildConst.TYPE_WEAPON);
  }
}

export const GeneralSuitData = { getBean: once(() => new SuitData(SuitType.GeneralSuit)) };
export const EliteSuitData = { getBean: once(() => new SuitData(SuitType.EliteSuit)) };

/**
 * Anything but the elite kind gets the general data.
 */
export const suitDataOf = (kind: SuitType): SuitData =>
  (kind === SuitType.EliteSuit ? EliteSuitData : GeneralSuitData).getBean();
