import { BossRivals, type OwnerBonus } from '#src/Bus/BossCommon/BossRivals';
import { BossResult, BossUI, ReviveKind } from '#src/Bus/BossCommon/bossCommonTypes';
import { showFieldBossHp } from '#src/Bus/BossCommon/fieldBosses';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { ask, isFine, SUCCESS } from '#src/framework/network/answers';
import {
  type Id,
  JungleMsg,
  type Pt_RadBossMsg,
  type Pt_RoleRadInfo,
  type Sc_10140003,
  type Sc_10140008,
  type Sc_10140014,
} from '#src/proto';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import type { JungleRow } from './JungleBosses';
import { RadJungleBattleUIView } from './RadJungleBattleUIView';
import { RadJungleSafeZoneUIView } from './RadJungleSafeZoneUIView';

const fightPushes = [
  JungleMsg.duelChanged,
  JungleMsg.fightState,
  JungleMsg.playerDied,
  JungleMsg.bossDied,
  JungleMsg.movedToSafeZone,
] as const;

/** The fight for a boss of the jungle, from the challenge to the way back. */
export class JungleFight {
  /** Copy of the boss in hand. */
  curId: number | undefined;
  rb_boss: Pt_RadBossMsg | undefined;
  tabData: JungleRow | undefined;
  readonly rivals = new BossRivals<Pt_RoleRadInfo>();
  /** A second tap starts no second fight. */
  private isEntering = false;

  /** Answers the result code. */
  readonly RBEntry = async (copyId: number): Promise<number | undefined> => {
    if (this.isEntering) return undefined;
    this.isEntering = true;
    const { RadJungle_m, battle_m, uiMgr } = m;
    this.listenInWar();
    const { res } = await ask(JungleMsg.fight, { fuben_id: copyId });
    this.isEntering = false;
    if (res.result !== SUCCESS) {
      this.offInWarListen();
      refuseBy(res.result);
      return res.result;
    }
    this.clear();
    this.curId = copyId;
    this.rb_boss = RadJungle_m.getAllRBMapOneData(copyId);
    this.tabData = RadJungle_m.getRadBossOneData(copyId);
    uiMgr.hideUI(RadJungleSafeZoneUIView);
    RadJungle_m.removeEventListen();
    await this.showBattleUI();
    await battle_m.startRadJunglBossFight(copyId);
    return res.result;
  };

  readonly showBattleUI = async (): Promise<void> => {
    await m.bossCommon_m.showBossUI(BossUI.RadJungleBattleUIView);
    if (this.rb_boss) await showFieldBossHp(this.rb_boss, this.tabData);
  };

  clear(): void {
    this.rivals.clear();
    this.rb_boss = undefined;
    this.tabData = undefined;
  }

  // ── What the server tells ──

  readonly listenInWar = (): void => {
    this.offInWarListen();
    const { netMgr, bossCommon_m } = m;
    netMgr.on(JungleMsg.duelChanged, ({ data }) => this.rivals.onPk(data));
    netMgr.on(JungleMsg.fightState, ({ data }) => this.onSecond(data));
    netMgr.on(JungleMsg.playerDied, ({ data: { over_num, kill_name } }) => {
      void bossCommon_m.showIfRelife(over_num, kill_name, ECopy.RedJungle);
    });
    netMgr.on(JungleMsg.movedToSafeZone, () => void m.RadJungle_m.goSafeZoneData());
    netMgr.on(JungleMsg.bossDied, ({ data }) => void this.onDrops(data));
  };
  readonly offInWarListen = (): void => {
    for (const id of fightPushes) m.netMgr.offAll(id);
  };

  private onSecond({ boss_info, bel_role_info, com_role_info }: Sc_10140008): void {
    const { rb_boss } = this;
    const { init_hp: initHp, now_hp: curHp } = boss_info;
    const isCurrent = rb_boss?.boss_id === boss_info.boss_id;
    if (isCurrent) Object.assign(rb_boss, { boss_init_hp: initHp, boss_now_hp: curHp });
    this.setAllPlyer(bel_role_info, com_role_info);
    m.uiMgr.updateUI(RadJungleBattleUIView);
    if (isCurrent) m.bossCommon_m.updateBossHpBar({ curHp, initHp });
    m.ecsCtrl.updateBossHp(boss_info);
  }

  readonly setAllPlyer = (owner: Pt_RoleRadInfo | null | undefined, players: readonly Pt_RoleRadInfo[]): void => {
    const own = this.rivals.update(owner, players);
    if (own) m.RadJungle_m.rb_radNum = own.radiation;
  };

  /** The fight is over at once. */
  private async onDrops({ base_goods_list, base_gene_list }: Sc_10140014): Promise<void> {
    const { WarResult_m, RadJungle_m } = m;
    RadJungle_m.hideScreens();
    const leave = (): void => {
      if (RadJungle_m.ifRadFull) void RadJungle_m.leaveJungle();
      else void this.RBExit();
    };
    if (base_goods_list.length + base_gene_list.length > 0) {
      WarResult_m.war_res = BossResult.jungle;
      await WarResult_m.setGainGoods(base_goods_list, base_gene_list, leave);
    } else {
      WarResult_m.war_res = BossResult.lost;
      await WarResult_m.showBossResult_lose(leave);
    }
  }

  // ── The players there ──

  readonly getOwnerHPAdd = (): OwnerBonus | undefined => this.rivals.bonusOf(this.tabData?.attribute);

  readonly RBDoPK = async (pk_play_id: Id, nickname: string): Promise<number | undefined> => {
    const fuben_id = this.bossOr('参数不足');
    if (!fuben_id) return undefined;
    const { res } = await ask(JungleMsg.attackPlayer, { fuben_id, pk_play_id });
    if (res.result === SUCCESS) this.rivals.attack(pk_play_id, nickname);
    else refuseBy(res.result);
    return res.result;
  };

  // ── Inspire ──

  readonly RBInspireInfo = async (): Promise<Sc_10140003 | undefined> => {
    const fuben_id = this.bossOr('缺少参数');
    if (!fuben_id) return undefined;
    const reply = await ask(JungleMsg.inspireCount, { fuben_id });
    if (isFine(reply)) await m.bossCommon_m.showInspire(reply.inspire, ECopy.RedJungle);
    else refuseBy(reply.res.result);
    return reply;
  };

  readonly RBInspire = async (): Promise<number | undefined> => {
    const fuben_id = this.bossOr('缺少参数');
    if (!fuben_id) return undefined;
    const { res, inspire } = await ask(JungleMsg.inspire, { fuben_id });
    if (res.result === SUCCESS) await m.bossCommon_m.updateInspire(inspire, ECopy.RedJungle);
    else refuseBy(res.result);
    return res.result;
  };

  // ── Ways out ──

  readonly RBMeSelRelife = async (kind: ReviveKind): Promise<void> => {
    const fuben_id = this.bossOr('参数不足');
    if (!fuben_id) return;
    const { res } = await ask(JungleMsg.revive, { fuben_id, relife_type: kind });
    if (res.result !== SUCCESS) refuseBy(res.result);
    else if (kind === ReviveKind.safeZone) await m.RadJungle_m.goSafeZoneData();
    else m.uiMgr.hideUI('IfRelifeUIView');
  };

  readonly RBExit = async (): Promise<void> => {
    const fuben_id = this.bossOr('参数不足');
    if (!fuben_id) return;
    const { res } = await ask(JungleMsg.leaveFight, { fuben_id });
    if (res.result === SUCCESS) await m.RadJungle_m.goSafeZoneData();
    else refuseBy(res.result);
  };

  private bossOr(complaint: string): number | undefined {
    if (!this.curId) showRefusal(complaint);
    return this.curId;
  }
}
