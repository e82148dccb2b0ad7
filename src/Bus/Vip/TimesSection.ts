/*
 * Runs the switch for using several challenges in one entry. `build` shows what the player's VIP
 * level gives, or what the first sufficient level would give, and connects the switch to the
 * record kept by `m.vip`. A tap changes that record in place and reports it through `onChange`.
 */
import type { HtmlText } from '#engine';
import { SwitchBtnComp } from '#src/Bus/Common/SwitchBtnComp';
import { text } from '#src/Bus/Common/text';
import type { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { VipFuntionTipUI } from '#src/ui/scenes/shop/VipFuntionTipUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { Toast } from '#src/ui/tips/Toast';
import { lacksCard, lacksGrade, showUnmet } from './conditions';
import type { TimesRecord } from './vipTypes';

/** The popup's section for using several challenges in one entry. */
export class TimesSection {
  /** The copy's setting while the popup is open. */
  record: TimesRecord | undefined;
  private copy: ECopy = 0 as ECopy;
  private readonly button: SwitchBtnComp;

  constructor(
    private readonly ui: VipFuntionTipUI,
    private readonly onChange: (record: TimesRecord) => void,
  ) {
    this.button = ui.switch_times.getComponent(SwitchBtnComp)!;
    this.button.setSwitchChange((isOn) => this.change(isOn));
  }

  build(copy: ECopy): void {
    const { vip, st } = m;
    const { txt_timesNote, html_times, html_most } = this.ui;
    // Set first, since `needed` looks up the level for this copy.
    this.copy = copy;
    const isReached = !lacksGrade(this.needed);
    // Below the needed level the player's own number would be of no use, so the text advertises
    // the one of the needed level.
    const times = isReached ? vip.getCurTimesChallenge(copy) : vip.getCurTimesChallenge(copy, this.needed);
    const { SHOP_INSPIRE_VIP_HEAD_1, SHOP_INSPIRE_VIP_HEAD_2 } = LanguageId;
    txt_timesNote.visible = !isReached;
    txt_timesNote.text = `${st.getLanguage(SHOP_INSPIRE_VIP_HEAD_1)}${this.needed}${st.getLanguage(SHOP_INSPIRE_VIP_HEAD_2)}`;
    // The text takes the same number in four places.
    write(html_times, RichTextUtil.convertColor(text(LanguageId.VIP_TIMES_CHANGE_ONE, times, times, times, times)));
    write(html_most, text(LanguageId.VIP_TIMES_CHANGE_TWO, vip.getMaxTimesChallenge(copy)));
    // The record belongs to the manager and stays there after the popup closes.
    this.record = vip.settingsOf(copy).times;
    this.button.switchStatus = this.record.isAutoAction;
  }

  private get needed(): number {
    return m.vip.getTimesChallengeVipLv(this.copy);
  }

  private change(isOn: boolean): void {
    const { record } = this;
    if (!record) return;
    // The conditions are checked on every tap, also when switching off; if one is unmet, the
    // function ends up off either way.
    if (lacksGrade(this.needed) || lacksCard()) {
      showUnmet(this.needed);
      // Remembered before the reset, because `onChange` is called only if the setting really
      // changed.
      const wasOn = record.isAutoAction;
      record.isAutoAction = false;
      this.button.switchStatus = false;
      // The card has expired since the switch was set.
      if (wasOn) this.onChange(record);
      return;
    }
    record.isAutoAction = isOn;
    this.onChange(record);
    Toast.Show(m.st.getLanguage(LanguageId.SHOP_SETTING_SUCCESS));
  }
}

function write(element: HtmlText, html: string): void {
  RichTextUtil.setStyle(element, { width: 530, fontSize: 24, leading: 10 });
  element.innerHTML = html;
}
