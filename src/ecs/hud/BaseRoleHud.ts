/*
 * Keeps a fighter's HP and power bars, death signal and skill names in step with the hits that
 * have been released for display. After initHud has attached the view and set up the bars,
 * updateView passes queued hits through releaseHurts, redraws when needUpdate is set, and signals
 * the death once the displayed HP is used up. That displayed HP lives in the entity's
 * FighterUIInfo; the view itself remembers only the fractions it drew last. openBars has to run
 * before power is first drawn, because it looks up the glow node that showFull switches.
 */
import { type Box, type DisplayNode, Ease, type Label, Tween, timer } from '#engine';
import type { EProgressBarRuntime } from '#src/Bus/Common/EProgressBarRuntime';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { childrenOf, type NodeWith } from '#src/ui/children';
import {
  CampType,
  EAFCompType,
  type Entity,
  FighterComp,
  type FighterUIInfo,
  FighterUIType,
  type RoleHudComp,
  type RoleInfoComp,
} from '../core';
import { BaseHud } from './BaseHud';
import { releaseHurts } from './hurtQueue';
import { FLOAT_SKILL, SkillNameBox } from './SkillNameBox';
import type { NameArea, Named } from './spreadNames';

const { UN_SHOW, UN_UPDATE_HP, UN_FLOAT_HURT, ON_HURT_SHOW, UN_SHOW_ALL } = FighterUIType;

const barSkins = { own: 'uiRes/unpack-imgs/hp_bar.png', enemy: 'uiRes/unpack-imgs/enemy_hp_bar.png' };
const FADE_MS = 400;
/** How long a hidden HUD shows after a hit. */
const HURT_SHOW_MS = 1800;
const BLINK_MS = 200;

/** The nodes that all of these HUD scenes have. */
export interface RoleHudUI extends DisplayNode {
  readonly fightStatBox: Box;
  readonly hpBox: EProgressBarRuntime;
  readonly apBox: EProgressBarRuntime & NodeWith<{ fullEf: DisplayNode }>;
  readonly fName: Label;
}

/**
 * A fighter's bars. They follow hits as they are displayed, not as they are dealt, and signal the death at that point.
 */
export abstract class BaseRoleHud<UI extends RoleHudUI = RoleHudUI> extends BaseHud<UI> {
  /** Fractions that the bars show, or −1 before the first update. */
  nowHpPer = -1;
  nowMpPer = -1;
  /** Distance that skill names rise. */
  tweenH = 120;
  /**
   * Passed to floatText, where it decides the font and the direction of the damage numbers.
   */
  campType = 0;
  private fullEf!: DisplayNode;

  /** Call this once, as soon as `ui` exists. */
  protected openBars(): void {
    const { hpBox, apBox, fightStatBox } = this.ui;
    hpBox.init(1, null, 1, false, true);
    hpBox.setTweenParam(250, Ease.sineIn);
    apBox.init(1);
    this.fullEf = childrenOf(apBox).fullEf;
    fightStatBox.visible = false;
  }

  // ── Pool ──

  override onGet(): void {
    super.onGet();
    // −1 lies outside the 0 to 1 that shareOf returns, so the first update after reuse draws the
    // bars even if the new fighter has the same share as the last one.
    this.nowHpPer = -1;
    this.nowMpPer = -1;
    this.campType = 0;
    this.ui.hpBox.setPer(1);
    this.ui.apBox.setPer(1);
    this.bars.lift = 0;
    // The previous owner may have died and left the box transparent or in mid-fade.
    this.fadeBars(true);
  }

  /**
   * Ends whatever could still act on the view after it has gone back to the pool: the delayed
   * hide, which would blank the next owner's HUD, the endless glow tween, and the skill names
   * still attached to `ui`.
   */
  override onFree(): void {
    timer.clear(this, this.hideHud);
    this.showFull(false);
    for (const plate of this.skillNames) freeSkillName(plate);
    super.onFree();
  }

  /**
   * Unlike the base class, showing and hiding only switch visibility here. The node stays on the
   * HUD root until onFree removes it.
   */
  override showHud(): void {
    this.ui.visible = true;
  }

  override hideHud(): void {
    this.ui.visible = false;
  }

  // ── Entity ──

  override initHud(root: DisplayNode, entity: Entity): void {
    super.initHud(root, entity);
    const role = entity[EAFCompType.RoleInfoComp];
    const hud = entity[EAFCompType.RoleHUDComp];
    const info = role?.fighterUIInfo;
    if (hud) this.showPanel(hud, !!info);
    if (info) {
      // Without this, updateFightStat would return early and a reused view would keep the bars of
      // its previous owner.
      info.needUpdate = true;
      this.initFightStat(info.campType, info);
    }
    if (role?.info) {
      role.needUpdate = true;
      this.updateRoleInfoView(role);
    }
    this.isInited = true;
  }

  override updateView(entity: Entity, seconds: number): void {
    const role = entity[EAFCompType.RoleInfoComp];
    const hud = entity[EAFCompType.RoleHUDComp];
    if (!role || !hud) return;
    // A fighter without a current HP value counts as having 0, so it is signalled as dead once its
    // displayed HP is also 0.
    this.updateStat(entity[EAFCompType.Fighter]?.baseData.now_hp ?? 0, role.fighterUIInfo, hud, seconds);
    this.updateRoleInfoView(role);
  }

  updateRoleInfoView({ info }: RoleInfoComp): void {
    this.ui.fName.text = info.nickName ?? '';
  }

  override onClick(_entity: Entity): void {}

  // ── Bars ──

  initFightStat(campType: number, info: FighterUIInfo): void {
    const { hpBox, apBox } = this.ui;
    this.campType = campType;
    hpBox.setCurBarShow(campType === CampType.Enemy ? barSkins.enemy : barSkins.own);
    hpBox.visible = info.showType !== UN_SHOW;
    apBox.visible = hpBox.visible;
    // Both types start hidden. With ON_HURT_SHOW, a later hit brings the view back for a while in
    // updateFightStat.
    if (info.showType === ON_HURT_SHOW || info.showType === UN_SHOW_ALL) this.hideHud();
    info.needInit = false;
    this.updateFightStat(info);
  }

  /** Updates the bars for one frame. `hp` is the fighter's real HP. */
  updateStat(hp: number, info: FighterUIInfo | undefined, hud: RoleHudComp, seconds: number): void {
    if (!info) {
      this.showPanel(hud, false);
      return;
    }
    if (info.showType === UN_SHOW_ALL) {
      this.hideHud();
      return;
    }
    const showsBars = info.showType !== UN_SHOW;
    // Bars that were hidden and are now wanted are set up afresh, as the camp or the show type may
    // have changed in between.
    if (info.needInit || (showsBars && !hud.isShowFighterStated)) this.initFightStat(info.campType, info);
    this.showPanel(hud, showsBars);

    releaseHurts(info, seconds, hp);
    if (info.needUpdate) {
      // This has to come before the redraw, so that the final number and the empty bar appear in
      // the same update.
      this.showLastHurt(hp, info);
      this.updateFightStat(info);
      info.nowHurtInfos.length = 0;
    }
    if (info.now_ui_hp > 0) return;
    // The displayed HP has run out but the fighter is alive, so the display takes over the real
    // value instead of signalling a death. For example, a displayed 0 with a real HP of 40 becomes
    // 40.
    if (hp > 0) {
      info.now_ui_hp = hp;
      return;
    }
    // From here both the displayed and the real HP are 0 or less. Hits still waiting in the queue
    // are dropped, since nobody would see them.
    info.hurtQueue.length = 0;
    FighterComp.onFighterShowDead.dispatch(hud.entityId);
    this.hideHud();
    for (const plate of this.skillNames) freeSkillName(plate);
  }

  /** Redraws what has changed and shows floating numbers for the released hits. */
  updateFightStat(info: FighterUIInfo): void {
    // Callers set needUpdate when the values change. The flag is cleared first, so a second call
    // in the same frame draws nothing and repeats no numbers.
    if (!info.needUpdate) return;
    info.needUpdate = false;
    const { showType, nowHurtInfos } = info;
    this.updateMp(info.nowMp, info.maxMp);
    if (showType !== UN_UPDATE_HP) this.updateHp(info.now_ui_hp, info.maxHp);
    if (showType === UN_FLOAT_HURT) return;
    // Only a released hit reveals the view. A change of power alone leaves it hidden.
    if (showType === ON_HURT_SHOW && nowHurtInfos.length > 0) {
      this.showHud();
      timer.once(HURT_SHOW_MS, this, this.hideHud);
    }
    for (const { hurtEffectType, hurt } of nowHurtInfos) this.floatText(hurtEffectType, this.campType, hurt);
  }

  updateHp(now: number, max: number): void {
    const share = shareOf(now, max);
    // Setting the bar again for an unchanged share is skipped.
    if (share === this.nowHpPer) return;
    this.nowHpPer = share;
    this.ui.hpBox.setPer(share);
  }

  updateMp(now: number, max: number): void {
    const share = shareOf(now, max);
    if (share === this.nowMpPer) return;
    this.nowMpPer = share;
    this.ui.apBox.setPer(share);
    this.showFull(share === 1);
  }

  override refreshPowerBar({ baseData }: FighterComp): void {
    const { now_hp = 0, hp = 0, now_power = 0, power = 0 } = baseData;
    const { hpBox, apBox } = this.ui;
    if (now_hp / hp !== this.nowHpPer) hpBox.setPer(now_hp / hp);
    if (now_power / power !== this.nowMpPer) apBox.setPer(now_power / power);
    // Compares life now with life as last drawn, so it must run before nowHpPer is overwritten.
    // With a drawn share of 0.3 and now_hp at 0 the two differ, and the bars fade out.
    if (now_hp > 0 !== this.nowHpPer > 0) this.fadeBars(now_hp > 0);
    this.nowHpPer = now_hp / hp;
    this.nowMpPer = now_power / power;
  }

  /** The bars, which move up where they would cover those of a nearer fighter. */
  readonly bars: Named = barsOf(this);

  /** The stage area of the bars, or undefined while they are hidden or fading. */
  get barArea(): NameArea | undefined {
    // The lift is subtracted because stage y grows downwards. A box from 480 to 500 with a lift of
    // 15 covers 465 to 485.
    const { nameArea, lift } = this.bars;
    return nameArea && { ...nameArea, top: nameArea.top - lift, bottom: nameArea.bottom - lift };
  }

  showFighterStat(): void {
    this.ui.fightStatBox.visible = true;
  }

  hideFighterStat(): void {
    this.ui.fightStatBox.visible = false;
  }

  // ── Skills ──

  /** The idle fight shows no skill names. `frameType` is the caster's side. */
  floatSkillName(name: string, _coolDown?: number, rise?: number, frameType?: number): void {
    if (m.main_m.curViewState === MainViewState.FIELD) return;
    // A rise that is given also applies to later calls without one; 0 and undefined keep the
    // current distance.
    if (rise) this.tweenH = rise;
    this.flySkillName(name, this.ui, frameType);
  }

  flySkillName(name: string, parent: DisplayNode, frameType?: number): void {
    const plate = m.gPoolMgr.get<SkillNameBox>(FLOAT_SKILL, name, frameType);
    if (!plate) return;
    parent.addChild(plate);
    // The name starts one plate height below the origin of the parent. With a height of 40 and a
    // rise of 120 it ends at −80, and only then does the fade begin, which returns the plate to
    // the pool.
    plate.pos(0, plate.getHeight());
    plate.findRoom(plate.y - this.tweenH);
    const fade = () => Tween.to(plate, { alpha: 0 }, 1000, null, () => m.gPoolMgr.free(plate));
    Tween.to(plate, { y: plate.y - this.tweenH }, 1000, Ease.circOut, fade, 100);
  }

  // ── Parts ──

  private showPanel(hud: RoleHudComp, isShown: boolean): void {
    hud.isShowFighterStated = isShown;
    this.ui.fightStatBox.visible = isShown;
  }

  /** If a dead fighter's bar still shows HP, shows the remainder as a last hit. */
  private showLastHurt(hp: number, info: FighterUIInfo): void {
    // Waits until the queue is empty, so queued hits show their own numbers first. With a real HP
    // of 0 and 30 still displayed, it adds a hit of −30 and sets the display to 0, which lets
    // updateStat go on to the death signal.
    if (hp > 0 || info.now_ui_hp <= 0 || info.hurtQueue.length > 0) return;
    info.nowHurtInfos.push({ hurt: -info.now_ui_hp });
    info.now_ui_hp = 0;
  }

  /**
   * Filtering builds a new array, so callers can free plates inside the loop without disturbing
   * it.
   */
  get skillNames(): SkillNameBox[] {
    return this.ui.children.filter((child) => child instanceof SkillNameBox);
  }

  /** In a crowd, the empty bars and the skill names of the dead would cover the living. */
  private fadeBars(isAlive: boolean): void {
    const { fightStatBox } = this.ui;
    // A running fade would otherwise go on lowering the alpha of a fighter that is alive again.
    Tween.clearAll(fightStatBox);
    if (isAlive) {
      fightStatBox.alpha = 1;
      return;
    }
    Tween.to(fightStatBox, { alpha: 0 }, FADE_MS);
    for (const plate of this.skillNames) {
      Tween.clearAll(plate);
      Tween.to(plate, { alpha: 0 }, FADE_MS, null, () => m.gPoolMgr.free(plate));
    }
  }

  /** A full power bar glows. */
  private showFull(isFull: boolean): void {
    const { fullEf } = this;
    // The node's visibility doubles as the state, so repeated calls with a full bar do not restart
    // the blinking.
    if (fullEf.visible === isFull) return;
    fullEf.visible = isFull;
    fullEf.alpha = 1;
    Tween.clearAll(fullEf);
    if (isFull) this.blink(0.5);
  }

  /**
   * Each tween starts the opposite one when it ends: 0.5, then 1, then 0.5 again. It stops only
   * when showFull clears the tweens of the node.
   */
  private blink(alpha: number): void {
    Tween.to(this.fullEf, { alpha }, BLINK_MS, null, () => this.blink(alpha === 1 ? 0.5 : 1));
  }
}

function freeSkillName(plate: SkillNameBox): void {
  Tween.clearAll(plate);
  m.gPoolMgr.free(plate);
}

/**
 * Adapts a HUD to the shape that spreadNames moves. The getters read the nodes on each access, so
 * one object serves the view for its whole life in the pool.
 */
function barsOf(hud: BaseRoleHud): Named {
  return {
    get nameArea() {
      const { ui } = hud;
      const { x, y, width, height, visible, alpha } = ui.fightStatBox;
      // A box that is fading counts as gone at once, so neighbours need not make room for it.
      if (!ui.visible || !visible || alpha < 1) return undefined;
      return { left: ui.x + x, right: ui.x + x + width, top: ui.y + y, bottom: ui.y + y + height };
    },
    get lift() {
      // The lift is kept in the pivot, which shifts the drawing but leaves x and y alone. nameArea
      // therefore stays the unlifted area, and lifts do not add up from frame to frame.
      return hud.ui.fightStatBox.pivotY;
    },
    set lift(points) {
      hud.ui.fightStatBox.pivotY = points;
    },
  };
}

/**
 * Clamps to 0 to 1 and returns 0 when the maximum is not positive: 150 of 100 gives 1, −5 of 100
 * gives 0, and 10 of 0 gives 0.
 */
const shareOf = (now: number, max: number): number => (max > 0 ? Math.min(1, Math.max(0, now / max)) : 0);
