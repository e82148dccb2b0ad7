/*
 * Offers a popup in which the player sets the VIP functions of one copy. A wish, holding the copy
 * and a callback, comes in through `onUpdateUI`, and `build` stacks the sections that the copy has
 * and fits the window to them. Both sections report a changed record to the callback of the
 * current wish. The inspire section also reads the times record, so it is told about each change
 * of it.
 */
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import { EventName } from '#src/framework/events/EventName';
import { LayerType } from '#src/ui/layers/LayerType';
import { VipFuntionTipUI } from '#src/ui/scenes/shop/VipFuntionTipUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EVipFunction } from './CopyFunctions';
import { InspireSection } from './InspireSection';
import { TimesSection } from './TimesSection';
import type { FunctionRecord } from './vipTypes';

interface Wish {
  readonly copyId: ECopy;
  readonly cb?: (copy: ECopy, record: FunctionRecord) => void;
}

const GAP = 14;
/** Window height without its sections. */
const FRAME = 84;

/** Lets the player switch on a copy's VIP functions. */
export class VipFuntionTip extends UIPanel<VipFuntionTipUI> {
  static readonly _name = 'VipFuntionTip';
  static readonly ress = VipFuntionTipUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private wish: Wish | undefined;
  declare private frame: PopUpWindowComp;
  declare private times: TimesSection;
  declare private inspire: InspireSection;

  override afterInit(): void {
    this.ui = new VipFuntionTipUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    // Reads the wish at the time of the report, so sections created once serve whichever copy was
    // opened last.
    const report = (record: FunctionRecord): void => this.wish?.cb?.(this.wish.copyId, record);
    this.times = new TimesSection(this.ui, (record) => {
      report(record);
      this.inspire.onTimesChanged();
    });
    this.inspire = new InspireSection(this.ui, report, () => this.times.record);
  }

  override onLanguage(): void {
    this.frame.updateTitle(m.st.getLanguage(LanguageId.VIP_TITLE));
  }

  override afterShow(): void {
    this.whileShown(EventName.VIP_GRADE_CHANGE, this.build);
  }

  override afterHide(): void {
    this.times.record = undefined;
    this.inspire.close();
  }

  override onUpdateUI(wish: Wish): void {
    this.wish = wish;
    this.build();
  }

  private build(): void {
    if (!this.wish) return;
    const { copyId } = this.wish;
    const { box_sections, box_times, box_inspire, img_line } = this.ui;
    const sections = [
      { box: box_times, function: EVipFunction.TIMES_CHANGE, part: this.times },
      { box: box_inspire, function: EVipFunction.AUTON_INSPIRE, part: this.inspire },
    ];
    // Example: sections 100 and 60 high put the second at 114 and end with y = 188, the gap below
    // the last one included, so the window is 272 high.
    let y = 0;
    for (const { box, function: wanted, part } of sections) {
      box.visible = m.vip.hasVipFunc(copyId, wanted);
      if (!box.visible) continue;
      part.build(copyId);
      box.y = y;
      y += box.height + GAP;
    }
    img_line.visible = box_times.visible && box_inspire.visible;
    // This is the bottom edge of the times section. It only matters while both sections show,
    // since the line is hidden otherwise.
    img_line.y = box_inspire.y - GAP;
    box_sections.height = y;
    this.frame.setHeight(y + FRAME);
  }
}
