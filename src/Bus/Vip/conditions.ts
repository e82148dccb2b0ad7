import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { showRefusal } from '#src/ui/tips/refusals';

/** Returns whether the player's VIP level is too low. VIP functions also require a week or month card. */
export const lacksGrade = (needed: number): boolean => m.vip.vipGrade < needed;
export const lacksCard = (): boolean => !m.yueka_m.hasCard;

/** Shows a tip with every unmet requirement. */
export function showUnmet(needed: number): void {
  const { SHOP_LACK_ALL, SHOP_LACK_YUEKA, SHOP_VIP_NEED_1, SHOP_VIP_NEED_2 } = LanguageId;
  if (lacksGrade(needed)) {
    if (lacksCard()) showRefusal(text(SHOP_LACK_ALL));
    showRefusal(`${text(SHOP_VIP_NEED_1)}${needed}${text(SHOP_VIP_NEED_2)}`);
  } else if (lacksCard()) {
    showRefusal(text(SHOP_LACK_YUEKA));
  }
}
