/*
 * Presents the outcome that `WarResult_m` holds when the panel is shown: `war_res` picks one of
 * three boxes, and the gains fill the lists of that box. `war_res` and the gains must therefore be
 * set before the panel opens. `fill` decides the rows, size and position of a list and reports
 * whether some entries are out of sight, which switches the hint for more. A countdown on the
 * confirm button then hides the panel, unless a tap does so first.
 */
import type { List } from '#engine';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { drawGain, showGain } from '#src/Bus/CommonPopUp/gainList';
import { knownGains, shortCount } from '#src/Bus/CommonPopUp/gains';
import type { Gains } from '#src/Bus/CommonPopUp/popUpTypes';
import { ResultPanel } from '#src/battle/screens/ResultPanel';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossResultViewUI } from '#src/ui/scenes/BossCommon/WorldBossResultViewUI';
import { BossResult } from './bossCommonTypes';

declare global {
  interface Views {
    WorldBossResultUIView: WorldBossResultUIView;
  }
}

const { headicon } = ResConfig.engineUIRes.atlas;
/** Row of `cfg_general`: seconds until the result closes. */
const AUTO_CLOSE = 67;
/**
 * Also used when the configured value is 0, since the fallback is chosen with `||`.
 */
const DEFAULT_SECONDS = 10;

/** Top of the rows: of the first one, and of one that is alone. */
const top = { first: 56, alone: 112 };

const won = {
  kind: 1,
  title: 'uiRes/expDungeon/img_falt_win_title.png',
  bg: 'uiRes/battleWin/ty_flat_win.png',
};
/**
 * Needs the same fields as `won`, whose type `showFrame` takes.
 */
const lost = {
  kind: 2,
  title: 'uiRes/expDungeon/img_falt_lose_title.png',
  bg: 'uiRes/battleWin/ty_flat_lose.png',
};

/** Shows the result of a boss fight, then closes automatically. */
export class WorldBossResultUIView extends ResultPanel<WorldBossResultViewUI> {
  static readonly _name = 'WorldBossResultUIView';
  static readonly ress = [...WorldBossResultViewUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new WorldBossResultViewUI();
    const { backMask, btn_sure, item_list, gene_list, rad_list } = this.ui;
    // A tap on the backdrop closes the panel just as the button does.
    for (const node of [backMask, btn_sure]) EngineUtil.bindClickEvent(node, this.onHide, this);
    for (const list of [item_list, gene_list, rad_list]) cellsOf(list, { draw: drawGain, tap: showGain });
  }

  override afterShow(): void {
    const { win_box, lose_box, rad_box, item_list, gene_list, rad_list, more_items, more_finds, btn_sure } = this.ui;
    const { WarResult_m } = m;
    const { war_res } = WarResult_m;
    const goodsList = WarResult_m.getGainGood();
    win_box.visible = war_res === BossResult.won;
    lose_box.visible = war_res === BossResult.lost;
    rad_box.visible = war_res === BossResult.jungle;
    if (win_box.visible) {
      const geneList = WarResult_m.getGeneGood();
      fill(gene_list, { geneList }, 5);
      more_items.visible = fill(item_list, { goodsList }, 4, geneList.length === 0);
      // `fill` moves a list only if it is alone. Without this line, a panel shown again would keep
      // the item list at 112 from an earlier result without genes.
      if (geneList.length > 0) item_list.y = top.first;
    }
    if (rad_box.visible) more_finds.visible = fill(rad_list, { goodsList }, 5, true);
    // Jungle results get the winning frame too, as only a loss is told apart here.
    this.showFrame(war_res === BossResult.lost ? lost : won);
    const caption = m.st.getLanguage(LanguageId.COM_CONFIRM);
    this.countDownWhileShown(m.st.generalCfg(AUTO_CLOSE) || DEFAULT_SECONDS, (left) => {
      this.setBtnTxt(btn_sure, `${caption}(${left}秒)`);
      // The step at 0 closes the panel, so the label reaches 0 before it goes.
      if (left === 0) this.onHide();
    });
  }

  override afterHide(): void {
    this.ui.victoryPopWin.getComponent(VictoryPopWinComp)?.removeAllEff();
    super.afterHide();
  }

  private showFrame({ kind, title, bg }: typeof won): void {
    const frame = this.ui.victoryPopWin.getComponent(VictoryPopWinComp);
    frame?.tweenScale(kind);
    frame?.updateBg(bg);
    frame?.updateTitle(title);
  }
}

/**
 * Sizes the list to fit up to `columns` cells, in two rows if it has the place of the panel's other list. Returns whether
 * there are more, which scroll.
 */
function fill(list: List, gains: Gains, columns: number, isAlone = false): boolean {
  const entries = knownGains(gains, shortCount);
  // With six entries and four columns, a list that is alone gets two rows, starts at 56 and
  // returns false, as 6 is not above 8. Beside another list it gets one row and returns true, as 6
  // is above 4.
  const rows = isAlone && entries.length > columns ? 2 : 1;
  // Two rows scroll vertically, a single one horizontally.
  if (rows > 1) list.vScrollBarSkin = '';
  else list.hScrollBarSkin = '';
  list.array = entries;
  EngineUtil.resetListWidth(entries.length, list, columns);
  list.height = rows * list.cellHeight;
  if (isAlone) list.y = rows > 1 ? top.first : top.alone;
  return entries.length > rows * columns;
}
