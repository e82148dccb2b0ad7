import { type DisplayNode, NodeEvent } from '#engine';
import { twoDigits } from '../../framework/time/twoDigits';
import { showNode, showText } from '../../ui/children';
import { LayerType } from '../../ui/layers/LayerType';
import { WorldBossLogViewUI } from '../../ui/scenes/BossCommon/WorldBossLogViewUI';
import { UIPanel } from '../../ui/view/UIPanel';
import { cellsOf } from '../Common/listCells';
import { popUpOf } from '../Common/popUpOf';
import { PlayerOpt } from '../CommonPopUp/PlayerOpt';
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
    cellsOf<OwnerRecord>(this.ui.logList, { draw: drawRecord });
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
