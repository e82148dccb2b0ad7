/*
 * Tells the player in a popup whether a task fight was won, in a sentence that names a monster.
 * `afterInit` builds the nodes and lets both the window frame and the button hide the popup, which
 * makes `ResultPanel` take the player out of the fight. `onUpdateUI` fills in the title and text
 * from the battle manager's result.
 */
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TaskCopyResultViewUI } from '#src/ui/scenes/Task/TaskCopyResultViewUI';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { WarResult } from '../battleTypes';
import { ResultPanel } from './ResultPanel';

const BEATEN_TEXT = 59104;

/** The result of a task fight. */
export class MissionCopyResultUIView extends ResultPanel<TaskCopyResultViewUI> {
  static readonly _name = 'MissionCopyResultUIView';
  static readonly ress = TaskCopyResultViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new TaskCopyResultViewUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.btn_sure, this.onHide, this);
  }

  override onUpdateUI(copyId = 0): void {
    const { warRes } = m.battle_m;
    const isWon = warRes === WarResult.WON;
    // The monster's id is the first value of the first entry. Without a row or an entry, id 0 is
    // looked up instead.
    const monster = m.st.table.cfg_instanceMission.row(copyId)?.monster[0]?.[0];
    const beaten = m.st.getLanguage(BEATEN_TEXT, m.st.getMonsterName(monster ?? 0) ?? '');
    EffectUtil.playSound(warRes);
    this.frame.updateTitle(isWon ? '任务完成' : '任务失败');
    this.ui.content_text.text = isWon ? beaten : `未能${beaten}`;
  }
}
