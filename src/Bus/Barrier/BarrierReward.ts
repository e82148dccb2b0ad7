import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { itemLook } from '#src/Bus/Common/itemLook';
import { rareFrameSrc } from '#src/config/quality';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { RecordOf } from '#src/ui/children';
import type { BarrierResultUI } from '#src/ui/scenes/barrier/BarrierResultUI';
import { ATTRIBUTE_BUFF, AwardType, awardRow, BarrierText, buffPicture } from './barrierTypes';

/** A reward from a fight. */
export interface BarrierReward {
  /** Row of `cfg_instanceSingleAward`. */
  readonly id: number;
  /** The item id, or the attribute that a buff raises. */
  readonly params1?: number | undefined;
  /** The item count, or the size of the bonus. */
  readonly params2?: number | undefined;
}

/** An award with several items yields one reward per item. */
export function rewardsOf(id: number): BarrierReward[] {
  const row = awardRow(id);
  if (!row) return [];
  const { type, item_award = [], buff_type, attribute, percent, sell_item } = row;
  if (type === AwardType.items) return item_award.map(([params1, params2]) => ({ id, params1, params2 }));
  if (type === AwardType.offer) return [{ id, params1: sell_item?.[0], params2: sell_item?.[1] }];
  if (buff_type === ATTRIBUTE_BUFF) return [{ id, params1: attribute?.[0], params2: attribute?.[1] }];
  return [{ id, params2: percent }];
}

/** Data for a reward cell. */
export interface RewardCell extends RecordOf<BarrierResultUI['list_reward'], 'frame' | 'icon' | 'num' | 'name'> {
  /** Item to show on tap, or 0 if there is none. */
  readonly item: number;
}

export const emptyCell: RewardCell = { frame: '', icon: '', num: '', name: '', item: 0 };

const PLAIN = rareFrameSrc[1] ?? '';

export function rewardCell({ id, params1 = 0, params2 = 0 }: BarrierReward): RewardCell {
  const row = awardRow(id);
  if (row?.type === AwardType.items) {
    const { frame, icon } = itemLook(params1);
    const name = m.st.GetItemData(params1)?.name ?? '';
    return { frame, icon, num: `x${FormatUtil.numTranfer(params2)}`, name, item: params1 };
  }
  if (row?.type === AwardType.buff) {
    return { ...emptyCell, frame: PLAIN, icon: buffPicture(row.buff_icon), name: row.buff_name ?? '' };
  }
  const name = m.st.getLanguage(BarrierText.merchant);
  return { ...emptyCell, frame: PLAIN, icon: buffPicture('btn_mystery_merchant.png'), name };
}

export function showItemTip(item: number): void {
  if (item) void m.bag_m.setCurBagPopData(null, item, BagPopType.datailsPop);
}
