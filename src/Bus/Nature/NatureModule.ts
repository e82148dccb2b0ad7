/*
 * Ties the talent feature together: it registers the views, starts the refreshes and offers the
 * functions of `HeroTalents` to the rest of the program. A refresh has two delayed stages.
 * `checkRed` waits and refetches stones and talents, and their replies call `onHeroDotUpdate`,
 * which waits again and then recomputes the red dots. The model calls back through `m.nature_m`,
 * so requests rely on this module being registered.
 */
import { timer } from '#engine';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { HeroTalents } from './HeroTalents';
import { NatureModel } from './NatureModel';
import { natureViews } from './natureViews';
import { NATURE_VIEW_ID, NATURE_WINDOW, NaturePage, registerNatureWindow } from './natureWindow';
import { TalentDots } from './TalentDots';

declare global {
  interface Modules {
    nature_m: NatureModule;
  }
}

const REFRESH_AFTER = 2000;
/**
 * The replies for stones and talents each ask for new dots. If they arrive within this delay of
 * each other, the dots are computed once.
 */
const DOTS_AFTER = 1000;

/** Talents: each hero has a tree of them, and some take a stone, a condition or an effect. */
@Injectable(moduleInjector)
export class NatureModule extends Module {
  static override readonly _name = 'nature_m';

  /**
   * The order of these fields matters: `talents` needs the model, `dots` needs both, and the
   * forwarded functions further down read `this.talents` while the module is being constructed.
   */
  readonly model = new NatureModel();
  private readonly talents = new HeroTalents(this.model);
  private readonly dots = new TalentDots(this.model, this.talents);

  initModule(): void {
    for (const view of natureViews) m.uiMgr.registUI(view);
    whenOpen(NATURE_VIEW_ID, this.begin, this);
  }

  private begin(): void {
    registerNatureWindow();
    // Schedules the first load. Later ones follow when a hero is upgraded or added, through the
    // same timer.
    this.checkRed();
    m.role_m.onRoleUpGrade.add(this.checkRed, this);
    m.role_m.onRoleAdd.add(this.checkRed, this);
  }

  readonly showNatureView = (): Promise<void> => m.common_tab.showETabViewByType(NATURE_WINDOW, NaturePage.talents);
  /**
   * Reads the result of the last `TalentDots.update`, so a change in the talents shows here only
   * after the next one.
   */
  readonly showNatureDot = (): boolean => this.model.dotHeros.length > 0;

  // ── Debounced refresh ──

  /** Schedules a debounced refetch of stones and talents. */
  readonly checkRed = (): void => restart(REFRESH_AFTER, this.refresh);
  readonly onHeroDotUpdate = (): void => restart(DOTS_AFTER, this.dots.update);

  private readonly refresh = (): void => {
    void this.model.bagReq();
    void this.model.getMsg();
  };

  // ── Talents ──

  readonly getTalentInfo = this.talents.getTalentInfo;
  /**
   * These properties hold the functions themselves, detached from `talents`. A function forwarded
   * this way must not depend on the object it is called on, which here would be the module.
   */
  readonly getTalentPoint = this.talents.getTalentPoint;
  readonly getTalentTreeInfo = this.talents.getTalentTreeInfo;
  readonly getTalentTotalPoint = this.talents.getTalentTotalPoint;
  readonly nextLevel = this.talents.nextLevel;
  readonly canLearn = this.talents.canLearn;

  // ── Conditions and effects ──

  readonly getSkillSelected = this.talents.getSkillSelected;
  readonly getTriggerCondId = this.talents.getTriggerCondId;
  readonly getTriggerCond = this.talents.getTriggerCond;
  readonly conditionsOf = this.talents.conditionsOf;
  readonly effectsOf = this.talents.effectsOf;

  // ── Stones ──

  readonly getTalentGem = this.talents.getTalentGem;
  readonly isEqpGem = this.talents.isEqpGem;
  readonly getEquipSuitNum = this.talents.getEquipSuitNum;
  readonly getGemInBag = this.talents.getGemInBag;
  readonly getGemNumInBag = this.talents.getGemNumInBag;
  readonly fittingGems = this.talents.fittingGems;
  readonly lacksGem = this.talents.lacksGem;
}

/**
 * Restarts the wait on each call, so only the last call of a burst takes effect: calls at 0 and
 * 1500 with a delay of 2000 run once, at 3500. The function is its own key in the timer, so
 * callers must pass the same function object each time. A new arrow function would not cancel the
 * earlier wait.
 */
function restart(ms: number, run: () => void): void {
  timer.clear(run, run);
  timer.once(ms, run, run);
}
