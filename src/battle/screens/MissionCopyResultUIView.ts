import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TaskCopyResultViewUI } from '#src/ui/scenes/Task/TaskCopyResultViewUI';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { WarResult } from '../battleTypes';
import { ResultPanel } from './ResultPanel';
import { drawRewards, showGains } from './rewards';

const BEATEN_TEXT = 59104;
/** Window height in points, with and without the reward row. */
const heights = { paid: 500, unpaid: 380 };
const { common2 } = ResConfig.engineUIRes.atlas;

/** The result of a task fight: the defeated enemy and the reward. */
export class MissionCopyResultUIView extends ResultPanel<TaskCopyResultViewUI> {
  static readonly _name = 'MissionCopyResultUIView';
  static readonly ress = [...TaskCopyResultViewUI.ress, common2];
  override layerType = LayerType.PopUpUILayer;

  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new TaskCopyResultViewUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.btn_sure, this.onHide, this);
    drawRewards(this.ui.list_reward);
  }

  override onUpdateUI(copyId = 0): void {
    const { warRes, getCurGainGood } = m.battle_m;
    const { content_text, list_reward } = this.ui;
    const isWon = warRes === WarResult.WON;
    const monster = m.st.table.cfg_instanceMission.row(copyId)?.monster[0]?.[0];
    const beaten = m.st.getLanguage(BEATEN_TEXT, m.st.getMonsterName(monster ?? 0) ?? '');
    EffectUtil.playSound(warRes);
    this.frame.updateTitle(isWon ? '任务完成' : '任务失败');
    content_text.text = isWon ? beaten : `未能${beaten}`;
    showGains(list_reward, isWon ? getCurGainGood() : { coins: [], goods: [] });
    this.frame.setHeight(list_reward.array.length > 0 ? heights.paid : heights.unpaid);
  }
}
