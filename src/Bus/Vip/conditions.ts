import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { showRefusal } from '#src/ui/tips/refusals';

/** What the player lacks for a function of a grade; the functions need a week or month card, too. */
export const lacksGrade = (needed: number): boolean => m.vip.vipGrade < needed;
export const lacksCard = (): boolean => !m.yueka_m.hasCard;

/** Tells the player all that is missing. */
export function tellLacks(needed: number): void {
  const { SHOP_LACK_ALL, SHOP_LACK_YUEKA, SHOP_VIP_NEED_1, SHOP_VIP_NEED_2 } = LanguageId;
  if (lacksGrade(needed)) {
    if (lacksCard()) showRefusal(text(SHOP_LACK_ALL));
    showRefusal(`${text(SHOP_VIP_NEED_1)}${needed}${text(SHOP_VIP_NEED_2)}`);
  } else if (lacksCard()) {
    showRefusal(text(SHOP_LACK_YUEKA));
  }
}
