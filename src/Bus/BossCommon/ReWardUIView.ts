/*
 * Shows the goods gained in a list that is as wide as its content for one row, and a fixed
 * scrolling box beyond that. afterInit sets how a cell is drawn and what a tap opens; afterShow
 * then reads the goods from m.bossCommon_m, sizes the list and fills it.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { type GainEntry, knownGains } from '#src/Bus/CommonPopUp/gains';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { GainItemViewUI } from '#src/ui/scenes/BossCommon/GainItemViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';

const COLUMNS = 5;
const CELL = 92;
const MARGIN = 20;
const ONE_ROW = 125;
const SCROLLED = { width: 509, height: 250 };

/** Shows the rewards of a boss copy. */
export class ReWardUIView extends UIPanel<GainItemViewUI> {
  static readonly _name = 'ReWardUIView';
  static readonly ress = [...GainItemViewUI.ress, ResConfig.engineUIRes.atlas.headicon];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new GainItemViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.goodsList, {
      draw: (cell, { ifChip }: GainEntry) => {
        cell.chip.visible = Boolean(ifChip);
      },
      tap: ({ tab_id }) => void GameUtil.openItemsTip(tab_id),
    });
  }

  override afterShow(): void {
    const { goodsList } = this.ui;
    const goods = knownGains({ goodsList: m.bossCommon_m.getGainGood() }, String);
    // Exactly five goods still fit in one row; the sixth switches to the fixed size.
    const scrolls = goods.length > COLUMNS;
    // Gaps lie only between cells, hence one fewer than the goods: 3 goods with a spacing of 10
    // give 276 + 20 + 20 = 316.
    const width = CELL * goods.length + (goods.length - 1) * goodsList.spaceX + MARGIN;
    goodsList.vScrollBarSkin = scrolls ? '' : null;
    if (scrolls) goodsList.size(SCROLLED.width, SCROLLED.height);
    else goodsList.size(width, ONE_ROW);
    // The margin is on the right only.
    goodsList.centerX = scrolls ? 0 : MARGIN / 2;
    showRecords(goodsList, ['frame', 'skin', 'num'], goods);
  }
}
