/*
 * Carries one boss fight from the challenge to the drops, on top of FieldBossFight, with requests
 * bound to the jungle's messages. enter() sends the challenge, takes over the boss's data and
 * opens the battle screen. Server pushes then update the rivals and the boss's health until
 * onDrops() shows the result. The safe zone and the boss list are reached through m.RadJungle_m,
 * whose endFight() removes the listeners and calls clear().
 */
import { set } from '#engine';
import type { OwnerBonus } from '#src/Bus/BossCommon/BossRivals';
import { BossResult, BossUI } from '#src/Bus/BossCommon/bossCommonTypes';
import { type BossDrops, FieldBossFight, type FieldBossRequests } from '#src/Bus/BossCommon/FieldBossFight';
import { showFieldBossHp } from '#src/Bus/BossCommon/fieldBosses';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { Listeners } from '#src/framework/network/Listeners';
import { onPush } from '#src/framework/network/onPush';
import { ask, SUCCESS } from '#src/framework/network/replies';
import type { Run } from '#src/framework/util/SingleRun';
import { JungleMsg, type Pt_RadBossMsg, type Pt_RoleRadInfo, type Sc_10140008 } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import type { JungleRow } from './JungleBosses';
import { RadJungleBattleUIView } from './RadJungleBattleUIView';
import { RadJungleSafeZoneUIView } from './RadJungleSafeZoneUIView';

/** Runs the fight against a jungle boss, from the challenge to the return. */
export class JungleFight extends FieldBossFight<number, Pt_RoleRadInfo> {
  /** Copy id of the current boss. */
  curId: number | undefined;
  rb_boss: Pt_RadBossMsg | undefined;
  /**
   * Undefined outside a fight. The safe zone relies on this to tell whether a fight is going on.
   */
  tabData: JungleRow | undefined;
  protected readonly copy = ECopy.RedJungle;
  protected readonly requests: FieldBossRequests<number> = {
    attack: (fuben_id, pk_play_id) => ask(JungleMsg.attackPlayer, { fuben_id, pk_play_id }),
    inspireCount: (fuben_id) => ask(JungleMsg.inspireCount, { fuben_id }),
    inspire: (fuben_id) => ask(JungleMsg.inspire, { fuben_id }),
    revive: (fuben_id, relife_type) => ask(JungleMsg.revive, { fuben_id, relife_type }),
    exit: (fuben_id) => ask(JungleMsg.leaveFight, { fuben_id }),
  };
  private readonly listeners = new Listeners();
  /** Whether the drops are shown. Closing them leads back to the safe zone. */
  private isResultOpen = false;

  protected get place(): number | undefined {
    // A copy id of 0 counts as no place, like undefined.
    return this.curId || undefined;
  }

  /** Returns the result code. */
  readonly RBEntry = (copyId: number): Promise<number | undefined> => this.entry.run((run) => this.enter(run, copyId));

  private async enter({ wait }: Run, copyId: number): Promise<number> {
    const { RadJungle_m, battle_m, uiMgr } = m;
    // Listening starts before the challenge is sent, so a push that arrives ahead of the reply is
    // not lost. A refusal takes the listeners off again.
    this.listenInWar();
    const { res } = await wait(ask(JungleMsg.fight, { fuben_id: copyId }));
    if (res.result !== SUCCESS) {
      this.offInWarListen();
      refuseBy(res);
      return res.result;
    }
    // Has to come before the assignments, because it empties rb_boss and tabData.
    this.clear();
    this.curId = copyId;
    this.rb_boss = RadJungle_m.getAllRBMapOneData(copyId);
    this.tabData = RadJungle_m.getRadBossOneData(copyId);
    uiMgr.hideUI(RadJungleSafeZoneUIView);
    // Stops the safe zone's boss handling for the fight; the return to the zone starts it again.
    RadJungle_m.removeEventListen();
    await wait(this.showBattleUI());
    await wait(battle_m.startRadJunglBossFight(copyId));
    return res.result;
  }

  readonly showBattleUI = async (): Promise<void> => {
    await m.bossCommon_m.showBossUI(BossUI.RadJungleBattleUIView);
    if (this.rb_boss) await showFieldBossHp(this.rb_boss, this.tabData);
  };

  /**
   * Leaves curId alone. The safe zone resets it after the return.
   */
  clear(): void {
    this.rivals.clear();
    this.rb_boss = undefined;
    this.tabData = undefined;
    this.isResultOpen = false;
  }

  // ── Server messages ──

  readonly listenInWar = (): void => {
    this.listeners.set(
      onPush(JungleMsg.duelChanged, (pk) => this.rivals.onPk(pk)),
      onPush(JungleMsg.fightState, (second) => this.onSecond(second)),
      onPush(JungleMsg.playerDied, (death) => this.offerRevival(death)),
      onPush(JungleMsg.movedToSafeZone, () => void m.RadJungle_m.goSafeZoneData()),
      onPush(JungleMsg.bossDied, (drops) => void this.onDrops(drops)),
    );
  };
  readonly offInWarListen = (): void => this.listeners.stop();

  private onSecond({ boss_info, bel_role_info, com_role_info }: Sc_10140008): void {
    const { rb_boss } = this;
    const { init_hp: initHp, now_hp: curHp } = boss_info;
    // Without a current boss the left side is undefined, so the health bar stays untouched.
    const isCurrent = rb_boss?.boss_id === boss_info.boss_id;
    // This is the object from the boss list, so the list shows the new health too until it is
    // fetched again.
    if (isCurrent) set(rb_boss, { boss_init_hp: initHp, boss_now_hp: curHp });
    this.setAllPlyer(bel_role_info, com_role_info);
    m.uiMgr.updateUI(RadJungleBattleUIView);
    if (isCurrent) m.bossCommon_m.updateBossHpBar({ curHp, initHp });
    m.ecsCtrl.updateBossHp(boss_info);
  }

  readonly setAllPlyer = (owner: Pt_RoleRadInfo | null | undefined, players: readonly Pt_RoleRadInfo[]): void => {
    const own = this.rivals.update(owner, players);
    // An update without the player's own entry keeps the last known radiation.
    if (own) m.RadJungle_m.rb_radNum = own.radiation;
  };

  /** Ends the fight immediately and shows the drops. */
  private async onDrops(drops: BossDrops): Promise<void> {
    const { RadJungle_m } = m;
    m.bossCommon_m.emptyBossHpBar();
    RadJungle_m.hideScreens();
    // While this is set, goToSafeZone() does nothing, so the drops stay open until the player
    // closes them.
    this.isResultOpen = true;
    const leave = (): void => {
      // Reset before exit(), since the way back to the safe zone is blocked while it is set.
      this.isResultOpen = false;
      // When the limit is reached with the result open, the safe zone postpones the departure, and
      // it happens here.
      if (RadJungle_m.ifRadFull) void RadJungle_m.leaveJungle();
      else void this.exit();
    };
    await this.showResult(drops, BossResult.jungle, leave);
  }

  // ── Players in the fight ──

  readonly getOwnerHPAdd = (): OwnerBonus | undefined => this.rivals.bonusOf(this.tabData?.attribute);

  protected async goToSafeZone(): Promise<void> {
    if (!this.isResultOpen) await m.RadJungle_m.goSafeZoneData();
  }
}
