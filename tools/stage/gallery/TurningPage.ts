/*
 * Fills a gallery page with two lists: posters with a row of marks, and heroes turned by a
 * CtrlListComp. The posters are set once in afterInit, the heroes in afterShow.
 */
import { CtrlListComp } from '#src/Bus/Common/CtrlListComp';
import { ResConfig } from '#src/config/ResConfig';
import { LabelType, LayerType, UIPanel } from '#src/ui';
import { PageUI } from '#src/ui/scenes/TestViews/PageUI';

const { atlas } = ResConfig.engineUIRes;

/**
 * The first entry of a row is only the middle of a file name: "fashi" becomes
 * "uiRes/headicon/head_fashi.png".
 */
const heroes = [
  ['zhanshi', '岩盾战士', '以重锤与岩甲守住前排'],
  ['nvqiang', '猎鹰枪手', '远程连射，专破护甲'],
  ['fashi', '风暴法师', '召来雷电覆盖全场'],
  ['yiliao', '战地医师', '持续治疗并净化负面状态'],
].map(([icon, name, des]) => ({ icon: `uiRes/headicon/head_${icon}.png`, name, des }));

const posters = [
  { icon: 'uiRes/common2/coin.png', name: '双倍金币', des: '周末限时活动' },
  { icon: 'uiRes/common2/icon_diamond.png', name: '首充好礼', des: '任意充值即可领取' },
  { icon: 'uiRes/common1/icon_water.png', name: '纯水补给', des: '每日登录可领取' },
];

/** Lists that turn page by page. */
export class TurningPage extends UIPanel<PageUI> {
  static readonly _name = 'TurningPage';
  static readonly ress = ['Scenes/TestViews/Page.scene', atlas.common1, atlas.common2, atlas.headicon];

  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new PageUI();
    this.ui.posters.array = posters;
    // The marks get the same array, so there is one for each poster.
    this.ui.marks.array = posters;
  }

  override afterShow(): void {
    const pages = this.ui.heroes.getComponent(CtrlListComp)!;
    pages.setListData(heroes);
    // The list has its data by now, and showing the page starts again at the first hero.
    pages.forcusIndex(0);
  }
}
