/*
 * Shows a pop-up with at most five records of who won a boss's drops. The records come from the
 * shared `m.bossCommon_m.role_info_list`, which `showOwners` sorts newest first before it opens
 * the panel, so the cut keeps the latest ones. A tap on a nickname leads from the row's record to
 * the options for that player.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { DateUtil } from '#src/framework/time/DateUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossLogViewUI } from '#src/ui/scenes/BossCommon/WorldBossLogViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { OwnerRecord } from './bossCommonTypes';

type LogCell = CellOf<WorldBossLogViewUI['logList']>;

const SHOWN = 5;

/** Lists the recent winners of a boss's drops. */
export class WorldBossLogUIView extends UIPanel<WorldBossLogViewUI> {
  static readonly _name = 'WorldBossLogUIView';
  static readonly ress = WorldBossLogViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new WorldBossLogViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.logList, { draw: drawRecord, buttons: { nickname: showOwner } });
  }

  override afterShow(): void {
    // `slice` copies, so the shared list keeps its later records.
    const records = m.bossCommon_m.role_info_list.slice(0, SHOWN);
    // The stripe depends on the row's position, not on the record: rows 0, 2 and 4 get it.
    showRecords(
      this.ui.logList,
      ['stripe', 'nickname'],
      records.map((record, i) => ({ ...record, stripe: i % 2 === 0 })),
    );
    this.ui.noneL.visible = records.length === 0;
  }
}

function drawRecord(cell: LogCell, record: OwnerRecord & { readonly stripe?: boolean }): void {
  const { nickname, get_time, stripe = false } = record;
  cell.stripe.visible = stripe;
  cell.time.text = DateUtil.format_6(1000 * get_time);
  cell.nickname.text = nickname;
}

function showOwner({ role_id }: OwnerRecord): void {
  // Without a role id there is no player to offer options for, so the tap does nothing.
  if (!role_id) return;
  const { PlayerOpt_Other, PlayerOpt_AddFriend } = PlayerOpt.all;
  void m.common_popUp_m.showPlayerOpt(role_id, [PlayerOpt_Other, PlayerOpt_AddFriend]);
}
