/*
 * Feeds the shared boss HP bar from the hits on one boss, while an empty sprite over its head
 * serves as the origin of the floating numbers. initHud builds the bar's config and opens the bar;
 * each updateView then releases queued hits, updates the bar and compares the displayed HP with
 * the last signalled state. The config doubles as the sign that this view uses the bar, so showing
 * and hiding do nothing without it.
 */
import { type DisplayNode, type Point, Sprite } from '#engine';
import type { BossHpData } from '#src/Bus/BossCommon/bossCommonTypes';
import { BossHpViewUI } from '#src/ui/scenes/BossCommon/BossHpViewUI';
import {
  CampType,
  EAFCompType,
  type Entity,
  FighterComp,
  type FighterUIInfo,
  FighterUIType,
  type RoleHudComp,
  type RoleInfo,
} from '../core';
import { BaseHud } from './BaseHud';
import { releaseHurts } from './hurtQueue';

declare global {
  interface Views {
    BossFightHud: BossFightHud;
  }
}

/** Minimum stage y for numbers. Over a tall boss they would otherwise float behind the boss's bar. */
const HIGHEST_START = 440;

/** Shows only floating numbers over the boss, and drives the HP bar at the top of the screen. */
export class BossFightHud extends BaseHud<Sprite> {
  static readonly _name = 'BossFightHud';
  /** The resources of the HP bar. */
  static readonly ress = BossHpViewUI.ress;

  /**
   * Null while this view has no bar to drive, which keeps it from closing a bar that it did not
   * open.
   */
  private config: BossHpData | null = null;

  override afterInit(): void {
    // Nothing is drawn on this sprite; floatText only reads its position.
    this.ui = new Sprite();
    this.ui.size(100, 100);
  }

  override onFree(): void {
    // The bar must be hidden before the config is cleared, because hideHud returns early without
    // one.
    this.hideHud();
    this.config = null;
    super.onFree();
  }

  override initHud(root: DisplayNode, entity: Entity): void {
    // The HUD system calls this again when the root is set, and a second pass would close and
    // reopen the bar.
    if (this.isInited) return;
    super.initHud(root, entity);
    const role = entity[EAFCompType.RoleInfoComp];
    // With UN_SHOW the config stays null, so the bar never opens, though numbers still float.
    if (role?.fighterUIInfo && role.fighterUIInfo.showType !== FighterUIType.UN_SHOW) {
      this.config = configOf(role.info);
      this.showHud();
    }
    this.isInited = true;
  }

  override updatePos({ x, y }: Point): void {
    // A head at y 300 is placed at 440, while one at 500 stays at 500.
    super.updatePos({ x, y: Math.max(y, HIGHEST_START) });
  }

  override showHud(): void {
    if (!this.config) return;
    // Closes the bar and the boss info dialog first, so that neither keeps showing an earlier
    // config.
    this.hideHud();
    m.bossCommon_m.showBossHpUI(this.config);
  }

  override hideHud(): void {
    if (!this.config) return;
    m.bossCommon_m.hideBossHpUI();
    m.common_popUp_m.hideBossInfoDialog();
  }

  override updateView(entity: Entity, seconds: number): void {
    const info = entity[EAFCompType.RoleInfoComp]?.fighterUIInfo;
    const hud = entity[EAFCompType.RoleHUDComp];
    if (!info || !hud) return;
    // With UN_UPDATE_HP the queue is left alone here, but the life signal below still follows
    // now_ui_hp.
    if (info.showType !== FighterUIType.UN_UPDATE_HP) {
      releaseHurts(info, seconds, entity[EAFCompType.Fighter]?.baseData.now_hp ?? 0);
      this.updateFightStat(info);
      // Hits that stayed in the list would float again at the next update.
      info.nowHurtInfos.length = 0;
    }
    dispatchLife(hud, info.now_ui_hp <= 0);
  }

  updateFightStat(info: FighterUIInfo): void {
    if (!info.needUpdate) return;
    info.needUpdate = false;
    if (info.showType !== FighterUIType.UN_SHOW) {
      m.bossCommon_m.updateBossHpBar({ curHp: info.now_ui_hp, initHp: info.maxHp });
    }
    // Passing the enemy camp makes damage rise, and gives it the font for special hits when there
    // is an effect letter.
    for (const { hurtEffectType, hurt } of info.nowHurtInfos) this.floatText(hurtEffectType, CampType.Enemy, hurt);
  }

  override refreshPowerBar({ baseData: { now_hp = 0, hp = 0 } }: FighterComp): void {
    m.bossCommon_m.updateBossHpBar({ curHp: now_hp, initHp: hp });
  }

  /** Bosses show no skill names. */
  floatSkillName(): void {}

  override onClick(): void {}
}

/** Fires the death or revival signal once per change. */
function dispatchLife(hud: RoleHudComp, isDead: boolean): void {
  // The last state is stored on the component. A drop from 10 to 0 therefore signals death once,
  // and a refill signals life once.
  if (hud.isDesed === isDead) return;
  hud.isDesed = isDead;
  const signal = isDead ? FighterComp.onFighterShowDead : FighterComp.onFighterShowLife;
  signal.dispatch(hud.entityId);
}

/**
 * Missing values fall back to level 0 and an empty name, and the bar count is at least 1 even if
 * the monster has no show_blood or a 0 there.
 */
function configOf({ lvl = 0, nickName: name = '', heroId = 0 }: RoleInfo): BossHpData {
  return {
    lvl,
    name,
    headIcon: m.st.getMonsterHeadIcon(heroId),
    bloodNum: m.st.getMonster(heroId)?.show_blood || 1,
    onClickDetail: () => m.common_popUp_m.showBossInfoDialog(Number(heroId)),
    top: 216,
    centerX: -20,
  };
}
