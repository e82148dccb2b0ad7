/*
 * Shows the guild mates' missions that can be sped up, with a contribution count against its
 * limit. `refreshView` copies `m.guild_m.state.calls` into the widgets, and `drawCall` fills the
 * cell of one entry. The buttons only send requests through the guild model, so what is on screen
 * changes when `refreshView` runs again.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Pt_accelerate_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { showInPlace } from '#src/ui/sameItem';
import { GuildQuickenDialogUI } from '#src/ui/scenes/Guild/GuildQuickenDialogUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { showStars } from './stars';

type Cell = CellOf<GuildQuickenDialogUI['list']>;

/** `accelerate_state` of a mission that the player has sped up. */
export const SPED_UP = 1;

/** Missions of guild mates that the player can speed up. */
export class GuildQuickenDialog extends UIPanel<GuildQuickenDialogUI> {
  static readonly _name = 'GuildQuickenDialog';
  static readonly ress = [
    ...GuildQuickenDialogUI.ress,
    ...['common2', 'main-view', 'headicon'].map((name) => `res/atlas/uiRes/${name}.atlas`),
  ];
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildQuickenDialogUI();
    const { popView, list, btn_all_go } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(list, {
      draw: drawCall,
      // The key is the call's `uuid` rather than its index, because an index can shift when the
      // list changes.
      key: ({ uuid }) => uuid,
      buttons: { btn_go: ({ uuid, send_id }) => m.guild_m.model.requestQuicken(uuid, send_id) },
    });
    EngineUtil.bindClickEvent(btn_all_go, () => void m.guild_m.model.requestAllQuicken());
  }

  override afterShow(): void {
    this.refreshView();
  }

  refreshView(): void {
    const data = m.guild_m.state.calls;
    if (!data) return;
    // The limit is the second number of the first pair. A missing row or an empty list gives 0.
    const most = m.st.getGuildReward(data.hall_lv)?.contribution_up_limit?.[0]?.[1] ?? 0;
    const { contribution_num, list, txt_empty, btn_all_go } = this.ui;
    contribution_num.text = `${data.reward_contribute}/${most}`;
    showInPlace(list, data.accelerate_list);
    txt_empty.visible = data.accelerate_list.length === 0;
    // The button and the empty text exclude each other, so nobody can ask to speed up an empty
    // list.
    btn_all_go.visible = !txt_empty.visible;
  }
}

function drawCall(cell: Cell, call: Pt_accelerate_list, index: number): void {
  const { hreo_id, accelerate_times, accelerate_state, task_id } = call;
  // Even rows get alpha 1 and odd rows 0, so the background shows on every other row.
  cell.item_bg.alpha = 1 - (index % 2);
  cell.role_icon.skin = m.st.GetHeroHeadRes(hreo_id) ?? '';
  cell.times.text = `${accelerate_times}次`;
  showStars(cell.hbox, m.st.getGuildMission(task_id)?.star ?? 0);
  cell.item_get.visible = accelerate_state === SPED_UP;
  cell.btn_go.visible = accelerate_state !== SPED_UP;
}
