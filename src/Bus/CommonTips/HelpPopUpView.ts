/*
 * Shows a title and a rich text in a popup window whose height is fitted to the text. afterInit
 * builds the window and sets the text style once; each update then converts the text, measures it
 * and resizes the scroll area and the frame.
 */
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LayerType } from '#src/ui/layers/LayerType';
import { HelpPopUpViewUI } from '#src/ui/scenes/HelpPopUp/HelpPopUpViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const TEXT_HEIGHT = 175;
/** A longer text scrolls. */
const LARGEST_TEXT_HEIGHT = 700;
/** Height that the window adds around the text. */
const EDGES = 140;

/** Explains the rules of a screen. The window's height follows its text. */
export class HelpPopUpView extends UIPanel<HelpPopUpViewUI> {
  static readonly _name = 'HelpPopUpView';
  static readonly ress = HelpPopUpViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new HelpPopUpViewUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    RichTextUtil.setStyle(this.ui.context, {
      width: 620,
      height: TEXT_HEIGHT,
      fontSize: 24,
      align: 'left',
      valign: 'middle',
      color: '#ffffff',
      leading: 20,
    });
  }

  /**
   * An empty or missing title keeps the previous one. A missing text keeps the old text and
   * height, but an empty string replaces it.
   */
  override onUpdateUI([title, text]: readonly string[] = []): void {
    if (title) this.frame.updateTitle(title);
    if (text === undefined) return;
    this.ui.context.innerHTML = RichTextUtil.convertAll(text);
    this.fitWindow();
  }

  private fitWindow(): void {
    const { context, scroll } = this.ui;
    // Needs the new innerHTML, as it measures it. A text 900 high scrolls within 700 in a window
    // of 840; one 100 high gets 175 and 315.
    context.height = Math.max(TEXT_HEIGHT, context.contextHeight);
    scroll.height = Math.min(context.height, LARGEST_TEXT_HEIGHT);
    scroll.scrollTo(0, 0);
    this.frame.setHeight(scroll.height + EDGES);
  }
}
