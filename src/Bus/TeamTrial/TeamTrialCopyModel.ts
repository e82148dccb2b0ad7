/*
 * Keeps the client's state of one trial layer and exchanges the trial's messages with the server.
 * `initCopy` resets the state from the config tables, `reqStartCopy` marks the layer as started,
 * and pushes then update passes, time and roles until an end push sets `copyEnd`. Pushes are
 * subscribed in `setListener`, so without that call only replies change the state. A request that
 * the server refuses resolves to false.
 */
import { type ChallengeCounts, challengePrice } from '#src/Bus/Common/challengeOffer';
import { ECopy } from '#src/Bus/Main/playerTypes';
import {
  allowsAutoManage,
  gradeOf,
  type TRIAL_ENTER_TYPE,
  TRIAL_PASS_FIGHT_STATE,
  TRIAL_PASS_TYPE,
} from '#src/config/teamTrial';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor, isFine, tell } from '#src/framework/network/replies';
import {
  type Id,
  type Pt_TeamRoleInfo,
  type Pt_TrialDropItem,
  type Pt_TrialLayerUseTime,
  type Pt_war_command,
  type ResData,
  type Sc_10220003,
  type Sc_10220007,
  TrialMsg,
} from '#src/proto';
import { type Award, getAwardItem } from './awards';
import { gradeText, TrialConst } from './TrialConst';

type Layer = Tables['cfg_instanceBossTrials'];

/**
 * Entries are not changed in place: a progress update puts a new object into the map, so a
 * reference kept from earlier goes stale.
 */
export interface PassInfo {
  readonly passItem: Tables['cfg_instanceBossTrialspass'];
  /** The pass's first monster, which is its model on the safe map and its boss. */
  readonly monsterId: number;
  /** Unset for a type that cannot be fought. */
  readonly isBoss: boolean | undefined;
  /** The boss's remaining HP, or the number of enemies killed in other passes. */
  readonly prog: number;
  readonly total: number;
  readonly state: TRIAL_PASS_FIGHT_STATE;
}

export interface LayerAutoInfo {
  readonly layerId: number;
  readonly rule: string;
  readonly icon: string;
  readonly titleImage: string;
  /** The grade that unlocks auto-manage. */
  readonly activeLimit: string;
  readonly isActive: boolean;
}

export interface CountDownInfo {
  readonly useTime: number;
  readonly curRemainTime: number;
  /** Seconds until the grade drops. */
  readonly nextScoreRemainTime: number;
  /**
   * An index into the layer's `layer_time`. Undefined when no grade applies.
   */
  readonly scoreLevel: number | undefined;
  readonly nextScoreLvl: number | undefined;
}

/**
 * Called after the model has stored the data of a push, so a handler can read the new state from
 * the model.
 */
export interface TrialListener {
  onUseTimeUpdate(): void;
  onCopyEnd(hasNext: boolean): void;
  onTeamRoleInfoUpdate(
    hasJustDied: boolean,
    own: Pt_TeamRoleInfo | undefined,
    others: ReadonlyMap<Id, Pt_TeamRoleInfo>,
  ): void;
  onReconnect(): void;
}

/**
 * A type without an entry here yields undefined, which is how `PassInfo.isBoss` comes to be unset.
 */
const bossFlags: Readonly<Record<number, boolean>> = {
  [TRIAL_PASS_TYPE.BOSS]: true,
  [TRIAL_PASS_TYPE.NORMAL]: false,
  [TRIAL_PASS_TYPE.BRUSH]: false,
};
const { UNFIGHTING, END, FULL } = TRIAL_PASS_FIGHT_STATE;

/**
 * Logs a refusal with its error text, so that callers only need to branch on the result. `step` is
 * put in front of that text.
 */
function accepted(reply: { readonly res: ResData }, step = ''): boolean {
  if (!isFine(reply)) ELog.w(`【试炼副本】${step}${m.netMgr.getErrByCode(reply.res.result) ?? ''}`);
  return isFine(reply);
}

/**
 * The literal return type lets a caller log and leave in one statement, `return failed(...)`.
 */
function failed(reason: string): false {
  ELog.e(reason);
  return false;
}

/** The state of the trial's current layer, and all its messages. */
export class TeamTrialCopyModel {
  /**
   * Undefined until the first reply with counts has arrived.
   */
  challengeCountData: (ChallengeCounts & { readonly buy_cost: number }) | undefined;
  curCopyItem: Layer | undefined;
  /** The passes, in the layer's order. */
  readonly passInfoMap = new Map<number, PassInfo>();
  /** 0 on the safe map. */
  curPassId = 0;
  curPassWarData: Pt_war_command | undefined;
  /**
   * Starts as true so that progress and role pushes are ignored until `initCopy` has loaded a
   * layer.
   */
  copyEnd = true;
  isStartedCopy = false;
  isOpenAutoManage = false;
  dropData: readonly Award[] = [];

  private nowUseTime = 0;
  /**
   * Set by the end push and read by `initNextCopy`; 0 means that there is no further layer.
   */
  private nextCopyId = 0;
  /**
   * The player's last known record in this fight. It is kept between pushes to notice the moment
   * of death.
   */
  private selfRoleInfo: Pt_TeamRoleInfo | undefined;
  private readonly layerInfoMap = new Map<number, LayerAutoInfo>();
  private listener: TrialListener | undefined;

  setListener(listener: TrialListener): void {
    this.listener = listener;
    onPush(TrialMsg.ON_DROP_PUSH, (end) => this.onCopyEnd(end));
    // This message is both the reply to `reqStartCopy` and a push with later progress; both go
    // through the same handler.
    onPush(TrialMsg.REQ_START_COPY, (progress) => this.onCopyTaskUpdate(progress));
    onPush(TrialMsg.ON_PLAYER_UPDATE_IN_BOSS, ({ role_list }) => this.onRoles(role_list));
    onPush(TrialMsg.ON_RECONECT, ({ layer_id }) => this.onReconnect(layer_id));
  }

  // ── Challenges ──

  /** A refusal leaves the counts unchanged. */
  async reqStateInfo(): Promise<boolean> {
    const reply = await ask(TrialMsg.REQ_TRIAL_COUNT, { id: 1 });
    if (!accepted(reply)) return false;
    this.setChallengeCountData(reply);
    // While the server does not offer VIP challenges, the stored number is reset to 0.
    const times = reply.is_open_vip_challage ? m.vip.getCurTimesChallenge(ECopy.TeamTrial) : 0;
    m.vip.setTimesChallengeStatus(ECopy.TeamTrial, times);
    return true;
  }

  async reqBuyChallenge(): Promise<boolean> {
    const reply = await askFor(TrialMsg.REQ_BUY_CHALLENGE_COUNT, { id: 1 });
    if (reply) this.setChallengeCountData(reply);
    return reply !== undefined;
  }

  setChallengeCountData({ challenge_num, challenge_total, buy_num, buy_total }: ChallengeCounts): void {
    // The price depends on how many challenges have been bought, so it is worked out again each
    // time new counts arrive, including after a purchase.
    const buy_cost = challengePrice(ECopy.TeamTrial, buy_num);
    this.challengeCountData = { challenge_num, challenge_total, buy_num, buy_total, buy_cost };
  }

  getPreviewAwardItems(): Award[] {
    return (m.st.table.cfg_instance.row(ECopy.TeamTrial)?.award_preview ?? []).flatMap((id) => getAwardItem(id));
  }

  // ── The layer ──

  async reqUseCountEnter(enter_type: TRIAL_ENTER_TYPE): Promise<boolean> {
    const reply = await askFor(TrialMsg.REQ_ENTER_TRIAL, { enter_type });
    // True only if the server let the player in and the layer's tables could also be loaded.
    return reply !== undefined && this.initCopy(reply.layer_id);
  }

  /**
   * Loads a layer from the tables and resets its progress. An unknown id returns before anything
   * is changed. Later failures leave the new layer partly loaded and `copyEnd` as it was, so
   * callers must check the result before they use the layer.
   */
  initCopy(layerId: number): boolean {
    const { cfg_instanceBossTrials, cfg_instanceBossTrialspass } = m.st.table;
    const layer = cfg_instanceBossTrials.row(layerId);
    if (!layer) return failed(`配置表 cfg_instanceBossTrials没有这个副本数据copyId:${layerId}`);
    this.curCopyItem = layer;
    this.passInfoMap.clear();
    this.dropData = [];
    if (!layer.pass_id?.length) return failed(`该副本没有怪物:copyId:${layerId}`);
    for (const id of layer.pass_id) {
      const passItem = cfg_instanceBossTrialspass.row(id);
      if (!passItem) return failed(`没有该关卡数据:copyId:${layerId},passId:${id}`);
      // A pass without a type counts as NONE, which has no flag.
      const isBoss = bossFlags[passItem.target_type ?? TRIAL_PASS_TYPE.NONE];
      // A boss pass starts at 100, the boss's full HP, and other passes at 0 kills: 12 monsters
      // give 0 of 12. The monster is the first id of the first group, or 0 if there is none. The
      // server's first progress replaces `prog`, `total` and `state`.
      this.passInfoMap.set(id, {
        passItem,
        monsterId: passItem.boss_id[0]?.[0] ?? 0,
        isBoss,
        prog: isBoss ? 100 : 0,
        total: passItem.monster_num,
        state: UNFIGHTING,
      });
    }
    this.nowUseTime = 0;
    // Written as a negated comparison so that a missing or non-numeric time also fails, which `<=
    // 0` would let through.
    if (!(layer.pass_time > 0)) return failed(`配置通关限制时间有错，配置表：cfg_instanceBossTrials,CopyId:${layerId}`);
    this.copyEnd = false;
    return true;
  }

  initNextCopy(): boolean {
    // Until the next `reqStartCopy` succeeds, an end push is ignored, so a repeated one cannot end
    // the new layer.
    this.isStartedCopy = false;
    return this.initCopy(this.nextCopyId);
  }

  /** The reply has no result code. It lists no passes if the player is not in a layer. */
  async reqStartCopy(): Promise<boolean> {
    const reply = await ask(TrialMsg.REQ_START_COPY, { id: 1 });
    if (!reply?.msgs.length) return false;
    this.isStartedCopy = true;
    // The reply has the shape of the push, so the shared handler stores it and tells the listener.
    this.onCopyTaskUpdate(reply);
    return true;
  }

  async reqExitTrial(): Promise<boolean> {
    const reply = await ask(TrialMsg.REQ_EXIT_TRIAL, { id: 1 });
    if (!accepted(reply)) return false;
    this.isOpenAutoManage = false;
    // After an exit, the time used becomes the limit of the last grade: a last row with 600 in
    // second place gives 600. Without a layer it is 0.
    this.nowUseTime = this.curCopyItem?.layer_time.at(-1)?.[1] ?? 0;
    this.setDropData(reply.drop_item);
    return true;
  }

  setDropData(drops: readonly Pt_TrialDropItem[]): void {
    this.dropData = drops.flatMap(({ id, num }) => getAwardItem(id, num));
  }

  // ── Grades ──

  getScoreLvByTime(seconds: number): number | undefined {
    // Undefined when no layer is loaded. Otherwise the result serves as an index into
    // `layer_time`.
    return this.curCopyItem && gradeOf(this.curCopyItem, seconds);
  }

  /** Returns the grade required to continue to the next layer. */
  getCopyPassScoreLvlChar(): string {
    // The second number of `layer_condition` is a time in seconds, which is turned into a grade
    // here.
    return gradeText(this.getScoreLvByTime(this.curCopyItem?.layer_condition[1] ?? 0));
  }

  /**
   * Example: with 130 seconds used, a `pass_time` of 900, limits of 120, 300 and 600, and grade 1,
   * the layer has 770 seconds left, the grade drops in 170, and the next grade is 2. In the last
   * grade there is no next one.
   */
  get curCountDownInfo(): CountDownInfo {
    const useTime = this.nowUseTime;
    const { pass_time = 0, layer_time = [] } = this.curCopyItem ?? {};
    const scoreLevel = this.getScoreLvByTime(useTime);
    // Without a grade the index is -1, which finds no row; the limit then falls back to the time
    // used, and the remaining time becomes 0.
    const [, limit = useTime] = layer_time[scoreLevel ?? -1] ?? [];
    return {
      useTime,
      curRemainTime: pass_time - useTime,
      nextScoreRemainTime: limit - useTime,
      scoreLevel,
      nextScoreLvl: scoreLevel !== undefined && layer_time[scoreLevel + 1] ? scoreLevel + 1 : undefined,
    };
  }

  // ── Passes ──

  get curPassInfo(): PassInfo | undefined {
    return this.passInfoMap.get(this.curPassId);
  }

  getCurBestPassId(): number | undefined {
    const passes = [...this.passInfoMap.values()];
    // Picks the first pass in layer order that is neither ended nor full. If there is none, the
    // last pass is returned, and undefined only when no passes are loaded.
    return (passes.find(({ state }) => state !== END && state !== FULL) ?? passes.at(-1))?.passItem.id;
  }

  async reqStartFight(pass_id: number): Promise<boolean> {
    const reply = await ask(TrialMsg.REQ_START_FIGHT, { pass_id });
    if (!accepted(reply, '请求进入战斗:')) return false;
    // Stored only after the server has accepted, so a refused fight leaves the previous pass
    // selected.
    this.curPassId = pass_id;
    this.curPassWarData = reply.bs ?? undefined;
    return true;
  }

  notifyKillMonster(enemyIds: readonly Id[]): void {
    // Kills are reported for `curPassId`, so `reqStartFight` must have succeeded before. They are
    // not counted here: the pass's progress changes only when the server sends it.
    tell(TrialMsg.NOTIFY_KILL_MONSTER, { pass_id: this.curPassId, mid: enemyIds.map(Number) });
  }

  async reqExitFight(): Promise<boolean> {
    const reply = await ask(TrialMsg.REQ_EXIT_FIGHT, { id: 1 });
    // Cleared even if the server refuses, so that the next fight does not start from an old record
    // with 0 HP, which would hide a death.
    this.selfRoleInfo = undefined;
    return accepted(reply);
  }

  // ── Auto-manage ──

  get layerAutoInfos(): LayerAutoInfo[] {
    return [...this.layerInfoMap.values()];
  }
  get curLayerAutoInfo(): LayerAutoInfo | undefined {
    // Undefined until `reqAllLayerUseTimes` has filled the map with this layer.
    return this.layerInfoMap.get(this.curCopyItem?.id ?? 0);
  }

  async reqAllLayerUseTimes(): Promise<boolean> {
    const reply = await ask(TrialMsg.REQ_ALL_LAYER_USE_TIME, { id: 1 });
    if (!accepted(reply)) return false;
    // `reverse` works in place, so a copy is reversed and the reply stays as it came. The map
    // keeps insertion order, so `layerAutoInfos` lists the layers in this reversed order.
    this.updateLayerInfoMap([...reply.use_times].reverse());
    return true;
  }

  /** Toggles auto-manage and returns whether it is on now. */
  async reqOpenAutoManage(layer_id: number): Promise<boolean> {
    // When it is on, `&&` stops before the request, so switching off happens only on the client.
    // Switching on needs the server's consent, and a refusal leaves it off.
    this.isOpenAutoManage = !this.isOpenAutoManage && accepted(await ask(TrialMsg.REQ_OPEN_AUTO_MANAGE, { layer_id }));
    return this.isOpenAutoManage;
  }

  private updateLayerInfoMap(times: readonly Pt_TrialLayerUseTime[]): void {
    const root = TrialConst.layerAutoIconRoot;
    for (const { id, use_time } of times) {
      const layer = m.st.table.cfg_instanceBossTrials.row(id);
      if (!layer) continue;
      const isActive = allowsAutoManage(layer, use_time);
      // `trusteeship_open` is one above the grade that `gradeText` takes: 3 shows the text of
      // grade 2.
      this.layerInfoMap.set(id, {
        layerId: id,
        rule: layer.layer_describe ?? '',
        icon: `${root}${layer.icon}.png`,
        titleImage: `${root}${layer.title}`,
        activeLimit: gradeText(layer.trusteeship_open - 1),
        isActive,
      });
      // `&&=` can only switch auto-manage off, when the current layer does not qualify; it does
      // not switch it on.
      if (id === this.curCopyItem?.id) this.isOpenAutoManage &&= isActive;
    }
  }

  // ── Pushes ──

  private onCopyTaskUpdate({ msgs, use_time }: Sc_10220003): void {
    // Progress is dropped once the layer has ended or its time is over: with a `pass_time` of 600,
    // 600 still counts and 601 does not. Without a layer the limit is 0.
    if (this.copyEnd || use_time > (this.curCopyItem?.pass_time ?? 0)) return;
    for (const { id, prog, total, state } of msgs) {
      const pass = this.passInfoMap.get(id);
      // Ids that do not belong to the loaded layer are ignored, so a push cannot add a pass.
      if (pass) this.passInfoMap.set(id, { ...pass, prog, total: Number(total), state });
    }
    this.nowUseTime = use_time;
    this.listener?.onUseTimeUpdate();
  }

  private onCopyEnd({ next_layer_id, use_time, drop_item }: Sc_10220007): void {
    // Requires a started layer, unlike the progress handler, which looks at `copyEnd`.
    if (!this.isStartedCopy) return;
    this.nextCopyId = next_layer_id;
    this.nowUseTime = use_time;
    this.setDropData(drop_item);
    // Set before the listener is told, so that progress and role pushes arriving afterwards no
    // longer change the result.
    this.copyEnd = true;
    this.listener?.onCopyEnd(next_layer_id !== 0);
  }

  private onRoles(roles: readonly Pt_TeamRoleInfo[]): void {
    if (this.copyEnd) return;
    const others = new Map(roles.map((role) => [role.play_id, role]));
    const own = others.get(m.YMain.plyId);
    others.delete(m.YMain.plyId);
    // Has to be read before the record is replaced below. With no earlier record the player counts
    // as alive, so a first record with 0 HP reports a death. HP going from 40 to 0 reports one
    // too; a second push with 0 does not.
    const wasAlive = !this.selfRoleInfo || this.selfRoleInfo.role_now_hp > 0;
    // A push that leaves the player out keeps the last record and reports no death.
    this.selfRoleInfo = own ?? this.selfRoleInfo;
    const hasJustDied = own !== undefined && own.role_now_hp <= 0 && wasAlive;
    this.listener?.onTeamRoleInfoUpdate(hasJustDied, this.selfRoleInfo, others);
  }

  /** 0 stands for no layer. */
  private onReconnect(layerId: number): void {
    if (layerId === 0) return;
    // The listener hears of the reconnect only when the layer could be loaded. The passes then
    // hold their starting values until progress arrives.
    if (this.initCopy(layerId)) this.listener?.onReconnect();
    else ELog.e(`【组队试炼】副本初始化失败:${layerId}`);
  }
}
