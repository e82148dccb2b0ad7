/*
 * Sits between the server requests, the per-ladder data of the selected hero and the views.
 * Requests replace `MainViewData`, which covers all heroes, and then let the page rebuild itself.
 * Queries about single parts read SuitData instead, which holds just the selected hero. Upgrades
 * and splits don't edit local data: they trigger a refetch. The red dots are computed from
 * `MainViewData` and stored in the module, from where the tabs and the main screen can read them.
 */
import { once, uniq } from 'es-toolkit';
import { MainButton } from '#src/config/buttonIds';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { onPush } from '#src/framework/network/onPush';
import { type Id, type Pt_Role_equip_suit, type Sc_10210006, SuitMsg } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { EquipBuildConst, groupOf, HIGHEST_TIER } from './EquipBuildConst';
import type { EquipBuildMainView } from './EquipBuildMainView';
import { EquipSuitProxy } from './EquipSuitProxy';
import { SuitActiveTip } from './SuitActiveTip';
import { GeneralSuitData, suitDataOf } from './SuitData';
import { SuitLabelTip } from './SuitLabelTip';
import { createAttrTxt, suitScore } from './suitBonus';
import { SuitType, stepOf } from './suitSteps';

/** The general part must be above this tier before the elite one gets a red dot. */
const FIRST_TIER = 1;

/** Holds and changes the suits of all heroes. The page shows one hero at a time. */
export class SuitControl {
  /**
   * Created on first use and then shared, so the page, the dialogs and the module see the same
   * data.
   */
  static readonly getControl = once(() => new SuitControl());

  MainViewData: readonly Pt_Role_equip_suit[] = [];
  /** The hero on the page. */
  SelectJobUid: Id = 0;
  /**
   * The ladder that `findTableIdtemByPartId` uses when its caller names none. The default is read
   * at each call, so it follows later changes.
   */
  CurSuitType = SuitType.GeneralSuit;
  private readonly proxy = new EquipSuitProxy();
  /**
   * Undefined until the page calls `initMainView`. Data can be requested before that, as the red
   * dot check does.
   */
  private page: EquipBuildMainView | undefined;

  readonly listenScoreChange = (onScores: (scores: Sc_10210006) => void): void => void onPush(SuitMsg.scores, onScores);

  initMainView(page: EquipBuildMainView): void {
    this.page = page;
    // The page is stored first, so that the reply finds it and calls its `initData`.
    void this.requestMainViewData();
  }

  // ── Requests ──

  readonly requestMainViewData = async (): Promise<void> => {
    // If the request rejects, the old list stays and the page isn't rebuilt.
    this.MainViewData = await this.proxy.requestMainViewInfo();
    this.page?.initData();
  };

  readonly requestMainViewForRed = async (): Promise<void> => {
    this.MainViewData = await this.proxy.requestMainViewInfo();
    // The dots are updated even when the page was never opened; only the rebuild below depends on
    // the page being shown.
    this.upDateMainCityRedDot();
    if (this.page?.isShow()) this.page.initData();
  };

  readonly requestSuitUpgrade = async (hid: Id, stepId: number): Promise<void> =>
    this.onUpgraded(SuitType.GeneralSuit, await this.proxy.requestSuitUpgrade(hid, stepId));
  readonly requestEliteSuitUpgrade = async (hid: Id, stepId: number): Promise<void> =>
    this.onUpgraded(SuitType.EliteSuit, await this.proxy.requestEliteSuitUpgrade(hid, stepId));

  /**
   * These are fields with arrow functions because EquipPartTipDialog picks one of the two and
   * calls it detached from the control.
   */
  readonly requestSuitSplit = async (hid: Id, stepId: number): Promise<void> =>
    this.onSplit(await this.proxy.requestSuitSplit(hid, stepId));
  readonly requestEliteSuitSplit = async (hid: Id, stepId: number): Promise<void> =>
    this.onSplit(await this.proxy.requestEliteSuitSplit(hid, stepId));

  /**
   * Runs after both kinds of upgrade. An undefined reply ends it before the banner, so nothing is
   * announced or refetched.
   */
  private onUpgraded(kind: SuitType, reply: { readonly parts: number } | undefined): void {
    if (!reply) return;
    SuitActiveTip.Show();
    // The new list is assigned only after an await, so the synchronous check below still counts
    // with the old data.
    void this.requestMainViewData();
    // The data still holds the part's old tier; the new one arrives with the refetch.
    this.checkActiveTip(kind, reply.parts);
  }

  private onSplit(reply: object | undefined): void {
    if (!reply) return;
    Toast.Show('拆解成功！');
    void this.requestMainViewData();
  }

  readonly checkGeneralSuitActiveTip = (stepId: number): void => this.checkActiveTip(SuitType.GeneralSuit, stepId);
  readonly checkEliteSuitActiveTip = (stepId: number): void => this.checkActiveTip(SuitType.EliteSuit, stepId);

  /** Shows a tip if the part activates a bonus of its suit. */
  private checkActiveTip(kind: SuitType, stepId: number): void {
    const step = stepOf(kind, stepId);
    if (!step) return;
    // Adds the upgraded part itself, which the data doesn't count at its new tier yet. With two
    // parts already at tier 3, a third one reaching it gives 3. Calling this after the data has
    // been updated would count the part twice.
    const count = this.getCurLvActivieNum(step.tier, step.part, kind) + 1;
    // Bonuses start at certain counts, so the tip appears only when the new count is exactly one
    // of them.
    if (m.st.getSuitAttr(step.suit)?.activate.includes(count)) {
      SuitLabelTip.Show(`[${step.tier}阶${groupOf(step.part)?.name ?? ''}套装]${count}件属性激活`);
    }
  }

  // ── Queries about the selected hero ──

  /** Returns 0 if the hero has no such part. */
  readonly findTableIdtemByPartId = (partId: number, kind = this.CurSuitType): number =>
    suitDataOf(kind).partOf(partId)?.tableId ?? 0;
  readonly findGradlelvByPartId = (partId: number, kind: SuitType): number =>
    suitDataOf(kind).partOf(partId)?.data.tier ?? 0;
  readonly findGeneralLvByPartId = (partId: number): number => this.findGradlelvByPartId(partId, SuitType.GeneralSuit);

  /** Returns how many parts of the part's group are at exactly this tier. */
  readonly getCurLvActivieNum = (tier: number, partId: number, kind: SuitType): number => {
    // A part outside all groups gives an empty list and so a count of 0.
    const parts = groupOf(partId)?.parts ?? [];
    return suitDataOf(kind).TableData.filter((part) => parts.includes(part.partId) && part.data.tier === tier).length;
  };

  readonly getGeneralPartDotByPartId = (partId: number): boolean =>
    suitDataOf(SuitType.GeneralSuit).partOf(partId)?.redDot ?? false;
  readonly getElitePartDotByPartId = (partId: number): boolean =>
    suitDataOf(SuitType.EliteSuit).partOf(partId)?.redDot ?? false;

  /**
   * Compares exact step ids on the general ladder. One match is enough, and a part that has moved
   * past a listed step no longer matches it.
   */
  readonly isReachUpGradeCondition = (generalSteps: readonly number[]): boolean =>
    generalSteps.some((step) => GeneralSuitData.getBean().HttpData.includes(step));

  /**
   * Pairs each distinct suit with the number of its steps that are in `steps`. A suit made of
   * steps 11, 12 and 13 with owned steps 11, 13 and 25 gives a count of 2; a suit without a record
   * gives 0.
   */
  readonly findActiveSuitData = (suits: readonly number[], steps: readonly number[]): Pair[] =>
    uniq(suits).map((suit) => [
      suit,
      (m.st.getSuitAttr(suit)?.parts ?? []).filter((step) => steps.includes(step)).length,
    ]);

  readonly getSuitScore = (kind: SuitType): number => {
    // Parts at tier 0 aren't activated and must not bring their suit into the sum.
    const owned = suitDataOf(kind).TableData.filter(({ data }) => data.tier > 0);
    const suits = this.findActiveSuitData(
      owned.map(({ data }) => data.suit),
      owned.map(({ tableId }) => tableId),
    );
    // Three parts in suits 7, 7 and 9 add the score of suit 7 with two parts to that of suit 9
    // with one. The repeated suit is counted once.
    return suits.reduce((sum, [suit, count]) => sum + suitScore(suit, count), 0);
  };

  readonly createAttrTxt = createAttrTxt;
  readonly findPartNameByParId = (partId: number): string => EquipBuildConst.PARTS_NAME[partId] ?? '';
  /**
   * Searches the last fetched list, so the result is undefined before the first reply arrives.
   */
  readonly findSuitPartsByHeroId = (hid: Id): Pt_Role_equip_suit | undefined =>
    this.MainViewData.find(({ hero_id }) => hero_id === hid);

  // ── Red dots ──

  readonly isGeneralCanUpGradle = (stepId: number): boolean => holdsFirstCost(SuitType.GeneralSuit, stepId);

  /** `index` is the part's index in the hero's steps, which is the same on both ladders. */
  readonly isEliteCanUpGradle = (stepId: number, index: number, generalSteps: readonly number[]): boolean =>
    holdsFirstCost(SuitType.EliteSuit, stepId) &&
    (stepOf(SuitType.GeneralSuit, generalSteps[index] ?? 0)?.tier ?? 0) > FIRST_TIER;

  /**
   * One upgradable part on either ladder is enough. An elite part also needs its general
   * counterpart at tier 2 or higher, which is why the general steps are passed along.
   */
  readonly checkCanUpGrade = ({ parts, elite_parts }: Pt_Role_equip_suit): boolean =>
    parts.some(this.isGeneralCanUpGradle) ||
    elite_parts.some((step, index) => this.isEliteCanUpGradle(step, index, parts));

  readonly upDateMainCityRedDot = (): void => {
    // The stored dots are written before the views are refreshed, so that the refresh finds the
    // new values.
    this.updateHeroDots();
    m.equipbuild_m.setShowMainCitySuitDot(this.MainViewData.some(this.checkCanUpGrade));
    this.refreshAllViewRedDot();
  };

  updateHeroDots(): void {
    // Writes false as well as true, which clears the dot of a hero who can no longer upgrade.
    for (const suits of this.MainViewData) m.equipbuild_m.setRoleDotForUid(suits.hero_id, this.checkCanUpGrade(suits));
  }

  readonly refreshAllViewRedDot = (): void => {
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.suits);
  };
}

/** The dots on the page ask for the whole cost. */
function holdsFirstCost(kind: SuitType, stepId: number): boolean {
  const step = stepOf(kind, stepId);
  // A part at the highest tier or with an unknown step never gets a dot. Only the first cost entry
  // is checked, so a hero can have a dot while the bag lacks the second material.
  return step !== undefined && step.tier < HIGHEST_TIER && GameUtil.isCostMaterialEnough(step.cost?.slice(0, 1));
}
