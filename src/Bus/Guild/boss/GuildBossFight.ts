import type { InspireRecord } from '#src/Bus/Vip/vipTypes';
import type { PlayerEntry } from '#src/battle/boss/playerFighter';
import { Listeners } from '#src/framework/network/Listeners';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor } from '#src/framework/network/replies';
import { SingleRun } from '#src/framework/util/SingleRun';
import {
  GuildBossMsg,
  type Id,
  type Pt_faction_boss,
  type Sc_10300001,
  type Sc_10300004,
  type Sc_10300005,
  type Sc_10300006,
  type Sc_10300007,
} from '#src/proto';
import { updateGuildButton } from '../guildTips';
import { type BossRow, BossState, CheerKind, monsterIdOf, playerEntry } from './bossRecords';
import { GuildBossBattleView } from './GuildBossBattleView';
import { GuildBossCheerView } from './GuildBossCheerView';
import { GuildBossView } from './GuildBossView';

/** Runs the fight against a guild boss: entering, the server's pushes, cheers and leaving. */
export class GuildBossFight {
  isBattle = false;
  /** True once the fight's scene has loaded. */
  isLoad = false;
  /** True once the server has reported the boss dead. */
  isEnd = false;
  bossEndData: Sc_10300004 | undefined;
  /** The guild's name, from the push that resumes a fight. */
  factionName = '';
  autoInspire: InspireRecord | undefined;
  /** The other players in the fight. They are shown once its scene has loaded. */
  private guests = new Map<Id, PlayerEntry>();

  private readonly entry = new SingleRun();
  /** Settles when the last fight has ended. After a lost connection, the next one begins at once. */
  private stopping: Promise<void> = Promise.resolve();
  private readonly listeners = new Listeners();

  // ── Entering ──

  readonly battleMonitor = (): void => {
    this.listeners.set(
      onPush(GuildBossMsg.list, this.callbackBossData),
      onPush(GuildBossMsg.join, this.callbackPlayJoin),
      onPush(GuildBossMsg.leave, this.callbackPlayLeave),
      onPush(GuildBossMsg.bossDied, this.callbackBossEnd),
    );
  };

  readonly showCopyBattle = async (
    row: BossRow,
    boss: Pt_faction_boss,
    players: readonly PlayerEntry[],
  ): Promise<void> => {
    const { battle_m, uiMgr } = m;
    this.entry.cancel();
    this.isBattle = true;
    this.guests = new Map(players.map((player) => [player.play_id, player]));
    this.initLoadEnd();
    uiMgr.hideUI(GuildBossView);
    m.guild_m.onHideGuildView();
    m.maincity_m.hide();
    m.common_tab.hideETabView();
    GuildBossBattleView.setData(row, boss);
    await this.entry.run(async ({ wait }) => {
      const overlay = await wait(uiMgr.showUI(GuildBossBattleView));
      await wait(this.stopping);
      if (overlay) await wait(battle_m.startMutiPlayerBossFight(row.map_id, monsterIdOf(row), false));
      if (!overlay || !battle_m.mpBossBattle.isReady) {
        void ask(GuildBossMsg.leave, { id: row.id });
        void this.exitCopyBattleView();
        return;
      }
      this.isLoad = true;
      if (this.isEnd) void this.bossEnd();
      battle_m.onBossFightPlayerEnter([...this.guests.values()]);
    });
  };

  readonly initLoadEnd = (): void => {
    this.isEnd = false;
    this.isLoad = false;
  };

  /** Listens for a fight that outlived the last connection. Called before the login. */
  readonly reGuildBossFight = (): void => {
    m.YMain.closeAtReconnect({ isShown: () => this.isBattle, close: () => void this.close() });
    onPush(GuildBossMsg.resumed, ({ boss, faction_name }: Sc_10300007) => {
      const row = boss && m.st.getGuildBoss(boss.boss_id);
      if (!row || m.netMgr.isWaiting(GuildBossMsg.join, GuildBossMsg.leave)) return;
      this.factionName = faction_name;
      m.YMain.resumeFight(() => m.guild_m.control.reqBossStar(row, boss));
    });
  };

  /** Offers a boss that has respawned, unless the player is fighting one. */
  readonly callbackBossData1 = ({ list: [boss] }: Sc_10300001): void => {
    const row = boss && m.st.getGuildBoss(boss.boss_id);
    if (!row) return;
    m.guild_m.state.bosses = m.guild_m.state.bosses?.map((old) => (old.boss_id === boss.boss_id ? boss : old));
    updateGuildButton();
    // The server already sends its once-a-second updates while a fight is waiting to be resumed.
    const isFresh = boss.type === BossState.open && boss.list.length === 0;
    if (this.isBattle || !isFresh) return;
    void m.bossCommon_m.addOneBossRelifeUI(
      row.id,
      row.intance_type,
      () => void m.guild_m.control.reqBossStar(row, boss),
    );
  };

  // ── During the fight ──

  private readonly callbackBossData = ({ list: [boss] }: Sc_10300001): void => {
    const overlay = m.uiMgr.shownUI(GuildBossBattleView);
    const row = GuildBossBattleView.data;
    if (!overlay || !boss || boss.boss_id !== row?.id || this.isEnd) return;
    overlay.updateRank(GuildBossView.sortList(boss.list));
    const monsterId = monsterIdOf(row);
    if (m.st.getMonster(monsterId)?.show_isable !== 1) return;
    const { init_hp, boss_hp } = boss;
    m.bossCommon_m.updateBossHpBar({ initHp: init_hp, curHp: boss_hp });
    m.ecsCtrl.updateBossHp({ boss_id: monsterId, init_hp, now_hp: boss_hp });
  };

  private readonly callbackPlayJoin = (push: Sc_10300005): void => {
    const players = push.role_info.map(playerEntry);
    for (const player of players) this.guests.set(player.play_id, player);
    if (this.isLoad) m.battle_m.onBossFightPlayerEnter(players);
  };

  private readonly callbackPlayLeave = ({ player_id }: Sc_10300006): void => {
    this.guests.delete(player_id);
    m.battle_m.onBossFightPlayerLeave(player_id);
  };

  private readonly callbackBossEnd = (end: Sc_10300004): void => {
    this.isEnd = true;
    this.bossEndData = end;
    if (this.isLoad) void this.bossEnd();
  };

  readonly bossEnd = async (): Promise<void> => {
    await m.battle_m.onMutiPlayerBossDead();
    if (this.isEnd && this.bossEndData) m.uiMgr.shownUI(GuildBossBattleView)?.showWin(this.bossEndData);
  };

  /** Returns whether the server has accepted it. */
  readonly reqCheer = async (kind: number, bossId: number): Promise<boolean> => {
    const reply = await askFor(GuildBossMsg.cheer, { id: kind, boss_id: bossId });
    if (!reply || !this.isBattle || this.isEnd) return false;
    m.guild_m.state.cheers = reply;
    const popup = m.uiMgr.shownUI(GuildBossCheerView);
    if (popup) popup.refreshView();
    else void m.uiMgr.showUI(GuildBossCheerView);
    return true;
  };

  /** Buys the cheers that the player has set for every fight, minus those bought before re-entering. */
  readonly cheerAsOrdered = async (bossId: number): Promise<void> => {
    const order = this.autoInspire;
    if (!order?.isAutoAction) return;
    const state = await askFor(GuildBossMsg.cheer, { id: CheerKind.show, boss_id: bossId });
    for (let times = state?.times ?? order.percent; times < order.percent; times++) {
      if (!(await this.reqCheer(CheerKind.buy, bossId))) return;
    }
  };

  // ── Leaving ──

  readonly exitCopyBattleView = async (): Promise<void> => {
    if (!this.isBattle) return;
    await this.close();
    await m.main_m.showMainScene();
  };

  private async close(): Promise<void> {
    this.entry.cancel();
    this.listeners.stop();
    this.isBattle = false;
    this.initLoadEnd();
    for (const view of [GuildBossBattleView, GuildBossCheerView]) m.uiMgr.hideUI(view);
    this.stopping = m.battle_m.stopMpBossFight();
    await this.stopping;
    m.YMain.resetHp();
  }
}
