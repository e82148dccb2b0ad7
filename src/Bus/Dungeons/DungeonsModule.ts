import { BagItemType } from '#src/Bus/Bag/bagTypes';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { ECopy } from '#src/Bus/Main/playerTypes';
import type { InspireRecord, TimesRecord } from '#src/Bus/Vip/vipTypes';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { refetchLater } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { type Pt_war_command, type Sc_10190010, TowerMsg } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { ClimbRequests } from './ClimbRequests';
import { DungeonsBattle } from './DungeonsBattle';
import { DungeonsMain } from './DungeonsMain';
import { DungeonsPopup } from './DungeonsPopup';
import type { ClimbPopupType, ClimbRecords } from './dungeonsTypes';

declare global {
  interface Modules {
    dungons: DungeonsModule;
  }
}

/** Row of `cfg_uiview`. */
const VIEW_ID: ViewId = 391802;
const PAGE = 'DungeonsMain';
/** `lv_type` of the last level of a tier. */
const REWARD_LEVEL = 2;

const isTicket = (itemId: number): boolean => m.st.GetItemData(itemId)?.type === BagItemType.challenge;
const levelRow = (id: number) => m.st.table.cfg_instanceTower.row(id);

/** The tower, which heroes climb level by level. The server simulates each level and sends its report. */
@Injectable(moduleInjector)
export class DungeonsModule extends Module {
  static override readonly _name = 'dungons';

  /** The setting for buying inspires automatically when a climb starts. */
  autoInspire: InspireRecord | undefined;
  /** The panel that the popup shows. */
  popupType: ClimbPopupType | undefined;
  /** The climb that the current login has reported while one was on screen. */
  private running: Sc_10190010 | undefined;
  private readonly requests = new ClimbRequests();

  override afterStart(): void {
    for (const view of [DungeonsMain, DungeonsBattle, DungeonsPopup]) m.uiMgr.registUI(view);
    onceOpened(VIEW_ID, this.onFuncOpen);
  }

  readonly onFuncOpen = (): void => {
    addPage(DungeonsMain, VIEW_ID, { dot: this.displayRedDot });
    refetchLater(this.refetch, this);
    // A ticket that is used from the bag adds a challenge.
    m.bag_m.item_num_change.add(([kinds]) => void (kinds.some(isTicket) && this.refetch()));
  };

  private async refetch(): Promise<void> {
    await this.requests.askCounts();
    m.uiMgr.shownUI(DungeonsMain)?.showCounts();
  }

  // ── The page ──

  readonly showPanel = (): Promise<void> => m.common_tab.showETabViewByType(PAGE, PAGE);
  readonly hidePanel = (): void => m.common_tab.hideETabView();
  readonly displayRedDot = this.requests.displayRedDot;
  readonly popupBuyDialog = this.requests.popupBuyDialog;

  // ── Requests ──

  readonly send_ChallengeNum = this.requests.send_ChallengeNum;
  readonly send_BoughtdNum = this.requests.send_BoughtdNum;
  readonly send_BuyChallenge = this.requests.send_BuyChallenge;
  readonly send_EnterBattle = this.requests.send_EnterBattle;
  readonly send_Battle_Normal = this.requests.send_Battle_Normal;
  readonly send_Recive_Normal = this.requests.send_Recive_Normal;
  readonly send_Battle_Reward = this.requests.send_Battle_Reward;
  readonly send_Recive_Reward = this.requests.send_Recive_Reward;
  readonly send_Inspire = this.requests.send_Inspire;
  readonly dropKills = this.requests.dropKills;
  readonly send_Exit = this.requests.send_Exit;

  /** Listens for a climb that was running at login, and resumes it once the game is ready. */
  readonly receive_Disconnect = (): void => {
    onPush(TowerMsg.resumed, (running) => this.goOn(running));
    m.gEventMgr.on(RECONNECTED_EVENT, this.followClimb, this);
  };

  private goOn(running: Sc_10190010): void {
    const row = levelRow(running.instance_id);
    if (!row || m.netMgr.isWaiting(TowerMsg.start, TowerMsg.leave)) return;
    if (m.uiMgr.isShowing(DungeonsBattle)) this.running = running;
    else
      m.YMain.resumeFight(
        async () => (await this.fetchClimb(running)) && Boolean(await m.uiMgr.showUI('DungeonsBattle')),
      );
  }

  private async fetchClimb({ instance_id, war_command }: Sc_10190010): Promise<boolean> {
    if (!(await this.requests.resumeClimb(levelRow(instance_id)!.instance_tier))) return false;
    this.requests.battleCommand = war_command ?? undefined;
    return true;
  }

  /**
   * Closes the climb on screen if it has ended without this page, or moves on to the level that another device has
   * reached. A climb that is already ending closes as usual.
   */
  private followClimb(): void {
    const { running } = this;
    this.running = undefined;
    const view = m.uiMgr.shownUI(DungeonsBattle);
    if (!view || this.reward.is_over || view.isExitBattle) return;
    const follow = (): void => {
      if (!running) m.uiMgr.hideUI(DungeonsBattle);
      else if (running.instance_id !== this.battle.instance_id) void view.changeLevel(() => this.fetchClimb(running));
    };
    // Only the reply tells whether this page has settled the level, or another device.
    if (m.netMgr.isWaiting(TowerMsg.settleFloor, TowerMsg.settleRewardFloor)) view.onSettledElsewhere = follow;
    else follow();
  }

  // ── The climb ──

  get challenge(): ClimbRecords['challenge'] {
    return this.requests.records.challenge;
  }
  get battle(): ClimbRecords['battle'] {
    return this.requests.records.battle;
  }
  /** Number of challenges that the climb uses. */
  get times(): number {
    return this.battle.times || m.vip.getTimesChallengeStatus(ECopy.Dungeons) || 1;
  }
  get reward(): ClimbRecords['reward'] {
    return this.requests.records.reward;
  }
  get buffer(): ClimbRecords['buffer'] {
    return this.requests.records.buffer;
  }
  get battleCommand(): Pt_war_command | undefined {
    return this.requests.battleCommand;
  }
  readonly clearBatterCommand = this.requests.clearBatterCommand;
  get timesChanges(): TimesRecord | undefined {
    return this.requests.timesChanges;
  }
  set timesChanges(record: TimesRecord | undefined) {
    this.requests.timesChanges = record;
  }
  set inspireEvent(listener: (() => void) | undefined) {
    this.requests.inspireEvent = listener;
  }

  readonly addExp = (exp: number): void => {
    this.reward.total_exp += exp;
  };
  /** The climb's experience, abbreviated. */
  get exp(): string {
    return m.st.convertUnit(this.reward.total_exp);
  }
  /** Number of the last cleared level. */
  get passNum(): number {
    return levelRow(this.battle.instance_id - 1)?.instance_lv ?? 0;
  }
  get isNormalPass(): boolean {
    return (levelRow(this.battle.instance_id)?.lv_type ?? 0) < REWARD_LEVEL;
  }
}
