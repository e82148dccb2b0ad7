import { SLOTS } from './ComposeConst';
import { SynSelectObj } from './pieces';

type Recipe = Tables['cfg_compound'];

/** Returns the slots: equipment first, then items, then locked slots for the remainder. */
export function getCostItemGroup({ equipments = [], props = [] }: Recipe): SynSelectObj[] {
  const slots = [
    ...equipments.map((accepted) => new SynSelectObj(accepted)),
    ...props.map((prop) => new SynSelectObj(undefined, prop)),
  ];
  return Array.from({ length: SLOTS }, (_, index) => slots[index] ?? new SynSelectObj());
}

export const canPay = ({ cost }: Recipe, times = 1): boolean =>
  !cost || (cost[0] > 0 && cost[1] > 0 && (m.YMain.getCoinById(cost[0]) ?? 0) >= cost[1] * times);

const hasItems = ({ props = [] }: Recipe): boolean => props.every(([id, count]) => m.bag_m.getNumByTabId(id) >= count);

/** Returns whether the player has all materials. The equipment pieces must be of one kind. */
export function hasMaterials(recipe: Recipe): boolean {
  const { equipments = [], props = [], choose_wear } = recipe;
  const held = (id: number): number =>
    m.bag_m.getNumByTabId(id) + (choose_wear ? m.role_m.getHasEquipedByItemId(id).length : 0);
  return (
    equipments.length + props.length > 0 &&
    (equipments.length === 0 || equipments.flat().some((id) => held(id) >= equipments.length)) &&
    hasItems(recipe) &&
    canPay(recipe)
  );
}
