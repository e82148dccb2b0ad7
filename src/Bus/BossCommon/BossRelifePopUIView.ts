import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { BossRelifePopViewUI } from '#src/ui/scenes/BossCommon/BossRelifePopViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

export interface RevivedBoss {
  readonly type: number;
  readonly ser_num: number;
  readonly copy_id: number;
  readonly name: string;
  readonly skin: string;
  /** Number of these popups stacked below this one. */
  readonly place: number;
  readonly onClose: () => void;
  readonly goTo?: () => void;
}

/** Keeps the popup above the offer to use a new item, which is centred too. */
const FIRST_Y = 15;
const PITCH = 120;
/** More notices would cover the main screen's buttons, so each further one lies on an earlier one. */
const MOST_APART = 3;

/** Notifies the player that a followed boss has respawned. */
export class BossRelifePopUIView extends UIPanel<BossRelifePopViewUI> {
  static readonly _name = 'BossRelifePopUIView';
  static readonly ress = BossRelifePopViewUI.ress;
  override layerType = LayerType.OverPageCommonLayer;
  override labelType = LabelType.Dynamic;
  override layerDepend = LayerDepend.none;

  private boss: RevivedBoss | undefined;

  override afterInit(): void {
    this.ui = new BossRelifePopViewUI();
    EngineUtil.bindClickEvent(this.ui.btn_go, this.go, this);
    EngineUtil.bindClickEvent(this.ui.btn_close, this.close, this);
  }

  override onUpdateUI(boss?: RevivedBoss): void {
    this.boss = boss;
    if (!boss) return;
    const { card, headIcon, nameL } = this.ui;
    headIcon.skin = boss.skin;
    nameL.text = boss.name;
    card.centerY = FIRST_Y - PITCH * (boss.place % MOST_APART);
  }

  private go(): void {
    if (isHeldByCopy()) return;
    this.boss?.goTo?.();
    this.close();
  }

  private close(): void {
    const { boss } = this;
    this.boss = undefined;
    boss?.onClose();
    this.onHide();
    m.uiMgr.freeUI(this);
  }
}
