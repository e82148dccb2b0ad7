/*
 * Gives the rest of the game one object for world bosses, reached as `m.wboss_m`. It keeps the
 * selection, the shown drops and the page's open state itself, and passes table rows, server
 * state, the fight and the safe zone on to helper objects. Selecting the tab fetches the bosses
 * the first time, starts the poll and shows the page; leaving the tab stops the poll. The boss
 * list writes the selected row and its drops here, and the reward popup is filled from them.
 */
import { setCaptions, showHealth } from '#src/Bus/BossCommon/BossRivals';
import { bossCopyType } from '#src/Bus/BossCommon/bossCommonTypes';
import { updateBossInfoHud } from '#src/Bus/BossCommon/fieldBosses';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import type { InspireRecord } from '#src/Bus/Vip/vipTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { SUCCESS } from '#src/framework/network/replies';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import type { Id, Pt_OneBossMsg, Pt_RoleBaseInfo } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { showRefusal } from '#src/ui/tips/refusals';
import { BossStates } from './BossStates';
import { BossTiers, type WorldBossRow } from './BossTiers';
import { type Dropout, geneOf } from './dropout';
import { WorldBossAwardTip } from './WorldBossAwardTip';
import { WorldBossFight } from './WorldBossFight';
import { WorldBossListUIView } from './WorldBossListUIView';
import { WorldBossProxy } from './WorldBossProxy';
import { WorldBossSafeZone } from './WorldBossSafeZone';
import { WorldBossUIView } from './WorldBossUIView';

declare global {
  interface Modules {
    wboss_m: WorldBossCopyModule;
  }
}

/** Row of `cfg_uiview`. */
const VIEW_ID: ViewId = 391101;
const PAGE = 'WorldBossUIView';

/** Bosses that all players share. The player who owns a boss when it dies gets its drops. */
@Injectable(moduleInjector)
export class WorldBossCopyModule extends Module {
  static override readonly _name = 'wboss_m';

  /** The selected page and row. */
  wbPageIndex = 0;
  /**
   * Index within the page, not a copy id. It is −1 after a request for a boss that the page
   * doesn't have.
   */
  wbSelectedIndex = 0;
  /** The drops of the selected boss. */
  dropoutDetails: Dropout = [[], []];
  /** The copy that was last selected, tapped or entered. */
  cur_copy_id: number | undefined;
  autoInspire: InspireRecord | undefined;
  listenInited = false;
  /** Whether the page was opened for a specific boss. */
  private isBossChosen = false;
  /** Whether the page's tab is selected. */
  private isPageWanted = false;

  /**
   * Field order matters: initialisers run from top to bottom, so the proxy must exist before the
   * fight and the safe zone receive it, and the helpers before the fields below copy their
   * members.
   */
  readonly proxy = new WorldBossProxy();
  private readonly tiers = new BossTiers();
  private readonly states = new BossStates();
  private readonly fight = new WorldBossFight(this.proxy);
  private readonly safeZone = new WorldBossSafeZone(this.proxy);

  override afterStart(): void {
    onceOpened(VIEW_ID, this.onFuncOpen, this);
  }

  // ── The bosses ──

  readonly initWbData = this.tiers.initWbData;
  /**
   * These are arrow functions in the helper, so they keep it as `this` when called through the
   * module.
   */
  readonly findFirstOpenInd = this.tiers.findFirstOpenInd;
  readonly getCopyInd = this.tiers.getCopyInd;
  /**
   * The arrays can be shared by reference because `initWbData` pushes into them and doesn't
   * replace them.
   */
  readonly worldSort = this.tiers.worldSort;
  readonly safe_ids = this.tiers.safe_ids;

  /**
   * A getter is needed here and for `wbData`: `initWbData` assigns a new map and a new page array,
   * so a reference taken at construction would go stale.
   */
  get worldBossMap(): ReadonlyMap<string, WorldBossRow> | undefined {
    return this.tiers.worldBossMap;
  }
  get wbData(): readonly (readonly WorldBossRow[])[] {
    return this.tiers.wbData;
  }
  get wbMaxPlVal(): number {
    return this.tiers.wbMaxPlVal;
  }

  // ── Boss state ──

  readonly onBossInfoUpdate = this.states.onBossInfoUpdate;
  /**
   * The map is cleared and refilled in place when a boss list arrives, so this reference stays
   * current.
   */
  readonly wbInfoListMap = this.states.wbInfoListMap;
  readonly startListenWorldBossInfo = this.states.startListenWorldBossInfo;
  readonly offListenWorldBossInfo = this.states.offListenWorldBossInfo;
  readonly getWbInfo = this.states.getWbInfo;
  readonly setAllWBMap = this.states.setAllWBMap;
  readonly getAllWBMapOneData = this.states.getAllWBMapOneData;
  readonly refreshMainButton = this.states.refreshMainButton;
  readonly dotFunc = this.states.dotFunc;
  readonly isPLfull = this.states.isPLfull;
  readonly isCD = this.states.isCD;
  readonly isCanEnter = this.states.isCanEnter;
  readonly focusOn = this.states.focusOn;
  readonly showWbLogUI = this.states.showWbLogUI;

  /** The player's fatigue. */
  get wbPlVal(): number {
    return this.states.wbPlVal;
  }

  // ── The page ──

  onFuncOpen(): void {
    addPage(WorldBossUIView, {
      title: m.st.getLanguage(LanguageId.WORLD_BOSS),
      icon: 'uiRes/common-tabs-icon/icon_sys_shijieboss.png',
      window: bossCopyType,
      dot: () => this.dotFunc(),
      onSelect: this._getInfoAndShowView,
      onUnSelect: this.hideWBUIView,
      onClickBackBtn: this.hideWBUIView,
    });
    keepFresh(this.refreshMainButton);
  }

  /**
   * Runs when the page's tab is selected. A plain selection starts at the first tier; one prepared
   * by `showWbossBySerIndex` keeps its page and row, but only once, because the flag is cleared
   * here.
   */
  readonly _getInfoAndShowView = async (): Promise<void> => {
    this.isPageWanted = true;
    if (!this.isBossChosen) {
      this.wbPageIndex = 0;
      this.wbSelectedIndex = this.findFirstOpenInd(0) ?? 0;
    }
    this.isBossChosen = false;
    if (!this.listenInited) {
      // Set before the request, so selecting the tab again during it doesn't fetch here a second
      // time.
      this.listenInited = true;
      const code = await this.getWbInfo();
      if (code !== SUCCESS) {
        ELog.e(`【世界boss】${m.netMgr.getErrByCode(code) ?? ''}`);
        return;
      }
      m.main_m.updateBtnById(MainButton.worldBoss);
      // The tab may have been left during the request. `hideWBUIView` has then already stopped the
      // timer, and starting the poll now would leave it running without a page.
      if (!this.isPageWanted) return;
    }
    this.startListenWorldBossInfo();
    await m.uiMgr.showUI(WorldBossUIView, LoadingUIViewV2);
  };

  readonly hideWBUIView = (): void => {
    // Clearing the flag also stops an opening that still waits for its first reply.
    this.isPageWanted = false;
    this.offListenWorldBossInfo();
    m.uiMgr.hideUI(WorldBossUIView);
  };

  readonly showWBossUIView = (): Promise<void> => m.common_tab.showETabViewByType(bossCopyType, PAGE);

  /** Opens the page of a tier at one of its bosses. */
  readonly showWbossBySerIndex = async (pageIndex = 0, copyId?: number): Promise<void> => {
    // No copy id means the first row. An id that isn't in the tier brings up a refusal and gives
    // −1, so the page still opens but without a valid row.
    const index = copyId === undefined ? 0 : this.getCopyInd(pageIndex, copyId);
    if (index === undefined) showRefusal('BOSS不存在');
    this.wbSelectedIndex = index ?? -1;
    this.wbPageIndex = pageIndex;
    const page = m.uiMgr.shownUI(WorldBossUIView);
    // Must be set before the tab opens, since `_getInfoAndShowView` would otherwise reset the
    // selection. A page that is already shown is redrawn directly and needs no flag.
    this.isBossChosen = !page;
    if (page) page.drawPage();
    else await this.showWBossUIView();
  };

  readonly WorldBossListPop = (): void => void m.uiMgr.showUI(WorldBossListUIView);

  readonly showBossRewardUI = async (): Promise<void> => {
    const [items, genes] = this.dropoutDetails;
    // The board stores each item as an array of id and number; a missing value becomes 0.
    const goodsList = items.map(([base_id = 0, num = 0]) => ({ base_id, num }));
    await m.uiMgr.showAndUpdateUI(WorldBossAwardTip, { goodsList, geneList: genes.map(geneOf), closeCb: () => {} });
  };

  // ── The safe zone ──

  readonly updateBossInfoHud = updateBossInfoHud;
  readonly maincityEntrySafeZone = this.safeZone.maincityEntrySafeZone;
  readonly goSafeZoneData = this.safeZone.goSafeZoneData;
  readonly WBExitSafeZone = this.safeZone.WBExitSafeZone;
  readonly initListenEvent = this.safeZone.initListenEvent;
  readonly removeEventListen = this.safeZone.removeEventListen;
  readonly onClickWBoss = this.safeZone.onClickWBoss;
  readonly gotoWorldBoss = this.safeZone.gotoWorldBoss;
  readonly onReLinkWB = this.safeZone.onReLinkWB;

  /** Listens for the respawn of bosses that the player follows. */
  readonly WBRelifeListen = (): void => {
    // The callback opens the page at the respawned boss. Tiers count from 1 and pages from 0, so
    // tier 2 opens page 1; a boss without a tier opens nothing.
    this.proxy.WBRelifeListenProto(({ fuben_id, fuben_type }) => {
      void m.bossCommon_m.addOneBossRelifeUI(fuben_id, fuben_type, () => {
        const tier = m.st.getBossWorldSer_num(fuben_id);
        if (tier) void this.showWbossBySerIndex(tier - 1, fuben_id);
      });
    });
  };

  // ── The fight ──

  readonly enteryWorldBossBattle = this.fight.enteryWorldBossBattle;
  readonly showBattleUI = this.fight.showBattleUI;
  readonly hideBattleUI = this.fight.hideBattleUI;
  readonly showBossDetail = this.fight.showBossDetail;
  readonly listenAll = this.fight.listenAll;
  readonly offListen = this.fight.offListen;
  readonly WBSufferPKOrEnd = this.fight.WBSufferPKOrEnd;
  readonly WBWarAd = this.fight.WBWarAd;
  readonly WBDead = this.fight.WBDead;
  readonly WBDeadListen = this.fight.WBDeadListen;
  readonly WBDropItemListen = this.fight.WBDropItemListen;
  readonly updateBossHp = this.fight.updateBossHp;
  readonly setWBBoss = this.fight.setWBBoss;
  readonly dataClear = this.fight.dataClear;
  /**
   * Some names differ from the helper's: in the fight, look for `showInspire`, `inspire`,
   * `revive`, `exit` and `attack`.
   */
  readonly WBInspireInfo = this.fight.showInspire;
  readonly WBInspire = this.fight.inspire;
  readonly inspireAsOrdered = this.fight.inspireAsOrdered;
  readonly WBMeSelRelife = this.fight.revive;
  readonly WBExit = this.fight.exit;

  get ser_num(): number | undefined {
    return this.fight.ser_num;
  }
  /** Row of the boss that is fought. */
  get BW_tabData(): WorldBossRow | undefined {
    return this.fight.BW_tabData;
  }
  /**
   * Writes through to the fight, so the module holds no second copy of the row that could differ.
   */
  set BW_tabData(row: WorldBossRow | undefined) {
    this.fight.BW_tabData = row;
  }
  get wb_boss(): Pt_OneBossMsg | undefined {
    return this.fight.wb_boss;
  }

  // ── Players in the fight ──

  readonly setCaptions = setCaptions;
  readonly setAllPlyer = this.fight.setAllPlyer;
  readonly setMeHp = showHealth;
  readonly WBDoPK = this.fight.attack;
  readonly getOwnerHPAdd = this.fight.getOwnerHPAdd;
  readonly ifIAmOwer = this.fight.ifIAmOwer;
  readonly getRivalsLen = this.fight.getRivalsLen;
  readonly getPly = this.fight.rivals.getPly;
  readonly getFirstRole = this.fight.rivals.getFirstRole;
  readonly ifAttackerOrAttackee = this.fight.rivals.ifAttackerOrAttackee;
  /**
   * Read once at construction, so this stays current only as long as the rivals helper changes the
   * map in place instead of assigning a new one.
   */
  readonly wb_rivals: ReadonlyMap<Id, Pt_RoleBaseInfo> = this.fight.rivals.rivals;

  /**
   * Owner, attacker and attackee are looked up on each access, so a replaced value is seen at
   * once.
   */
  get wb_owner(): Pt_RoleBaseInfo | undefined {
    return this.fight.rivals.owner;
  }
  get attacker(): Id | undefined {
    return this.fight.rivals.attacker;
  }
  get attackee(): Id | undefined {
    return this.fight.rivals.attackee;
  }
}
