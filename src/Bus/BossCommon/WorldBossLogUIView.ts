import { type DisplayNode, NodeEvent } from '#engine';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { twoDigits } from '#src/framework/time/twoDigits';
import { showNode, showText } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossLogViewUI } from '#src/ui/scenes/BossCommon/WorldBossLogViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { OwnerRecord } from './bossCommonTypes';

const SHOWN = 5;

/** Who has won a boss's drops lately. */
export class WorldBossLogUIView extends UIPanel<WorldBossLogViewUI> {
  static readonly _name = 'WorldBossLogUIView';
  static readonly ress = ['Scenes/BossCommon/WorldBossLogView.scene'];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new WorldBossLogViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    untypedCellsOf<OwnerRecord>(this.ui.logList, { draw: drawRecord });
  }

  override afterShow(): void {
    const records = m.bossCommon_m.role_info_list.slice(0, SHOWN);
    this.ui.logList.array = records.map((record, i) => ({ ...record, stripe: i % 2 === 0 }));
    this.ui.noneL.visible = records.length === 0;
  }
}

function drawRecord(cell: DisplayNode, record: OwnerRecord & { readonly stripe?: boolean }): void {
  const { nickname, role_id, get_time, stripe = false } = record;
  const at = new Date(1000 * get_time);
  showNode(cell, 'stripe', stripe);
  showText(cell, 'time', [at.getHours(), at.getMinutes(), at.getSeconds()].map(twoDigits).join(':'));
  showText(cell, 'nickname', nickname);
  const name = cell.getChildByName('nickname');
  name?.offAll(NodeEvent.CLICK);
  const { PlayerOpt_Other, PlayerOpt_AddFriend } = PlayerOpt.all;
  name?.on(NodeEvent.CLICK, cell, () => {
    void m.common_popUp_m.showPlayerOpt(role_id, [PlayerOpt_Other, PlayerOpt_AddFriend]);
  });
}
