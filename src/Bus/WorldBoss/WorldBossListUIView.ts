/*
 * Shows the boss list as a popup over the safe zone and sends the hero walking to the selected
 * boss. WorldBossBoard supplies the list and the selection, while this class decides what is
 * marked, how to close and when to set off.
 */
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossListViewUI } from '#src/ui/scenes/BossCopy/WorldBossListViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { boardAtlases, WorldBossBoard } from './WorldBossBoard';

/** The boss list for a player who is already in the safe zone. */
export class WorldBossListUIView extends WorldBossBoard<WorldBossListViewUI> {
  static readonly _name = 'WorldBossListUIView';
  static readonly ress = [...WorldBossListViewUI.ress, ...boardAtlases];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new WorldBossListViewUI();
    this.initBoard();
    for (const node of [this.ui.close_btn, this.ui.black]) EngineUtil.bindClickEvent(node, this.onHide, this);
  }

  protected override isMarked(index: number): boolean {
    return index === this._index;
  }

  protected override giveUp(): void {
    this.onHide();
  }

  /** Full fatigue shows a tip but doesn't stop the walk to the boss. */
  protected override enter(): void {
    const { wboss_m } = m;
    const { row } = this;
    if (wboss_m.isPLfull()) showRefusal('疲劳值已满');
    if (!row) showRefusal('参数错误');
    else if (wboss_m.isCD(row.id)) showRefusal('副本冷却中');
    else if (wboss_m.isCanEnter(row)) showRefusal('等级不足');
    else {
      // Closing right away is fine, because gotoWorldBoss asks for the entry only when the hero
      // arrives. A true isCanEnter leads to the level refusal above, so this branch needs it to be
      // false.
      wboss_m.gotoWorldBoss(row.id, row.boss_id[0]);
      this.onHide();
    }
  }
}
