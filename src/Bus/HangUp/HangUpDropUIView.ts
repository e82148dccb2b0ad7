/*
 * Popup with the idle income and possible drops of the stage the player is on. Each refresh reads
 * the stage row anew from the current battle id, so the view keeps no copy of it. Item ids become
 * cells through `dropOf`, and tapping a cell opens the details of that item.
 */
import { ItemType } from '#src/config/itemKinds';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { DropGoodsViewUI } from '#src/ui/scenes/battle/DropGoodsViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type GoodsLook, goodsLook, showGoods } from './goodsCells';

type GoodsCell = CellOf<DropGoodsViewUI['goods_list']>;

interface Drop extends GoodsLook {
  readonly num: string;
  readonly ifChip: boolean;
}

/** Shows the idle income per minute and the random drops of the current stage. */
export class HangUpDropUIView extends UIPanel<DropGoodsViewUI> {
  static readonly _name = 'HangUpDropUIView';
  static readonly ress = DropGoodsViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new DropGoodsViewUI();
    const { black, close_btn, goods_list } = this.ui;
    for (const node of [black, close_btn]) EngineUtil.bindClickEvent(node, this.onHide, this);
    cellsOf(goods_list, {
      draw: (cell: GoodsCell, item: Drop) => {
        cell.num.text = item.num;
        cell.skin.skin = item.skin;
        cell.frame.skin = item.frame;
        cell.chip.visible = item.ifChip;
      },
      tap: showGoods,
    });
    // Redraws the popup when the current battle id changes, so income and drops follow the stage.
    m.battle_m.curBattleIdChange.add(() => this.onUpdateUI());
  }

  override afterShow(): void {
    // Without a row for the current stage there is nothing to list, so the player gets a notice
    // and the popup closes again.
    if (stageRow()) {
      this.onUpdateUI();
      return;
    }
    showRefusal('暂无挂机点');
    this.onHide();
  }

  override onUpdateUI(): void {
    const { drop_exp, drop_gold, drop_item = [] } = stageRow() ?? {};
    const { exp_speed, coin_speed, goods_list } = this.ui;
    // A missing or zero income leaves the text empty instead of showing a rate of 0.
    exp_speed.text = drop_exp ? `${drop_exp}/分` : '';
    coin_speed.text = drop_gold ? `${drop_gold}/分` : '';
    // Ids without an item row give undefined and are left out, so the list can be shorter than
    // `drop_item`.
    goods_list.array = drop_item.map(dropOf).filter((drop) => drop !== undefined);
  }
}

const stageRow = () => m.st.getBattleItem(m.battle_m.getCurBattleId());

/**
 * The amount stays empty because the stage row lists only item ids.
 */
function dropOf(itemId: number): Drop | undefined {
  const look = goodsLook(itemId);
  return look && { ...look, num: '', ifChip: m.st.GetItemData(itemId)?.type === ItemType.Chip };
}
