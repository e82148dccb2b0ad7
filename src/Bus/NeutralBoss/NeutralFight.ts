import type { PlayerEntry } from '#src/battle/boss/playerFighter';
import { sleep } from '#src/battle/manager/sleep';
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import { Listeners } from '#src/framework/network/Listeners';
import { onPush } from '#src/framework/network/onPush';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import {
  type Id,
  NeutralBossMsg,
  type Pt_DpsRoleInfo,
  type Sc_10180008,
  type Sc_10180009,
  type Sc_10180013,
} from '#src/proto';
import { NeutralAccountDialog } from './NeutralAccountDialog';
import { NeutralCopyBattleView } from './NeutralCopyBattleView';
import type { NeutralCopyControl } from './NeutralCopyControl';

/** Delay from the boss's death to the result dialog. */
const SETTLEMENT_DELAY_MS = 1200;

/** Runs the fight against a neutral boss, from the accepted challenge to the return to the main scene. */
export class NeutralFight {
  /** Runs until the result is shown. Leaving cancels it. */
  private readonly course = new SingleRun();
  private isInside = false;
  /** True once the battle has loaded and other players can be added. */
  private isStanding = false;
  /** The last start or stop of the battle. Each waits for the one before it. */
  private battle: Promise<unknown> = Promise.resolve();

  constructor(private readonly control: NeutralCopyControl) {}

  readonly isShown = (): boolean => this.isInside;

  readonly showCopyBattleView = (copyId: number): Promise<void> => this.course.run((run) => this.play(copyId, run));

  private async play(copyId: number, { wait, onCancel }: Run): Promise<void> {
    const { control } = this;
    const { neutral_m, YMain } = m;
    this.isInside = true;
    neutral_m.myRank = 0;
    neutral_m.inspireMap.delete(copyId);
    // The boss may die while the map is still loading.
    const drops = new Promise<Sc_10180009>((onDrops) => this.listen(onDrops));
    const inspires = control.proxy.requestPlayerCopyInspire(copyId);
    m.common_tab.hideETabView();
    m.maincity_m.hide();
    onCancel(() => YMain.hideChangeWait());
    await wait(YMain.showChangeWait());
    YMain.updateWaitViewContent('正在前往目的地...');
    neutral_m.inspireMap.set(copyId, (await wait(inspires)) ?? 0);
    YMain.hideChangeWait();
    await wait(m.uiMgr.showUI(NeutralCopyBattleView, LoadingUIViewV2));
    await wait(this.queue(() => m.battle_m.startDpsBossFight(copyId)));
    this.isStanding = true;
    this.upDatePlayerEnter(control.proxy.RoleInfo);

    this.onBossDead(copyId, await wait(drops));
    await wait(sleep(SETTLEMENT_DELAY_MS));
    await wait(this.showAccoutDialog());
  }

  readonly showAccoutDialog = (): Promise<void> => NeutralAccountDialog.showDialog();

  private queue(step: () => Promise<void>): Promise<void> {
    const done = this.battle.then(step, step);
    this.battle = done;
    return done;
  }

  // ── Pushes ──

  private readonly listeners = new Listeners();

  private listen(onDrops: (drops: Sc_10180009) => void): void {
    const { proxy } = this.control;
    this.listeners.set(
      onPush(NeutralBossMsg.SC_NEUTRAL_SECOND_RADIO, (second) => this.onSecond(second)),
      onPush(NeutralBossMsg.SC_NEUTRAL_DISPLAY_DROP_ITEMS, (drops) => {
        this.control.battleView?.hideExitBtn();
        onDrops(drops);
      }),
      onPush(NeutralBossMsg.SC_NEUTRAL_PLAYER_ENTER, ({ role_info }) => {
        proxy.RoleInfo = [...proxy.RoleInfo, ...role_info];
        if (this.isStanding) this.upDatePlayerEnter(role_info);
      }),
      onPush(NeutralBossMsg.SC_NEUTRAL_PLAYER_EXIT, ({ player_id }) => {
        proxy.RoleInfo = proxy.RoleInfo.filter(({ play_id }) => play_id !== player_id);
        this.upDatePlayerExit(player_id);
      }),
    );
  }

  private onSecond({ boss_info, hurt_sort }: Sc_10180008): void {
    const { proxy, battleView } = this.control;
    proxy.BossInitHp = boss_info.init_hp;
    proxy.BossCurHp = boss_info.now_hp;
    proxy.RankData = hurt_sort;
    battleView?.upDateBloodNum();
    battleView?.upDateRankData();
    if (this.isStanding) m.ecsCtrl.updateBossHp(boss_info);
  }

  private onBossDead(copyId: number, { base_goods_list, base_gene_list }: Sc_10180009): void {
    const { proxy, battleView } = this.control;
    proxy.DropGoodData = base_goods_list;
    proxy.DropGeneData = base_gene_list;
    proxy.joined.delete(copyId);
    m.neutral_m.inspireMap.delete(copyId);
    battleView?.hideExitBtn();
    battleView?.stopAutoInspire();
    m.common_tips.hideTipsDialog();
    m.uiMgr.hideUI('InspireUIView');
    m.bossCommon_m.emptyBossHpBar();
    void m.battle_m.onDpsBossDead();
  }

  readonly upDatePlayerEnter = (roles: readonly Pt_DpsRoleInfo[]): void =>
    m.battle_m.onBossFightPlayerEnter(roles.filter(({ play_id }) => play_id !== m.YMain.plyId).map(entryOf));

  readonly upDatePlayerExit = (playerId: Id): void => m.battle_m.onBossFightPlayerLeave(playerId);

  // ── Leaving and resuming ──

  readonly exitCopyBattleView = async (): Promise<void> => {
    if (!this.isInside) return;
    await this.close();
    await m.main_m.showMainScene();
  };

  /** Hides the fight's screens and stops the battle. */
  readonly close = (): Promise<void> => {
    this.course.cancel();
    this.isInside = false;
    this.isStanding = false;
    this.listeners.stop();
    MsgCenter.sendMsg(EventName.NEUTRAL_COPY_STOP_BATTLE);
    m.common_tips.hideTipsDialog();
    for (const view of ['InspireUIView', NeutralAccountDialog, NeutralCopyBattleView] as const) m.uiMgr.hideUI(view);
    // A start that still waits for the server must not enter its map, so it is called off at once. The second stop ends
    // a fight that has begun in spite of that.
    const calledOff = m.battle_m.stopDpsBossFight();
    return this.queue(() => calledOff.then(() => m.battle_m.stopDpsBossFight()));
  };

  /** Re-enters the fight, since the pushes about other players were lost with the connection. */
  resume({ fuben_id, is_open_vip_challage }: Sc_10180013): void {
    if (m.netMgr.isWaiting(NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS, NeutralBossMsg.CS_NEUTRAL_BACK_MAINCITY)) return;
    m.YMain.resumeFight(() => this.control.challenge(fuben_id, is_open_vip_challage));
  }
}

function entryOf(role: Pt_DpsRoleInfo): PlayerEntry {
  const { play_id, nickname, guild, title, hero_id, hero_grade, military_lv: rank } = role;
  const { fashion_id, fashion_color, foot_id } = role.hero_image;
  return { play_id, nickname, guild, title, hero_id, hero_grade, gene_lv: 0, fashion_id, fashion_color, foot_id, rank };
}
