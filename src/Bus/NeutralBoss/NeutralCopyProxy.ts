import { ask, askFor, isFine } from '#src/framework/network/replies';
import {
  NeutralBossMsg,
  type Pt_BaseGene,
  type Pt_BaseGoods,
  type Pt_DpsBossMsg,
  type Pt_DpsRoleInfo,
  type Pt_DpsSortInfo,
  type Sc_10180001,
  type Sc_10180005,
  type Sc_10180010,
} from '#src/proto';
import { NetReturnCode } from '#src/proto/netIds';
import { refuseBy } from '#src/ui/tips/refusals';

export const isBossDead = ({ cool_time, boss_now_hp }: Pt_DpsBossMsg): boolean => cool_time > 0 && !boss_now_hp;

/** The neutral boss requests, and the server state from their replies and pushes. */
export class NeutralCopyProxy {
  BossData: Sc_10180001 | undefined;
  CurChallengeNum = 0;
  TotallChallengeNum = 0;
  /** The copy of the current or the last challenge. */
  CurChallgeCopyId = 0;
  BossInitHp = 0;
  BossCurHp = 0;
  RankData: readonly Pt_DpsSortInfo[] = [];
  /** The players in the fight. */
  RoleInfo: readonly Pt_DpsRoleInfo[] = [];
  DropGoodData: readonly Pt_BaseGoods[] = [];
  DropGeneData: readonly Pt_BaseGene[] = [];
  /** Copies whose living boss the player has paid for. Going back to one is free. */
  readonly joined = new Set<number>();

  get BossListData(): readonly Pt_DpsBossMsg[] {
    return this.BossData?.boss_msg_list ?? [];
  }

  bossOf(copyId: number): Pt_DpsBossMsg | undefined {
    return this.BossListData.find(({ id }) => id === copyId);
  }

  async requestCopyListInfo(): Promise<Sc_10180001 | undefined> {
    const reply = await askFor(NeutralBossMsg.CS_NEUTRAL_COPY_LIST_INFO, { id: 0 });
    if (!reply) return undefined;
    this.BossData = reply;
    this.takeCounts(reply);
    for (const boss of reply.boss_msg_list) if (isBossDead(boss)) this.joined.delete(boss.id);
    return reply;
  }

  takeCounts({ surplus_num, total_num }: Sc_10180001): void {
    this.CurChallengeNum = surplus_num;
    this.TotallChallengeNum = total_num;
  }

  async requestFocusOnBoss(copyId: number): Promise<void> {
    const reply = await ask(NeutralBossMsg.CS_NEUTRAL_FOCUS_ON_BOSS, { fuben_id: copyId });
    const boss = this.bossOf(copyId);
    if (!isFine(reply)) ELog.w('【战力训练】关注失败', reply.res.result);
    else if (boss) boss.focus_falg = reply.focus_falg;
  }

  /** Returns the inspires bought against the boss. The server refuses for a boss that the player has not paid for. */
  async requestPlayerCopyInspire(copyId: number): Promise<number | undefined> {
    const reply = await ask(NeutralBossMsg.CS_NEUTRAL_COPY_INSPIRE, { fuben_id: copyId });
    if (!isFine(reply)) {
      this.joined.delete(copyId);
      return undefined;
    }
    this.joined.add(copyId);
    return reply.inspire;
  }

  async requestClickCopyInspire(copyId: number): Promise<number | undefined> {
    return (await askFor(NeutralBossMsg.CS_NEUTRAL_CLICK_COPY_INSPIRE, { fuben_id: copyId }))?.inspire;
  }

  /** A refusal is shown to the player, and the reply is returned either way. */
  async requestChallengeBoss(copyId: number, is_open_vip_challage: boolean): Promise<Sc_10180005> {
    const reply = await ask(NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS, { fuben_id: copyId, is_open_vip_challage });
    if (!isFine(reply)) {
      if (reply.res.result === NetReturnCode.ERR_WORLD_BOSS_DIE) this.joined.delete(copyId);
      refuseBy(reply.res);
      return reply;
    }
    const boss = this.bossOf(copyId);
    this.CurChallgeCopyId = copyId;
    this.BossInitHp = boss?.boss_init_hp ?? 0;
    this.BossCurHp = boss?.boss_now_hp ?? 0;
    this.RankData = reply.sort_info;
    this.RoleInfo = reply.role_info;
    this.joined.add(copyId);
    return reply;
  }

  async requestBackMainCity(copyId: number): Promise<void> {
    await askFor(NeutralBossMsg.CS_NEUTRAL_BACK_MAINCITY, { fuben_id: copyId });
  }

  async requestBuyEnterNumber(): Promise<Sc_10180010 | undefined> {
    const reply = await askFor(NeutralBossMsg.CS_NEUTRAL_BUY_ENTER_NUM, { id: 0 });
    if (reply) this.CurChallengeNum = reply.surplus_num;
    return reply;
  }
}
