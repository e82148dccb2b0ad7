import { partition } from 'es-toolkit';
import type { Pair } from '../../../src/config/rows/Row';
import type { Player } from '../../game/Player';
import { Code, refuse } from '../../game/Refusal';
import { sumPairs } from '../../game/sumPairs';
import { giveAssets } from '../assets';
import { pick } from '../finds';
import { giveItems } from './stores';

/** Column `type` of cfg_dropPackage; any other gives all that the drop holds. */
const [DRAW_ONE, CHOOSE_ONE] = [2, 3];
/** Column `type` of cfg_item. */
const CURRENCY = 13;

/** What so many gifts of a drop give. The genes in them follow with the genes' feature. */
export function contentOf({ game }: Player, dropId: number, count: number, chosen: number): Pair[] {
  const { st, random } = game;
  const { items = [] } = st.getGiftAllItemsAndGenes(dropId);
  const type = st.getGiftType(dropId);
  if (type === DRAW_ONE) {
    const weights = st.getGiftWeights(dropId);
    return sumPairs(Array.from({ length: count }, () => items[pick(weights, random())]!));
  }
  const given = type === CHOOSE_ONE ? items.filter(([kind]) => kind === chosen) : items;
  if (given.length === 0) refuse(Code.badRequest);
  return given.map(([kind, each]) => [kind, each * count]);
}

/** Items into the bag and currencies into the purse. Refuses, and gives nothing, when the bag has no room. */
export function giveGains(player: Player, gains: readonly Pair[]): void {
  const [money, items] = partition(gains, ([kind]) => player.game.st.GetItemData(kind)?.type === CURRENCY);
  giveItems(player, items);
  giveAssets(player, money);
}
