import { type DisplayNode, NodeEvent } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Pt_accelerate_list, Sc_10310004 } from '#src/proto';
import { showNode, showSkin, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildQuickenDialogUI } from '#src/ui/scenes/Guild/GuildQuickenDialogUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { showStars } from './stars';

const DONE = 1;

/** Missions of guild mates that the player can speed up. */
export class GuildQuickenDialog extends UIPanel<GuildQuickenDialogUI> {
  static readonly _name = 'GuildQuickenDialog';
  static readonly ress = [
    'Scenes/Guild/GuildQuickenDialog.scene',
    ...['common2', 'main-view', 'headicon'].map((name) => `res/atlas/uiRes/${name}.atlas`),
  ];
  static data: Sc_10310004 | undefined;
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildQuickenDialogUI();
    const { popView, list, btn_all_go } = this.ui;
    popUpOf(popView, () => this.onHide());
    list.renderHandler = (cell: DisplayNode, index: number) =>
      drawCall(cell, list.getItem(index) as Pt_accelerate_list, index);
    EngineUtil.bindClickEvent(btn_all_go, () => void m.guild_m.model.requestAllQuicken());
  }

  override afterShow(): void {
    this.refreshView();
  }

  refreshView(): void {
    const { data } = GuildQuickenDialog;
    if (!data) return;
    const most = m.st.getGuildReward(data.hall_lv)?.contribution_up_limit?.[0]?.[1] ?? 0;
    this.ui.contribution_num.text = `${data.reward_contribute}/${most}`;
    this.ui.list.array = data.accelerate_list;
  }
}

function drawCall(cell: DisplayNode, call: Pt_accelerate_list, index: number): void {
  const { hreo_id, accelerate_times, accelerate_state, task_id, uuid, send_id } = call;
  const ground = cell.getChildByName('item_bg');
  if (ground) ground.alpha = 1 - (index % 2);
  showSkin(cell, 'role_icon', m.st.GetHeroHeadRes(hreo_id) ?? '');
  showText(cell, 'times', `${accelerate_times}次`);
  showStars(cell, m.st.getGuildMission(task_id)?.star ?? 0);
  showNode(cell, 'item_get', accelerate_state === DONE);
  const button = cell.getChildByName('btn_go');
  if (!button) return;
  button.visible = accelerate_state !== DONE;
  button.offAll(NodeEvent.CLICK);
  EngineUtil.bindClickEvent(button, () => void m.guild_m.model.requestQuicken(uuid, send_id));
}
