/*
 * Draws the calendar and the cumulative rewards from one merged copy of the server's sign-in data.
 * Opening the page requests that data, and replies reach `onUpdateUI`, which merges them, derives
 * the state of each day and redraws the lists. Taps look at the same data to choose between
 * sending a request, asking for a payment and showing the item. They don't change the data
 * themselves; the page changes when a reply comes in.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import { text } from '#src/Bus/Common/text';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Sc_10090001 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { SignInViewUI } from '#src/ui/scenes/SignIn/SignInViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { dayStates, SignInDayState } from './signInDays';

declare global {
  interface Views {
    SignInUIView: SignInUIView;
  }
}

type DayCell = CellOf<SignInViewUI['list_days']>;
type AnyDayCell = CellOf<SignInViewUI['list_days'] | SignInViewUI['list_rewards']>;
type RewardCell = CellOf<SignInViewUI['list_rewards']>;

type Row = Tables['cfg_signIn'];

const SIGN_IN = 1;
const white = '#E5E5E5';
const green = '#62E643';
const { OWNER, CANGET, DELAY } = SignInDayState;

const currencies: Readonly<Record<number, string>> = {
  [TopCoinType.diamond]: 'uiRes/common1/icon_diamond.png',
  [TopCoinType.gold_coin]: 'uiRes/common1/coins.png',
};
const stamps: Partial<Record<SignInDayState, string>> = {
  [OWNER]: 'uiRes/common2/ty_lab_completed_green.png',
  [DELAY]: 'uiRes/common2/ty_lab_completed_bule.png',
};
const lit = 'uiRes/dailytask/qd_lab_icon_light.png';
const dark = 'uiRes/dailytask/qd_lab_icon_black(1).png';

/** The sign-in calendar, with the cumulative rewards above it. */
export class SignInUIView extends UIPanel<SignInViewUI> {
  static readonly _name = 'SignInUIView';
  static readonly ress = [...SignInViewUI.ress, ResConfig.engineUIRes.atlas.common2, 'uiRes/common2/all_ui_mask.png'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Until the first reply, flag 1 counts as signed and no repairs are left, so no day or reward
   * can be claimed.
   */
  private data: Pick<Sc_10090001, 'sign_num' | 'repair_num' | 'reward_num' | 'flag'> = {
    sign_num: 0,
    repair_num: 0,
    reward_num: [],
    flag: 1,
  };
  /**
   * Empty until the first full reply, so `drawDay` finds no state, shows no stamp, and a tap opens
   * the item's tip.
   */
  private states = dayStates(0, this.data);
  /** The list scrolls to the next day once each time the page opens. */
  private isScrolled = false;

  /** Days signed so far. */
  get hasSignNum(): number {
    return this.data.sign_num;
  }

  override afterInit(): void {
    this.ui = new SignInViewUI();
    const { list_days, list_rewards } = this.ui;
    cellsOf(list_days, { draw: (cell, row: Row) => this.drawDay(cell, row), tap: (row) => this.onDay(row) });
    cellsOf(list_rewards, {
      draw: (cell, row: Row) => this.drawReward(cell, row),
      // Rewards are claimed by position counted from 1, while the list's index starts at 0.
      tap: (row, index) => this.onReward(row, index + 1),
    });
    list_days.array = m.st.getSignInData();
    list_rewards.array = m.st.getCumulative();
  }

  override afterShow(): void {
    this.isScrolled = false;
    void m.signin_m.model.sendSignInData();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  /** Merges the fields of a reply into the current data. */
  override onUpdateUI(changes: Partial<Sc_10090001>): void {
    const { sign_num, repair_num, reward_num, flag } = { ...this.data, ...pickKnown(changes) };
    // Stored before the refreshes below, because the draw callbacks read `this.data`.
    this.data = { sign_num, repair_num, reward_num, flag };
    const { ui } = this;
    ui.list_rewards.refresh();
    // Changes without a flag, such as `{ reward_num: [1] }`, affect the rewards alone, so the
    // calendar is neither recomputed nor scrolled.
    if (changes.flag === undefined) return;
    const days = m.st.getSignInData().length;
    this.states = dayStates(days, this.data);
    ui.txt_signed.text = String(sign_num);
    ui.txt_repairs.text = String(repair_num);
    ui.bar_days.fill = sign_num / days;
    ui.list_days.refresh();
    if (!this.isScrolled) this.showNextDay();
    // Set after the first full update, so later replies don't move the list while the player is
    // using it.
    this.isScrolled = true;
  }

  /** Scrolls to the next day to sign, unless it is in view from the top. */
  private showNextDay(): void {
    const { list_days } = this.ui;
    // The bottom edge of the row that holds the next day. With 7 columns and 9 days signed, that
    // is floor(9 / 7) + 1 = 2 rows. The count of signed days is also the index of the next day,
    // since indexes start at 0: index 9 is day 10.
    const end = (Math.floor(this.hasSignNum / list_days.repeatX) + 1) * (list_days.cellHeight + list_days.spaceY);
    list_days.scrollTo(end > list_days.height ? this.hasSignNum : 0);
  }

  private drawDay(cell: DayCell, { id, state, award }: Row): void {
    const day = this.states.get(id);
    const { frame, icon } = itemLook(...award);
    // Signed days and days that can be made up have a stamp. The others have none, which hides the
    // shade and clears the text below as well.
    const stamp = day === undefined ? undefined : stamps[day];
    cell.frame.skin = frame;
    cell.icon.skin = icon;
    cell.num.text = `x${FormatUtil.numTranfer(award[1])}`;
    cell.light.visible = day === CANGET;
    cell.shade.visible = stamp !== undefined;
    cell.stamp.visible = stamp !== undefined;
    cell.stamp.skin = stamp ?? '';
    cell.done.text = stamp ? (day === DELAY ? '可补签' : '已签到') : '';
    caption(cell, day === CANGET ? text(LanguageId.SIGN_IN_CAN_GET) : state, day === CANGET);
  }

  /**
   * Days that can't be acted on show their item instead. Signing in sends its request at once,
   * whereas making up a missed day costs something and goes through a dialog first.
   */
  private onDay({ id, award }: Row): void {
    const day = this.states.get(id);
    if (day === CANGET) void m.signin_m.model.sendSignInAction();
    else if (day === DELAY) askForRepair();
    else void GameUtil.openItemsTip(award[0]);
  }

  private isClaimed(position: number): boolean {
    return this.data.reward_num.includes(position);
  }

  private drawReward(cell: RewardCell, row: Row): void {
    const { id, state, add_award: [item, count] = [0, 0] } = row;
    // `indexOf` compares by identity, so `getCumulative` has to return the same row objects that
    // were put in the list. A copy would give position 0.
    const isClaimed = this.isClaimed(m.st.getCumulative().indexOf(row) + 1);
    // The row's id is the number of days it needs. With 2 days signed, the reward of day 2 can be
    // claimed and that of day 4 can't.
    const canClaim = !isClaimed && id <= this.data.sign_num;
    cell.ground.skin = canClaim ? lit : dark;
    cell.icon.skin = itemLook(item).icon;
    cell.num.text = `x${count}`;
    cell.shade.visible = isClaimed;
    cell.claimed.visible = isClaimed;
    caption(cell, canClaim ? text(LanguageId.SIGN_CAN_GET_HEAD) : state, canClaim);
  }

  /**
   * Applies the same condition as `canClaim` in `drawReward`; keep the two in step, or a lit
   * reward would not be claimable. A row without an item closes the page.
   */
  private onReward({ id, add_award: [item] = [0, 0] }: Row, position: number): void {
    if (!this.isClaimed(position) && id <= this.data.sign_num) void m.signin_m.model.sendSignInReward(position);
    else if (item) void GameUtil.openItemsTip(item);
    else m.uiMgr.hideUI(SignInUIView);
  }
}

/** Decoded messages have their defaults on the prototype, which a spread would lose. */
function pickKnown({ sign_num, repair_num, reward_num, flag }: Partial<Sc_10090001>) {
  const known = { sign_num, repair_num, reward_num, flag };
  // Absent fields are removed because spreading an undefined value would overwrite the current
  // one. From `{ reward_num: [1] }` just that field survives, and the day counts stay.
  return Object.fromEntries(Object.entries(known).filter(([, value]) => value !== undefined)) as Partial<Sc_10090001>;
}

function caption(cell: AnyDayCell, words: string, isBright: boolean): void {
  cell.state.text = words;
  cell.state.color = isBright ? green : white;
}

/** Asks the player to confirm the price of making up a missed day. */
function askForRepair(): void {
  const [kind, price] = m.st.getActivityData(SIGN_IN)?.cost ?? [];
  // Without a configured price no dialog opens.
  if (kind === undefined || price === undefined) return;
  const { YMain } = m;
  // A currency other than these two gives undefined, which counts as not enough.
  const have = { [TopCoinType.diamond]: YMain.Diamond, [TopCoinType.gold_coin]: YMain.goldCoin }[kind];
  // Settled when the dialog opens; the confirm button uses this result. With 9 held and a price of
  // 10 it is false, so confirming shows a toast and sends nothing.
  const isEnough = have !== undefined && have >= price;
  const picture = `<img src='${currencies[kind] ?? ''}' width='36' height='36'></img>`;
  const amount = RichTextUtil.HtmlDivFont(price, '#2ce309', false, 28);
  void m.common_tips.showTipsDialog({
    title: text(LanguageId.SIGN_TIPS_HEAD_1),
    content: `${text(LanguageId.SIGN_COST_HEAD)}${picture}${amount}${text(LanguageId.SIGN_REPAIRE)}`,
    sureBtn: {
      btnName: '确定',
      cb: () => {
        if (isEnough) void m.signin_m.model.sendSignInAction();
        else Toast.Show(text(LanguageId.SIGN_NOT_ENOUGH_MONEY_TIPS_1));
      },
    },
    cancelBtn: { btnName: '取消' },
  });
}
