/*
 * Turns armor parts into rows, leaving out `need_num` once the rank reaches `RANKS.length`.
 */
import { armorParts, RANKS } from '#content/features/boosterArmor';

export default armorParts.map(({ id, rank, suits, attribute, score }) => ({
  id,
  item_type: 1,
  rank,
  type: suits,
  attribute,
  score,
  ...(rank < RANKS.length && { need_num: 3 }),
})) satisfies Tables['cfg_armorEquip'][];
