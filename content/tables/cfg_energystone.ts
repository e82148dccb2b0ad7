/*
 * Turns the stone list into rows. The sort value follows the list order, type repeats part, and
 * each stone points to the set of its subclass and quality.
 */
import { setOf, stones } from '#content/features/energyStones';
import { growthItems } from '#content/features/growthGoods';

export default stones.map(({ id, part, subclass, rare, name, limit, shards, adds }, index) => ({
  id,
  part,
  subclass,
  rare,
  name,
  type: part,
  sort: index + 1,
  lv_limit: limit,
  resolve_item: [[growthItems.stoneShard, shards]] as const,
  energystone_attribute: adds,
  conbination_property: setOf(subclass, rare),
})) satisfies Tables['cfg_energystone'][];
