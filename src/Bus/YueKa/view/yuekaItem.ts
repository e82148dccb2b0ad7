/*
 * Draws one card: its name, pictures, price or remaining days, and its two reward lists. `show`
 * combines the configured row with the server's entry for that card, and everything below it
 * depends on whether the entry exists and on its `flag`. It runs again on each update, so it
 * replaces click handlers instead of adding to them. A successful claim asks for the cards again
 * and redraws the item from the reply.
 */
import { NodeEvent } from '#engine';
import { text } from '#src/Bus/Common/text';
import { EXCLUSIVE_GRADE } from '#src/config/cards';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import type { Pt_card_info, Sc_10540001 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { yuekaItemUI } from '#src/ui/scenes/YueKa/yuekaItemUI';
import { showRefusal } from '#src/ui/tips/refusals';
import type { Reward } from './rewardItem';

type Row = Tables['cfg_armamentsupply'];

/** Sent on `MsgCenter` with a card's description, to show it. */
export const OPEN_DETAIL = 'OpenYueKaPanel';
const WEEK = 1;
/** A card with at least this many days is permanent. */
const FOR_EVER = 999;
const looks = {
  week: { icon: 'icon_honourable_privilege', ground: 'lab_weekcard_advertisement' },
  month: { icon: 'icon_honourable_privilege_2', ground: 'lab_monthcard_advertisement' },
};

const picture = (name: string): string => `uiRes/yueka/${name}.png`;

/** Shows a card's offer and the rewards that its owner can claim. */
export class yuekaItem extends yuekaItemUI {
  protected override createChildren(): void {
    super.createChildren();
    for (const list of [this.list_buy, this.list_daily]) {
      cellsOf(list, { draw: ({ node }, reward: Reward) => node.show(reward) });
    }
  }

  /**
   * Leaving out `cards`, or passing undefined, falls back to the module's stored reply. Without a
   * row the item keeps its present look.
   */
  show(row: Row | undefined, card: number, cards = m.yueka_m.serverData): void {
    if (!row) return;
    const isWeek = card === WEEK;
    const { icon, ground } = isWeek ? looks.week : looks.month;
    this.txt_name.text = row.name;
    this.txt_buyReward.text = text(LanguageId.YUE_KA_DAILY_GET_DES_1);
    this.txt_dailyReward.text = text(LanguageId.YUE_KA_DAILY_GET_DES_2);
    this.btn_detail.skin = picture(icon);
    this.img_bg.skin = picture(ground);
    this.box_week.visible = isWeek;
    this.txt_days.text = `${row.day ?? 0}天`;
    this.txt_rate.text = row.return_multiple ?? '';
    // Without this each redraw would add another handler, and one tap would send the message
    // several times.
    this.btn_detail.offAll(NodeEvent.CLICK);
    EngineUtil.bindClickEvent(this.btn_detail, () => MsgCenter.sendMsg(OPEN_DETAIL, row.detail ?? ''));

    const held = heldCard(cards, card);
    // Redraws the whole item after a claim, so the button and both reward lists change together.
    this.showButton(row, held, async () => {
      const now = await m.yueka_m.tagLogReq();
      if (now) this.show(row, card, now);
    });
    this.showRewards(row, held);
  }

  /**
   * The button has three states: buy if the card is not held, a grey one that only explains itself
   * if today's reward is taken, and claim otherwise.
   */
  private showButton(row: Row, held: Pt_card_info | undefined, reload: () => void): void {
    const { btn_buy, txt_time } = this;
    const isClaimed = held?.flag === true;
    // A held card with 998 days left shows them, and one with 999 hides the line. A card that is
    // not held shows its advertising text here.
    txt_time.visible = !held || held.leave_days < FOR_EVER;
    txt_time.text = held ? text(LanguageId.YUE_KA_REST_DAY, held.leave_days) : text(LanguageId.YUE_KA_BUY_ADS);
    btn_buy.gray = isClaimed;
    // Compares with false on purpose: without a held card the flag is undefined, and no dot may
    // appear on the buy button.
    childrenOf(btn_buy).dot.visible = held?.flag === false;
    btn_buy.offAll(NodeEvent.CLICK);
    if (!held) {
      btn_buy.label = text(LanguageId.YUE_KA_BTN_DES_1, row.price ?? 0);
      EngineUtil.bindClickEvent(btn_buy, () => m.recharge.proxy.reqRecharge(row.recharge_id ?? 0));
    } else if (isClaimed) {
      btn_buy.label = text(LanguageId.FIRST_CHARGE_HAS_GET);
      EngineUtil.bindClickEvent(btn_buy, () => showRefusal(text(LanguageId.FIRST_CHARGE_HAS_GET)));
    } else {
      btn_buy.label = text(LanguageId.PRAY_GET);
      EngineUtil.bindClickEvent(btn_buy, async () => {
        if (await m.yueka_m.tagLogReqReward(row.id)) reload();
      });
    }
  }

  private showRewards(row: Row, held: Pt_card_info | undefined): void {
    const { buy_reward_prop = [], daily_reward_prop = [], v4_only = [] } = row;
    const cells = (items: readonly Pair[], badge: number, isDone: boolean): Reward[] =>
      items.map((item) => [item, badge, Number(isDone)]);
    const isClaimed = held?.flag === true;
    // The purchase rewards count as given as soon as the card is held.
    this.list_buy.array = cells(buy_reward_prop, 0, held !== undefined);
    // The VIP-only rewards are marked as given only if the grade reaches `EXCLUSIVE_GRADE` too.
    // With today's reward claimed at a lower grade, the plain rewards end in 1 and the VIP-only
    // ones in 0.
    this.list_daily.array = [
      ...cells(daily_reward_prop, 0, isClaimed),
      ...cells(v4_only, 1, isClaimed && m.vip.vipGrade >= EXCLUSIVE_GRADE),
    ];
  }
}

/**
 * An entry with 0 days left counts as not held, so the item offers the purchase again.
 */
const heldCard = (cards: Sc_10540001 | undefined, card: number): Pt_card_info | undefined =>
  cards?.card_info.find(({ card_id, leave_days }) => card_id === card && leave_days > 0);
