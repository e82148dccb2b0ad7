import { clamp } from 'es-toolkit';
import type { DisplayNode, Point } from '#engine';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { BossInfoHudViewUI } from '#src/ui/scenes/HudViews/BossInfoHudViewUI';
import { EAFCompType, type Entity, type RoleInfo } from '../core';
import { BaseHud } from './BaseHud';
import { onClickNPC } from './taps';

declare global {
  interface Views {
    BossInfoHud: BossInfoHud;
  }
}

const BEATEN = 2;
/** Head positions between which the view fades in. Higher up, the name would lie under the top frame's portraits. */
const [HIDDEN_Y, SHOWN_Y] = [205, 230];

/** Shows the HP or respawn time of a boss on a safe map. The boss modes keep these values up to date. */
export class BossInfoHud extends BaseHud<BossInfoHudViewUI> {
  static readonly _name = 'BossInfoHud';
  static readonly ress = BossInfoHudViewUI.ress;

  /** The boss state being displayed, or 0 before the first update. */
  uiState = 0;

  override afterInit(): void {
    this.ui = new BossInfoHudViewUI();
    this.showState(this.uiState);
  }

  override initHud(root: DisplayNode, entity: Entity): void {
    super.initHud(root, entity);
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    if (!info) return;
    this.initInfoView(info);
    this.isInited = true;
  }

  initInfoView(info: RoleInfo): void {
    this.ui.bossName.text = info.nickName ?? '';
    this.ui.bossLv.text = `${info.lvl ?? 0} 级`;
    this.updateHudInfo(info);
  }

  updateHudInfo({ state = 0, countdownTime, now_hp = 0, maxHp = 0 }: RoleInfo): void {
    if (state !== this.uiState) this.showState(state);
    if (state === BEATEN) this.updateCountDownShow(countdownTime);
    else this.ui.hp_bar.scaleX = Math.min(1, now_hp / maxHp || 0);
  }

  updateCountDownShow(seconds = 0): void {
    this.ui.countdownLabel.text = FormatUtil.showHMS(seconds);
  }

  override updatePos(point: Point): void {
    super.updatePos(point);
    this.ui.alpha = clamp((point.y - HIDDEN_Y) / (SHOWN_Y - HIDDEN_Y), 0, 1);
  }

  override updateView(entity: Entity): void {
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    if (info) this.updateHudInfo(info);
  }

  override onClick(entity: Entity): void {
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    if (!info) return;
    onClickNPC.dispatch([entity.id, info]);
    ELog.d(`点击了：npcId:${info.npcId},copy_id:${info.copy_id},eId：${entity.id}`);
  }

  private showState(state: number): void {
    const { countDownBox, liveStateLabel, hpBox } = this.ui;
    this.uiState = state;
    countDownBox.visible = state === BEATEN;
    liveStateLabel.visible = state === BEATEN;
    hpBox.visible = state !== BEATEN;
  }
}
