import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';

type Skill = Tables['cfg_skillV2'];

/** A cost of a step, with the amount that the player owns. */
export interface BloodCostItem {
  readonly id: number;
  readonly icon: string;
  readonly rareFrame: string;
  now: number;
  readonly total: number;
}

/** An attribute now and after the next step. */
export interface BloodAttItem {
  readonly name: string;
  readonly nowAtt: string;
  readonly nextAtt: string;
  /** True if there is no next step. */
  readonly isFull: boolean;
}

/** A bloodline at one level row of its chain. */
export interface BloodLineItem {
  readonly lvId: number;
  readonly bloodCfg: Tables['cfg_blood'];
  readonly bloodLvCfg: Tables['cfg_bloodstrengthen'];
  readonly bloodSkillCfg: Skill | undefined;
  readonly upgradeCost: readonly BloodCostItem[];
  nextBloodLineItem: BloodLineItem | undefined;
  /** True if the next step raises the rank. */
  isUpRank: boolean;
  isCanUp: boolean;
  attItems: readonly BloodAttItem[];
}

const levelRow = (lvId: number) => m.st.table.cfg_bloodstrengthen.row(lvId);

const skillOf = (row: Tables['cfg_bloodstrengthen'] | undefined): Skill | undefined => {
  const [skillId, level] = row?.skill_lv ?? [];
  return skillId && level ? m.st.getSkillItem(skillId) : undefined;
};

export const countOf = (itemId: number): number => m.bag_m.getNumByTabId(itemId) || 0;

export const getCostItems = (costs: readonly Pair[] = []): BloodCostItem[] =>
  costs.map(([id, total]) => {
    const item = m.st.GetItemData(id);
    return { id, icon: item?.src ?? '', rareFrame: rareFrameSrc[item?.rare ?? 1] ?? '', now: countOf(id), total };
  });

/** Returns undefined if the row does not exist. */
export function getBloodLineItemByLvId(lvId: number): BloodLineItem | undefined {
  const bloodLvCfg = levelRow(lvId);
  const bloodCfg = bloodLvCfg && m.st.table.cfg_blood.row(bloodLvCfg.blood_id);
  if (!bloodCfg) return undefined;
  return {
    lvId,
    bloodCfg,
    bloodLvCfg,
    // An inactive bloodline previews the skill of its next level.
    bloodSkillCfg: skillOf(bloodLvCfg) ?? skillOf(levelRow(lvId + 1)),
    upgradeCost: getCostItems(bloodLvCfg.cost),
    nextBloodLineItem: undefined,
    isUpRank: false,
    isCanUp: false,
    attItems: [],
  };
}

/** Returns whether there is no next step, or the next step has no attributes. */
export const isAtTop = ({ nextBloodLineItem }: BloodLineItem): boolean =>
  !nextBloodLineItem?.bloodLvCfg.attributes?.length;

export function getAttItems(item: BloodLineItem): BloodAttItem[] {
  const now = item.bloodLvCfg.attributes ?? [];
  const next = item.nextBloodLineItem?.bloodLvCfg.attributes ?? [];
  const isFull = isAtTop(item);
  const valueIn = (pairs: readonly Pair[], wanted: number): number => pairs.find(([id]) => id === wanted)?.[1] ?? 0;
  return (item.nextBloodLineItem ? next : now).map(([id]) => {
    const { display_name = '', display_rule } = m.st.getAttrDataById(id) ?? {};
    const text = (pairs: readonly Pair[]) => FormatUtil.returnValOfType(valueIn(pairs, id), display_rule) ?? '';
    return { name: display_name, nowAtt: text(now), nextAtt: text(next), isFull };
  });
}
