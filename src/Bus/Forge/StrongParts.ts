import { EquipPart } from '#src/config/itemKinds';

/** Pets and mechas are never strengthened. */
export const isStrongPart = (part: number): boolean => part !== EquipPart.Pet && part !== EquipPart.Mecha;

export const strongRow = (strongId: number | undefined): Tables['cfg_itemequipstrengthen'] | undefined =>
  strongId ? m.st.table.cfg_itemequipstrengthen?.row(strongId) : undefined;

/** Which parts can be strengthened, and where each begins. */
export class StrongParts {
  /** In the order of the table. */
  readonly parts: number[] = [];
  /** Part → the row of a slot that was never strengthened. */
  readonly parts2StartTypeDic = new Map<number, number>();

  readonly partsToType = (): void => {
    for (const { id, parts } of m.st.table.cfg_itemequipstrengthen?.rows.values() ?? []) {
      for (const part of parts) {
        if (this.parts2StartTypeDic.has(part)) continue;
        this.parts2StartTypeDic.set(part, id);
        this.parts.push(part);
      }
    }
  };
}
