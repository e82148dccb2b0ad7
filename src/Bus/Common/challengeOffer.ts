import type { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import { showRefusal } from '#src/ui/tips/refusals';
import { text } from './text';

/** How often a copy can still be entered today. */
export interface ChallengeCounts {
  challenge_num: number;
  challenge_total: number;
  /** Challenges bought today, and the daily purchase limit. */
  buy_num: number;
  buy_total: number;
}

interface Offer {
  readonly copy: ECopy;
  readonly counts: ChallengeCounts;
  /** If true, the dialog first says that no challenges are left. */
  readonly isOut?: boolean;
  readonly buy: () => unknown;
}

const AFFORDABLE = '#2CE402';
const TOO_DEAR = '#FD3F3F';

/** Returns the diamond price of the day's next challenge. */
export function challengePrice(copy: ECopy, bought: number): number {
  const prices = m.st.table.cfg_instance.row(copy)?.challenge_price ?? [];
  return prices[Math.min(bought, prices.length - 1)]?.[1] ?? 0;
}

/** Asks whether to buy another challenge. */
export function offerChallenge({ copy, counts, isOut = false, buy }: Offer): void {
  const left = counts.buy_total - counts.buy_num;
  if (left <= 0) {
    showRefusal(text(LanguageId.COM_LACKBUYNUM));
    return;
  }
  const price = challengePrice(copy, counts.buy_num);
  const question = isOut
    ? `[color='#ff0000']${text(LanguageId.COM_LACKCHALLENGE)}[-]<br>${text(LanguageId.COM_BUYCHALLENGE2, price)}`
    : text(LanguageId.COM_BUYCHALLENGE, price);
  const priced = price > m.YMain.Diamond ? question.replaceAll(AFFORDABLE, TOO_DEAR) : question;
  confirmOffer(`${priced}<br>${text(LanguageId.COM_BUYNUM, left)}`, buy);
}

export function confirmOffer(content: string, accept: () => unknown): void {
  void m.common_tips.showTipsDialog({
    content,
    sureBtn: { btnName: text(LanguageId.COM_CONFIRM), cb: () => void accept() },
    cancelBtn: {},
  });
}
