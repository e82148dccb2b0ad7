/*
 * Lists the damage of the guilds to one boss in a popup. `showDpsRankView` hands the boss to the
 * UI manager, and `onUpdateUI` fills the list that `afterInit` has set up.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_faction_boss, Pt_faction_boss_rank } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildBossDpsViewUI } from '#src/ui/scenes/Guild/GuildBossDpsViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { byDamage } from './bossRecords';

/** The guilds' damage to one boss. */
export class GuildBossDpsView extends UIPanel<GuildBossDpsViewUI> {
  static readonly _name = 'GuildBossDpsView';
  static readonly ress = GuildBossDpsViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  boss: Pt_faction_boss | undefined;

  static async showDpsRankView(boss: Pt_faction_boss): Promise<void> {
    await m.uiMgr.showAndUpdateUI(GuildBossDpsView, boss);
  }

  override afterInit(): void {
    this.ui = new GuildBossDpsViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.list, {
      draw: (cell, { name, people_num, hurt }: Pt_faction_boss_rank, index) => {
        cell.rank.text = String(index + 1);
        cell.name.text = name;
        cell.people_num.text = String(people_num);
        cell.hurt.text = FormatUtil.numTranfer(hurt);
        // Shades every other row: indexes 0, 2 and 4 show the background, 1 and 3 hide it.
        cell.item_bg.alpha = index % 2 === 0 ? 1 : 0;
      },
    });
  }

  override onUpdateUI(boss: Pt_faction_boss): void {
    this.boss = boss;
    // `sort` works in place, so the caller's `boss.list` is reordered as well. The rank in a cell
    // is its index plus 1 and is right only in this order.
    this.ui.list.array = boss.list.sort(byDamage);
    this.ui.empty.visible = boss.list.length === 0;
  }
}
