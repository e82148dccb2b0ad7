import { EquipPart } from '#src/config/itemKinds';

/** Pets and mechas are never strengthened. */
export const isStrongPart = (part: number): boolean => part !== EquipPart.Pet && part !== EquipPart.Mecha;

export const strongRow = (strongId: number | undefined): Tables['cfg_itemequipstrengthen'] | undefined =>
  strongId ? m.st.table.cfg_itemequipstrengthen.row(strongId) : undefined;

/** The parts that can be strengthened, and the first row of each. */
export class StrongParts {
  /** Part ids in table order. */
  readonly parts: number[] = [];
  /** Maps each part to the row of an unstrengthened slot. */
  readonly parts2StartTypeDic = new Map<number, number>();

  readonly partsToType = (): void => {
    for (const { id, parts } of m.st.table.cfg_itemequipstrengthen.rows.values()) {
      for (const part of parts) {
        if (this.parts2StartTypeDic.has(part)) continue;
        this.parts2StartTypeDic.set(part, id);
        this.parts.push(part);
      }
    }
  };
}
