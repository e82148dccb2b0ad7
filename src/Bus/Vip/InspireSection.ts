/*
 * Runs the controls for automatic inspires: a switch, a list of bonus sizes and a checkbox for the
 * payment. `build` connects them to one copy and to the settings record kept by `m.vip`, which the
 * handlers then change in place. Nearly every change ends in `checkCost`, which writes the price
 * into the record and switches the function off if the player can't pay. Without a record the
 * handlers change no settings.
 */
import { set } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { EComboxComp } from '#src/Bus/Common/EComboxComp';
import { SwitchBtnComp } from '#src/Bus/Common/SwitchBtnComp';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { VipFuntionTipUI } from '#src/ui/scenes/shop/VipFuntionTipUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import { lacksCard, lacksGrade, showUnmet } from './conditions';
import { inspireChoices, inspireCost } from './inspireCost';
import type { InspireRecord, TimesRecord } from './vipTypes';

interface Choice {
  readonly label: string;
  readonly count: number;
}

const ENOUGH = '#62E643';
const SHORT = '#FF5C4D';

/** The popup's section for buying inspires automatically. */
export class InspireSection {
  /** The copy's setting while the popup is open. */
  record: InspireRecord | undefined;
  private copy: ECopy = 0 as ECopy;
  private row: Tables['cfg_inspire'] | undefined;
  private readonly button: SwitchBtnComp;
  private readonly counts: EComboxComp<Choice>;
  private readonly autoCost: CheckBoxComp;

  /**
   * `timesRecord` is a function because the other section's setting can change while this one is
   * open; it is read again for each price.
   */
  constructor(
    private readonly ui: VipFuntionTipUI,
    private readonly onChange: (record: InspireRecord) => void,
    private readonly timesRecord: () => TimesRecord | undefined,
  ) {
    this.button = ui.switch_inspire.getComponent(SwitchBtnComp)!;
    this.counts = ui.combo_count.getComponent<EComboxComp<Choice>>(EComboxComp)!;
    this.autoCost = ui.check_cost.getComponent(CheckBoxComp)!;
    this.button.setSwitchChange((isOn) => this.change(isOn));
    this.counts.init(() => this.checkCost());
    this.autoCost.checkCb = (isOn) => {
      // Must come before `checkCost`, which reads the flag from the record.
      if (this.record) this.record.isAutoCost = isOn;
      this.checkCost();
    };
  }

  build(copy: ECopy): void {
    const { vip, st } = m;
    const { txt_inspireNote, txt_attributes, box_autoCost } = this.ui;
    // `needed` reads this field, so it has to be set before the level is checked below.
    this.copy = copy;
    this.row = st.getInspireData(vip.copyIdToInspireIdMap.get(copy) ?? 0);
    if (!this.row) return;
    const { property = [], inspire2 = [] } = this.row;
    const isReached = !lacksGrade(this.needed);
    txt_inspireNote.visible = !isReached;
    txt_inspireNote.text = `${text(LanguageId.SHOP_VIP_NEED_1)}${this.needed}${text(LanguageId.SHOP_VIP_NEED_2)}`;
    const names = property.map(([id]) => st.getAttrDataById(id)?.display_name.slice(0, 2) ?? '');
    txt_attributes.text = `${names.join(text(LanguageId.SHOP_INSPIRE_TITLE))}+`;
    box_autoCost.visible = inspire2.length > 0;
    // This is the manager's own object, not a copy, so changes outlast the popup.
    const record = vip.settingsOf(copy).inspire;
    this.record = record;
    this.autoCost.setCheckShow(record.isAutoCost);
    this.button.switchStatus = record.isAutoAction;
    const counts = inspireChoices(this.row);
    // The list holds counts but shows percentages: count 3 is labelled 30%.
    this.counts.datas = counts.map((count) => ({ count, label: `${10 * count}%` }));
    // Despite its name, `percent` holds the count. A value that isn't among the choices gives -1,
    // and the first choice is selected instead.
    this.counts.selectIndex = Math.max(0, counts.indexOf(record.percent));
  }

  close(): void {
    this.record = undefined;
    this.counts.hideList();
  }

  onTimesChanged(): void {
    // More challenges per entry raise the price, so a function that is on may no longer be
    // affordable.
    if (this.record?.isAutoAction) this.checkCost();
  }

  private get needed(): number {
    return m.vip.getAutoInspireVipLv(this.copy);
  }

  /** Number of challenges that one entry uses. Inspires are paid for each of them. */
  private get times(): number {
    const record = this.timesRecord();
    // For a neutral boss the multiplier applies only to the drops.
    if (!record?.isAutoAction || this.copy === ECopy.NeutralBoss) return 1;
    // With a multiplier of 5 and 3 challenges left the result is 3. With none left it is still 1,
    // so a price for one entry is shown.
    return Math.max(1, Math.min(record.percent, m.YMain.getCopyChallengeNum(this.copy)));
  }

  /** Shows the price. If the player can't pay it, the function is switched off with a tip. */
  private checkCost(): boolean {
    const { record, row } = this;
    const count = this.counts.selectData?.count ?? 0;
    if (!record || !row) return false;
    const { isAutoCost } = record;
    const { goldCoin: gold, Diamond } = m.YMain;
    const cost = inspireCost({ row, count, times: this.times, gold, isAutoCost });
    // Stored even if the player can't pay, so the record matches the price on screen.
    set(record, { ...cost, percent: count });
    const { txt_cost, txt_gold } = this.ui;
    const lacksDiamonds = Diamond < cost.costDiamonds;
    // With automatic payment a lack of gold is no reason to refuse; only the diamonds count.
    const lacksGold = !isAutoCost && gold < cost.costGold;
    set(txt_cost, { text: String(cost.costDiamonds), color: lacksDiamonds ? SHORT : ENOUGH });
    set(txt_gold, { text: String(cost.costGold), color: lacksGold ? SHORT : ENOUGH });
    if (!lacksDiamonds && !lacksGold) return true;
    const { SHOP_NOT_ENOUGH_MONEY_1, SHOP_NOT_ENOUGH_MONEY_2 } = LanguageId;
    // Browsing the choices while the function is off just changes the colours. If both currencies
    // are short, the tip is about diamonds.
    if (record.isAutoAction) showRefusal(text(lacksDiamonds ? SHOP_NOT_ENOUGH_MONEY_1 : SHOP_NOT_ENOUGH_MONEY_2));
    this.switchOff(record);
    return false;
  }

  private change(isOn: boolean): void {
    const { record } = this;
    if (!record) return;
    // Set before the checks, because `checkCost` shows its refusal only when the function is on.
    record.isAutoAction = isOn;
    // A refused switch has already been reset, so neither the callback nor the success message
    // follows.
    if (isOn && !this.canSwitchOn(record)) return;
    this.onChange(record);
    Toast.Show(text(LanguageId.SHOP_SETTING_SUCCESS));
  }

  private canSwitchOn(record: InspireRecord): boolean {
    if (!lacksGrade(this.needed) && !lacksCard()) return this.checkCost();
    showUnmet(this.needed);
    this.switchOff(record);
    return false;
  }

  private switchOff(record: InspireRecord): void {
    // The record and the button are reset together so that they can't disagree.
    record.isAutoAction = false;
    this.button.switchStatus = false;
  }
}
