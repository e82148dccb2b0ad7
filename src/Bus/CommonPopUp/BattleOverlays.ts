import { set } from '#engine';
import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { CampType, EAFCompType } from '#src/ecs/core';
import { BaseRoleHud } from '#src/ecs/hud/BaseRoleHud';
import { fetchMap } from '#src/map/fetchMap';
import { BigSkillEffectView, type CutIn, cutInTimes } from './BigSkillEffectView';
import { CountDownView } from './CountDownView';
import { TransmitUIView } from './TransmitUIView';

/** Hero image names, indexed by class. */
const heroes = ['', 'zhanshi', 'zhaohuanshi', 'cike', 'quanshou', 'kongzhi', 'yiliao', 'nvqiang', 'fashi'];
const CUT_IN_GAP_MS = 1000;

const heroUrl = (heroClass: number): string =>
  heroes[heroClass] ? `uiRes/skill_hero_body/skill_${heroes[heroClass]}.png` : '';

/** Full-screen overlays used in fights. */
export class BattleOverlays {
  private lastCutIn = Number.NEGATIVE_INFINITY;
  private lastHero = '';

  /**
   * Starts the countdown, which always takes four seconds. If one is already running, only its callback is replaced.
   */
  readonly startTweenCountDownTime = async (
    onOver?: (() => void) | null,
    _time?: number,
    type = 'default',
  ): Promise<void> => {
    await showOrGoOn(CountDownView, onOver, { type, onOver });
  };

  /**
   * Plays a skill cut-in. It is skipped, along with its callback, during the idle fight or too soon after another one.
   */
  readonly startTweenBigSkillTime = async (
    onOver: (() => void) | null | undefined,
    heroClass: number,
    nameUrl: string | undefined,
    campType: number,
    type = 'default',
  ): Promise<void> => {
    if (m.main_m.curViewState === MainViewState.FIELD) return;
    await this.cutIn({ type, heroUrl: heroUrl(heroClass), nameUrl, campType, onOver });
  };

  /** Resolves when the door has closed, so that the change of scene behind it is not seen. The next map loads meanwhile. */
  readonly showTransmitDoor = async (mapId?: number): Promise<void> => {
    if (mapId) void fetchMap(mapId);
    const door = m.uiMgr.shownUI(TransmitUIView) ?? (await m.uiMgr.showUI(TransmitUIView));
    await door?.whenClosed();
  };

  /** Keeps the door closed until the change of scene has ended. Returns the change. */
  readonly holdTransmitDoor = <Result>(change: Promise<Result>): Promise<Result> => {
    m.uiMgr.shownUI(TransmitUIView)?.holdFor(change);
    return change;
  };

  /** Console helper for tuning the cut-in's timing. */
  readonly startTweenTest = async (
    _modelId: number,
    nameUrl: string,
    campType: number,
    startIn = cutInTimes.startIn,
    startTime = cutInTimes.startTime,
    _fadeOut?: number,
    fadeTime = cutInTimes.fadeTime,
    _nameStartIn?: number,
    nameStartTime = cutInTimes.nameStartTime,
    _nameFadeOut?: number,
    nameFadeTime = cutInTimes.nameFadeTime,
  ): Promise<void> => {
    set(cutInTimes, { startIn, startTime, fadeTime, nameStartTime, nameFadeTime });
    await this.cutIn({ type: 'default', heroUrl: this.lastHero, nameUrl, campType });
  };

  /** Console helper for tuning how high skill names rise. */
  readonly skillNameTest = (height: number): void => {
    for (const entity of m.ecsCtrl.getSelfTeam()) {
      const view = entity[EAFCompType.RoleHUDComp]?.uiCtrl;
      const isOwn = entity[EAFCompType.Fighter]?.campType === CampType.Own;
      if (isOwn && view instanceof BaseRoleHud) view.floatSkillName('啊啊啊啊', 3, height);
    }
  };

  private async cutIn(cutIn: CutIn): Promise<void> {
    const now = performance.now();
    if (now - this.lastCutIn < CUT_IN_GAP_MS || m.uiMgr.isShowing(BigSkillEffectView)) return;
    this.lastCutIn = now;
    this.lastHero = cutIn.heroUrl;
    await m.uiMgr.showAndUpdateUI(BigSkillEffectView, cutIn);
  }
}
