/*
 * Shows the melting rules in a popup that closes when its backdrop is tapped. The text is rebuilt
 * on each showing.
 */
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { MeltRuleTipsViewUI } from '#src/ui/scenes/Bag/MeltRuleTipsViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { ChatTextUtil } from './ChatTextUtil';

declare global {
  interface Views {
    MeltRuleTipsUIView: MeltRuleTipsUIView;
  }
}

const { headicon, frame } = ResConfig.engineUIRes.atlas;
/** Row of `cfg_texts`. */
const RULES = 9;

export class MeltRuleTipsUIView extends UIPanel<MeltRuleTipsViewUI> {
  static readonly _name = 'MeltRuleTipsUIView';
  static readonly ress = [...MeltRuleTipsViewUI.ress, headicon, frame];
  override layerType = LayerType.TipsUILayer;

  override afterInit(): void {
    this.ui = new MeltRuleTipsViewUI();
    EngineUtil.bindClickEvent(this.ui.black, this.onHide, this);
  }

  override afterShow(): void {
    const { rule_box } = this.ui;
    // Removes the blocks of the previous showing, which would otherwise pile up. The children are
    // copied first because destroying one changes the list being walked.
    for (const block of [...rule_box.children]) block.destroy();
    // With no rules text configured, the box stays empty.
    if (m.st.getTxt(RULES)) ChatTextUtil.txtDiv(rule_box, '熔炼规则', '#fcf5f5', 26, 0, 0);
  }
}
