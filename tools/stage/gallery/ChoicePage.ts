/*
 * Fills a gallery page with two combo boxes, a number input with a plus button, a switch, a check
 * box, a button for PopUpPage and a rich text. The view is built and its callbacks are attached in
 * afterInit; several answer with a toast, so that a choice can be seen to arrive. The rich text is
 * set in afterShow instead.
 */
import { BBCodeComp } from '#src/Bus/Common/BBCodeComp';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { EComboxComp } from '#src/Bus/Common/EComboxComp';
import { NumInputComp } from '#src/Bus/Common/NumInputComp';
import { SwitchBtnComp } from '#src/Bus/Common/SwitchBtnComp';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil, LabelType, LayerType, TextColor, Toast, UIPanel } from '#src/ui';
import { PFTestViewUI } from '#src/ui/scenes/TestViews/PFTestViewUI';
import { PopUpPage } from './PopUpPage';

const { atlas } = ResConfig.engineUIRes;

const labelled = (texts: readonly string[]) => texts.map((label) => ({ label }));

/**
 * The parts are joined without a separator, so the text holds no line breaks of its own.
 */
const RICH_TEXT = [
  '[t=color:$Yellow;font-size:30]夜袭荒原[/t] 将于 [t=color:$Green]20:00[/t] 开启，',
  '请前往 [a=npc][t=color:#4797F9;text-decoration:underline]指挥官[/t][/a] 处集合。',
  '每次击败首领可获得 [金币] ×500 与 [钻石] ×20，',
  '稀有掉落 [t=color:#FFA500]猎鹰步枪[/t]、[t=color:#7B68EE]基因碎片[/t]。',
].join('');

/** The widgets that take a choice, a number or a tap. */
export class ChoicePage extends UIPanel<PFTestViewUI> {
  static readonly _name = 'ChoicePage';
  static readonly ress = ['Scenes/TestViews/PFTestView.scene', atlas.common1, atlas.common2];

  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new PFTestViewUI();
    const { combo, levels, amount, plus, popup, music, auto, bbcode } = this.ui;
    const goals = combo.getComponent(EComboxComp)!;
    // The item may be absent or have no label, in which case the toast names an empty goal.
    goals.init((item) => Toast.Show(`队伍目标：${item && 'label' in item ? item.label : ''}`));
    goals.datas = labelled(['夜袭荒原', '地下研究所', '辐射丛林', '世界首领', '公会试炼', '竞技场']);
    goals.selectData = goals.datas[0];
    const grades = levels.getComponent(EComboxComp)!;
    grades.init(() => {});
    grades.datas = labelled(['20级', '40级', '60级', '80级', '100级']);
    // The selection is an entry of the list itself, here "60级", not an index.
    grades.selectData = grades.datas[2];

    const number = amount.getComponent(NumInputComp)!;
    // The input and the plus button share this count. After typing 5, a press raises it to 6 and
    // shows that; without the assignment in inputCb, presses would go on from the old count.
    let count = 0;
    number.inputCb = (value) => {
      count = value;
    };
    plus.getComponent(ButtonLongPress)!.longPressHandler = () => number.setNumLabelShow(++count);
    EngineUtil.bindClickEvent(popup, () => m.uiMgr.showUI(PopUpPage));
    music.getComponent(SwitchBtnComp)!.setSwitchChange((on) => Toast.Show(on ? '音乐已开启' : '音乐已关闭'));
    auto.getComponent(CheckBoxComp)!.checkCb = (on) => Toast.Show(on ? '自动战斗' : '手动战斗');
    Object.assign(bbcode.getComponent(BBCodeComp)!, { color: TextColor.WHITE });
  }

  override afterShow(): void {
    this.ui.bbcode.getComponent(BBCodeComp)!.setBBCode(RICH_TEXT);
  }
}
