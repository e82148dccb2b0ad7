/*
 * Shows a function's name, description and 3D model with a countdown on the confirm button. `fill`
 * starts the countdown and the model, and `stop` ends both. The view closes on a tap or when the
 * ten seconds run out, and either way the next announcement follows.
 */
import { timer } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { OpenWithModelViewUI } from '#src/ui/scenes/TipOpen/OpenWithModelViewUI';
import { Announcement, type ViewRow } from './Announcement';

const { headicon } = ResConfig.engineUIRes.atlas;
const SECONDS = 10;

/** Announces a function with a 3D model until the player confirms. */
export class OpenWithModelView extends Announcement<OpenWithModelViewUI> {
  static readonly _name = 'OpenWithModelView';
  static readonly ress = [...OpenWithModelViewUI.ress, 'uiRes/openPrediction/img_function_bg_02.png', headicon];

  /**
   * Seconds until the view closes by itself. `fill` sets it anew for each function.
   */
  private left = 0;

  override afterInit(): void {
    this.ui = new OpenWithModelViewUI();
    this.bind();
    EngineUtil.bindClickEvent(this.ui.btn_get, this.close, this);
  }

  override onLanguage(): void {
    const box = childrenOf(this.ui.btn_get).box_get;
    childrenOf(box).label_get.text = m.st.getLanguage(LanguageId.COM_CONFIRM);
  }

  protected override fill(_row: ViewRow, func: Tables['cfg_functionopen'] | undefined): void {
    const { open_name, open_des, backdrop } = this.ui;
    const { name = '', open_des: description = '', open_model = '' } = func ?? {};
    open_name.text = name;
    open_des.text = description;
    this.light(backdrop);
    this.left = SECONDS;
    // The loop first fires after a second, so the full time is written here.
    this.showTime();
    timer.loop(1000, this, this.countDown);
    // The countdown is already running at this point, so an announcement without a model still
    // closes by itself.
    if (!open_model) {
      ELog.w('导入Url为空', open_model);
      return;
    }
    // `stop` has hidden the display before each `fill`, so it has to be shown again.
    this.display?.show();
    this.display?.showModel(open_model);
  }

  protected override stop(): void {
    timer.clearAll(this);
    this.display?.hide();
  }

  /**
   * Undefined if the item has no such component, in which case the callers skip the model.
   */
  private get display(): UID3ModelShowComp | undefined {
    return this.ui.item.getComponent(UID3ModelShowComp);
  }

  /**
   * The label goes from 10 down to 1. The tenth tick reaches 0 and closes the view instead of
   * showing it.
   */
  private countDown(): void {
    this.left--;
    if (this.left > 0) this.showTime();
    else this.close();
  }

  private showTime(): void {
    const box = childrenOf(this.ui.btn_get).box_get;
    childrenOf(box).label_time.text = `(${this.left}秒)`;
  }
}
