import { popUpOf } from '../../Bus/Common/popUpOf';
import { ResConfig } from '../../config/ResConfig';
import { EngineUtil } from '../../ui/EngineUtil';
import { LayerType } from '../../ui/layers/LayerType';
import { TaskCopyResultViewUI } from '../../ui/scenes/Task/TaskCopyResultViewUI';
import { UIPanel } from '../../ui/view/UIPanel';

const BEATEN_TEXT = 59104;

interface MissionResult {
  readonly copyId: number;
  readonly closeCb?: () => void;
}

/** A task's enemy is beaten. */
export class MissionCopyResultUIView extends UIPanel<TaskCopyResultViewUI> {
  static readonly _name = 'MissionCopyResultUIView';
  static readonly ress = ['Scenes/Task/TaskCopyResultView.scene', ResConfig.engineUIRes.atlas.battle];
  override layerType = LayerType.PopUpUILayer;

  private closeCb: (() => void) | undefined;

  override afterInit(): void {
    this.ui = new TaskCopyResultViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.btn_sure, this.onHide, this);
  }

  override onUpdateUI({ copyId, closeCb }: MissionResult = { copyId: 0 }): void {
    this.closeCb = closeCb;
    const monster = m.st.table.cfg_instanceMission?.row(copyId)?.monster[0]?.[0];
    this.ui.content_text.text = m.st.getLanguage(BEATEN_TEXT, m.st.getMonsterName(monster ?? 0) ?? '');
  }

  override afterHide(): void {
    const { closeCb } = this;
    this.closeCb = undefined;
    closeCb?.();
  }
}
