import { type CostCell, ENOUGH } from '#src/Bus/Common/costCells';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { sumById } from '#src/config/sumById';
import type { Pt_GeneMsg } from '#src/proto';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { itemCost } from './geneCells';

/** `type` of the items that are currencies. */
const CURRENCY = 13;
const ARROW = "<img src='uiRes/headicon/ty_arrow_up.png' width='22' height='22'></img>";
const TEXT_SIZE = 24;
const STORY = '#D6E6FD';
const DAMAGE = '#FC9A30';

/** Why the next level can't be reached. */
export const UpLimit = { none: 0, items: 1, heroLevel: 2 } as const;
export type UpLimit = (typeof UpLimit)[keyof typeof UpLimit];

export interface StrongPreview {
  /** Levels that the player can pay for. */
  readonly counted: number;
  readonly costs: readonly Pair[];
  readonly upLimit: UpLimit;
  /** True if the money runs out before the last level. The server then decides. */
  readonly goldLimit: boolean;
}

type Totals = ReadonlyMap<number, number>;

/** Previews up to `steps` more levels, limited by the hero's level and the bag. */
export function previewStrong(level: number, steps: number, heroLevel: number): StrongPreview {
  let paid: Totals = new Map();
  const result = (counted: number, costs: Totals, upLimit: UpLimit, goldLimit = false): StrongPreview => ({
    counted,
    upLimit,
    goldLimit,
    costs: [...costs].sort(([a], [b]) => a - b),
  });
  for (let counted = 0; counted < steps; counted++) {
    const row = m.st.getGeneLvItem(level + counted + 1);
    if (!row) return result(counted, paid, UpLimit.none);
    const { cost_item = [], cost_gold = [], hero_lv } = row;
    const totals = sumById([...paid, ...cost_item, ...cost_gold]);
    const isShort = (costs: readonly Pair[], held: (id: number) => number): boolean =>
      costs.some(([id]) => held(id) < totals.get(id)!);
    const upLimit =
      hero_lv > heroLevel
        ? UpLimit.heroLevel
        : isShort(cost_item, m.bag_m.getBagNumByItemId)
          ? UpLimit.items
          : UpLimit.none;
    // A limit is only reported if it blocks the very next level.
    if (upLimit) return counted > 0 ? result(counted, paid, UpLimit.none) : result(0, totals, upLimit);
    if (isShort(cost_gold, (id) => m.YMain.getCoinById(id) ?? 0)) return result(counted, totals, UpLimit.none, true);
    paid = totals;
  }
  return result(steps, paid, UpLimit.none);
}

/** Returns the cost cell for an item or a currency. */
export function priceCell([id, total]: Pair): CostCell & { readonly isItem: boolean } {
  if (m.st.GetItemData(id)?.type !== CURRENCY) return { ...itemCost([id, total]), isItem: true };
  return {
    id,
    frame: rareFrameSrc[1]!,
    icon: m.st.table.cfg_currency.row(id)?.src ?? '',
    num: String(total),
    isEnough: (m.YMain.getCoinById(id) ?? 0) >= total,
    isItem: false,
  };
}

/** Describes the gene and the damage that its levels add. `levels` is the number about to be gained, 0 at the highest. */
export function skillLine({ base_id, strg_rank }: Pt_GeneMsg, levels: number): string {
  const gene = m.st.GetGeneItemData(base_id);
  if (!gene) return '';
  const [start, perLevel] = damageOf(gene);
  const span = (text: string | number, color: string, breaks = false): string =>
    RichTextUtil.HtmlDivFont(text, color, breaks, TEXT_SIZE);
  return [
    span(gene.dec ?? '', STORY, true),
    span(`额外附加${start + perLevel * strg_rank}`, DAMAGE),
    ...(levels > 0 ? [span('(', ENOUGH), ARROW, span(`${perLevel * levels})`, ENOUGH)] : []),
    span('点伤害', DAMAGE),
  ].join('');
}

/** Returns the damage added at level 0 and per further level. */
function damageOf({ id, addskill_type, add_type1, add_type2 }: Tables['cfg_gene']): readonly [number, number] {
  if (addskill_type === 1) {
    const [skillId] = m.st.GetGeneSkill(id) ?? [];
    const skill = skillId ? m.st.getSkillItem(skillId) : undefined;
    return [skill ? Number(skill.hurt1_true) || 0 : 1, Number(add_type1) || 0];
  }
  if (addskill_type === 2 && add_type2) {
    const [start, perLevel] = add_type2;
    return [start?.[1] ?? 0, perLevel?.[1] ?? 0];
  }
  return [0, 0];
}
