import type { AttributeBlock } from '#src/Bus/Common/ScrollPanelScript';
import type { Pair } from '#src/config/rows/Row';

type Suit = Tables['cfg_itemequipsuitattribute'];

/** Bonuses in ten-thousandths, by column. */
const rates = [
  ['armor_hp_add', '防具生命 +'],
  ['armor_defense_add', '防具防御 +'],
  ['weapon_att_add', '武器攻击 +'],
  ['ornament_att_add', '饰品攻击 +'],
  ['gene_att_add', '基因攻击 +'],
] as const;

const groupsOf = ({ attribute1, attribute2, attribute3, attribute4 }: Suit) => [
  attribute1 ?? [],
  attribute2 ?? [],
  attribute3 ?? [],
  attribute4 ?? [],
];

const valueFor = (count: number, pairs: readonly Pair[] = []): number =>
  pairs.find(([needed]) => needed === count)?.[1] ?? 0;

/** Returns the text of a percentage bonus, or undefined if `count` parts give none. */
export function createAttrTxt(count: number, prefix: string, pairs?: readonly Pair[]): string | undefined {
  const value = valueFor(count, pairs);
  return value ? `${prefix}${(value / 100).toFixed(2)}%` : undefined;
}

/** Returns the bonuses that each number of parts unlocks. */
export function suitBonuses(suitId: number, count: number): AttributeBlock[] {
  const suit = m.st.getSuitAttr(suitId);
  return (suit?.activate ?? []).map((needed, index) => {
    const attributes = (groupsOf(suit!)[index] ?? []).map(
      ([id, value]) => `${m.st.getAttrDataById(id)?.display_name ?? ''} +${Math.floor(value)}`,
    );
    const shares = rates.flatMap(([column, prefix]) => createAttrTxt(needed, prefix, suit![column]) ?? []);
    return { label: [`【${needed}】件激活：`, ...attributes, ...shares], hasGet: needed <= count };
  });
}

/** Returns the total score of a suit with `count` parts. */
export function suitScore(suitId: number, count: number): number {
  const suit = m.st.getSuitAttr(suitId);
  if (!suit) return 0;
  const reached = suit.activate.indexOf(count) + 1;
  const attributes = groupsOf(suit).slice(0, reached).flat();
  const shares = rates.map(([column]) => valueFor(count, suit[column]));
  return [...attributes.map(([, value]) => value), ...shares].reduce((sum, value) => sum + value, 0);
}
