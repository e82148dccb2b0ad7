/*
 * Joins the boss list, the fight and the safe zone into the one module reached as m.RadJungle_m.
 * The three parts hold no references to each other and call across through this module: the fight
 * writes rb_radNum here, for instance, and the value lands in the safe zone. Functions and Maps
 * are taken over once as fields, while values that get replaced go through getters so that reads
 * stay current. endFight() is the common teardown for returning to the safe zone and for leaving
 * the jungle.
 */
import { setCaptions } from '#src/Bus/BossCommon/BossRivals';
import type { Pair } from '#src/config/rows/Row';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { refetchLater } from '#src/framework/network/keepFresh';
import type { Id, Pt_RadBossMsg, Pt_RoleRadInfo } from '#src/proto';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { BossDetailPopUIView } from './BossDetailPopUIView';
import { JungleBosses, type JungleRow } from './JungleBosses';
import { JungleFight } from './JungleFight';
import { JungleSafeZone } from './JungleSafeZone';
import { RadiationJungleUIView } from './RadiationJungleUIView';
import { RadJungleBattleUIView } from './RadJungleBattleUIView';

declare global {
  interface Modules {
    RadJungle_m: RadJungleModule;
  }
}

const TAB_TYPE = 'RadJungle';
const PAGE = 'RadiationJungleUIView';

/** The radiation jungle: players compete for its bosses until they reach their radiation limit. */
@Injectable(moduleInjector)
export class RadJungleModule extends Module {
  static override readonly _name = 'RadJungle_m';

  /**
   * The parts have to stay above the fields that copy from them, because class fields are
   * initialized in order. Their constructors cannot use m.RadJungle_m yet.
   */
  private readonly bosses = new JungleBosses();
  private readonly fight = new JungleFight();
  private readonly safeZone = new JungleSafeZone();

  override afterStart(): void {
    for (const view of [RadJungleBattleUIView, BossDetailPopUIView]) m.uiMgr.registUI(view);
    addPage(RadiationJungleUIView, {
      title: '辐射丛林',
      icon: systemIcon('fusheconglin'),
      window: TAB_TYPE,
      coins: [],
    });
    // refetch is an ordinary method, so its `this` is handed over separately.
    refetchLater(this.refetch, this);
  }

  private async refetch(): Promise<void> {
    // If the tables were never read, nothing has used the jungle's data yet, and getEntryNum()
    // would read them just for this.
    if (this.needInit) return;
    await this.getEntryNum();
    // The numbers are fetched even when the page is closed; only the redraw depends on it.
    m.uiMgr.shownUI(RadiationJungleUIView)?.showEntries();
  }

  readonly showRadBossView = (): Promise<void> => m.common_tab.showETabViewByType(TAB_TYPE, PAGE);
  /**
   * Undefined until the dot has been set for the first time.
   */
  readonly dotFunc = (): boolean | undefined => this.getIfRadBossDotTips();

  // ── Bosses and entry ──

  readonly RadJungleBossMapInit = this.bosses.RadJungleBossMapInit;
  /**
   * These are arrow functions in JungleBosses, so they keep their own `this` when copied here.
   */
  readonly getClass = this.bosses.getClass;
  readonly getRadBossOneData = this.bosses.getRadBossOneData;
  readonly getCurClassCopyArr = this.bosses.getCurClassCopyArr;
  readonly getAllRBMapOneData = this.bosses.getAllRBMapOneData;
  readonly getEntryNum = this.bosses.getEntryNum;
  readonly getrdInfo = this.bosses.getrdInfo;
  readonly showWbLogUI = this.bosses.showWbLogUI;
  readonly getIfRadBossDotTips = this.bosses.getIfRadBossDotTips;
  /**
   * This and rbInfoListMap are the Maps of JungleBosses, not copies. They must be changed in
   * place, because a new Map there would leave these fields with the old one.
   */
  readonly sortClassArr = this.bosses.sortClassArr;
  readonly rbInfoListMap = this.bosses.rbInfoListMap;

  /**
   * A prototype method needs its own object as `this`, so it is wrapped instead of copied.
   */
  setIfRadBossDotTips(isDotted: boolean): void {
    this.bosses.setIfRadBossDotTips(isDotted);
  }
  get needInit(): boolean {
    return this.bosses.needInit;
  }
  get safe_id(): number | undefined {
    return this.bosses.safe_id;
  }
  /**
   * Reads as 0 until the tables have been loaded.
   */
  get MaxEntryNum(): number {
    return this.bosses.MaxEntryNum ?? 0;
  }
  get max_dead_num(): number | undefined {
    return this.bosses.max_dead_num;
  }
  get canEntryNum(): number {
    return this.bosses.canEntryNum;
  }
  get isFirst(): boolean {
    return this.bosses.isFirst;
  }
  get item_cost(): Pair | readonly [] {
    return this.bosses.item_cost;
  }
  /** Whether the bag holds the cost of the next entry. */
  get isCostMet(): boolean {
    return this.bosses.isCostMet;
  }
  /** The boss class that is currently shown. */
  get curClassId(): string | undefined {
    return this.bosses.curClassId;
  }
  set curClassId(classId: string | undefined) {
    this.bosses.curClassId = classId;
  }

  // ── The safe zone ──

  readonly maincityEntrySafeZone = this.safeZone.maincityEntrySafeZone;
  readonly goSafeZoneData = this.safeZone.goSafeZoneData;
  readonly RBExitSafeZone = this.safeZone.RBExitSafeZone;
  readonly leaveJungle = this.safeZone.leaveJungle;
  readonly initListenEvent = this.safeZone.initListenEvent;
  readonly removeEventListen = this.safeZone.removeEventListen;
  readonly reRadSafeZone = this.safeZone.reRadSafeZone;

  hideScreens(): void {
    this.safeZone.hideScreens();
  }
  /** The player's radiation. */
  get rb_radNum(): number {
    return this.safeZone.rb_radNum;
  }
  /**
   * Written by the fight whenever an update contains the player, and read by canFightOn.
   */
  set rb_radNum(radiation: number) {
    this.safeZone.rb_radNum = radiation;
  }
  /**
   * Has no setter, because only the safe zone decides it: a push sets it, and the next entry from
   * the city resets it.
   */
  get ifRadFull(): boolean {
    return this.safeZone.ifRadFull;
  }
  get canFightOn(): boolean {
    return this.safeZone.canFightOn;
  }

  // ── The fight ──

  readonly RBEntry = this.fight.RBEntry;
  readonly RBExit = this.fight.exit;
  readonly showBattleUI = this.fight.showBattleUI;
  readonly listenInWar = this.fight.listenInWar;
  readonly offInWarListen = this.fight.offInWarListen;
  readonly RBMeSelRelife = this.fight.revive;
  readonly RBInspireInfo = this.fight.showInspire;
  readonly RBInspire = this.fight.inspire;

  /** Hides the fight's screens and removes its listeners. */
  endFight(): void {
    // Cancelled first, so that an entry still waiting for its reply does not go on and refill what
    // clear() empties.
    this.fight.entry.cancel();
    this.offInWarListen();
    this.fight.clear();
    m.bossCommon_m.hideBossHpUI();
    m.common_popUp_m.hideBossInfoDialog();
  }
  /** Copy id of the current boss. */
  get curId(): number | undefined {
    return this.fight.curId;
  }
  /**
   * The safe zone sets the id when the player heads for a boss, before RBEntry runs, and resets it
   * after the return.
   */
  set curId(copyId: number | undefined) {
    this.fight.curId = copyId;
  }
  get rb_boss(): Pt_RadBossMsg | undefined {
    return this.fight.rb_boss;
  }
  /**
   * Also undefined when the table has no row for the copy.
   */
  get tabData(): JungleRow | undefined {
    return this.fight.tabData;
  }

  // ── Players in the fight ──

  readonly setCaptions = setCaptions;
  readonly RBDoPK = this.fight.attack;
  readonly getOwnerHPAdd = this.fight.getOwnerHPAdd;
  readonly setAllPlyer = this.fight.setAllPlyer;
  readonly getPly = this.fight.rivals.getPly;
  readonly getFirstRole = this.fight.rivals.getFirstRole;
  readonly ifAttackerOrAttackee = this.fight.rivals.ifAttackerOrAttackee;
  /**
   * Typed as read-only for readers, but it is the fight's own Map and changes with the players.
   */
  readonly rb_rivals: ReadonlyMap<Id, Pt_RoleRadInfo> = this.fight.rivals.rivals;

  /**
   * Read on each access, since the owner is replaced during a fight and a copied field would go
   * stale.
   */
  get rb_owner(): Pt_RoleRadInfo | undefined {
    return this.fight.rivals.owner;
  }
  get attacker(): Id | undefined {
    return this.fight.rivals.attacker;
  }
  get attackee(): Id | undefined {
    return this.fight.rivals.attackee;
  }
}
