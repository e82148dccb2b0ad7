import { set, timer } from '#engine';
import { offerChallenge } from '#src/Bus/Common/challengeOffer';
import { Pause } from '#src/Bus/Common/Pause';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { ask, isFine } from '#src/framework/network/replies';
import { DateUtil } from '#src/framework/time/DateUtil';
import { ExpDungeonMsg, type Sc_10370004 } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import { type DungeonExpItem, type ExpPopupType, newDungeonExpItem, newReward } from './dungeonsExpTypes';

/** The server's result code when the player cannot pay. */
const TOO_FEW_DIAMONDS = 8;

const settings = () => m.st.table.cfg_instance.row(ECopy.DungeonsExp);
const refuseWith = (textId: number): void => showRefusal(m.st.getLanguage(textId));

/** Mirrors the server's experience dungeon state and sends all its requests. */
export class DungeonsExpModel {
  dungeonExpItem: DungeonExpItem = newDungeonExpItem();
  /** True while the next run is on cooldown. */
  isCoolTime = false;
  popupType: ExpPopupType | undefined;
  /** Called after each inspire purchase. */
  inspireEvent: (() => void) | undefined;
  private readonly pause = new Pause();
  /** Number of challenges that the run uses. */
  times = 1;

  readonly init = (): void => {
    this.dungeonExpItem = newDungeonExpItem();
  };

  // ── Challenges ──

  /** Fetches the challenge counts and returns whether it succeeded. */
  readonly send_ChallengeNum = async (): Promise<boolean> => {
    this.pause.begin();
    const reply = await ask(ExpDungeonMsg.challenges, { id: 0 });
    this.pause.begin();
    const isKnown = m.netMgr.copy(this.dungeonExpItem.challengeDatas, reply);
    this.judgeCoolTime(reply.enter_time);
    refreshDots();
    return isKnown;
  };

  /** Returns whether the run that this page has entered last is still the player's latest. */
  readonly refetch = async (): Promise<boolean> => {
    const { challengeDatas, battleDatas } = this.dungeonExpItem;
    if (!challengeDatas.challenge_total || !(await this.send_ChallengeNum())) return true;
    return challengeDatas.enter_time === battleDatas.enter_time;
  };

  /** Returns whether a run is available. Fetches the data first if necessary. */
  readonly displayRedDot = (): boolean => {
    const { challenge_total, challenge_num } = this.dungeonExpItem.challengeDatas;
    if (challenge_total) return challenge_num > 0 && !this.isCoolTime;
    if (this.pause.isOver) void this.send_ChallengeNum();
    return false;
  };

  readonly popupBuyDialog = (onBought?: () => void, isOut = false): void =>
    offerChallenge({
      copy: ECopy.DungeonsExp,
      counts: this.dungeonExpItem.challengeDatas,
      isOut,
      buy: () => this.buyChallenge(onBought),
    });

  private async buyChallenge(onBought?: () => void): Promise<void> {
    const { challengeDatas } = this.dungeonExpItem;
    if (!m.netMgr.copy(challengeDatas, await ask(ExpDungeonMsg.buyChallenge, { id: 0 }))) return;
    challengeDatas.buy_num++;
    onBought?.();
    refreshDots();
  }

  /** Seconds until the next run. */
  get coolSeconds(): number {
    const { enter_time } = this.dungeonExpItem.challengeDatas;
    const now = Math.floor(DateUtil.serverTime / DateUtil.MS_PER_SECOND);
    return enter_time ? Math.max(0, (settings()?.challenge_cd ?? 0) - (now - enter_time)) : 0;
  }

  private judgeCoolTime(enterTime: number): void {
    if (enterTime) this.dungeonExpItem.challengeDatas.enter_time = enterTime;
    const { coolSeconds } = this;
    this.isCoolTime = coolSeconds > 0;
    timer.clear(this, this.endCoolTime);
    if (this.isCoolTime) timer.once(coolSeconds * DateUtil.MS_PER_SECOND, this, this.endCoolTime);
  }

  private endCoolTime(): void {
    this.isCoolTime = false;
    refreshDots();
  }

  // ── The run ──

  /** Resolves with whether the player may enter. */
  readonly send_EnterBattle = async (layer: number, times: number): Promise<boolean> => {
    if (this.isCoolTime) {
      refuseWith(LanguageId.DUN_EXP_COOLTIME);
      return false;
    }
    const { battleDatas, rewardDatas } = this.dungeonExpItem;
    battleDatas.id = layer;
    this.times = times;
    // The kills count with the world level's bonus, which may have changed since it was last shown.
    const [reply] = await Promise.all([
      ask(ExpDungeonMsg.enter, { id: layer, in_num: times }),
      m.equip_m.model.getWorldLv(),
    ]);
    if (!m.netMgr.copy(battleDatas, reply)) return false;
    set(rewardDatas, newReward());
    return true;
  };

  /** Adds the experience of a killed monster. */
  readonly addExp = (exp: number): void => {
    const { rewardDatas } = this.dungeonExpItem;
    const factor = Number(m.equip_m.killMonsterExpPer) / 100;
    rewardDatas.total_exp += exp * Math.max(1, factor || 1);
    rewardDatas.kill_monster_num++;
  };

  /** Reports the run. It ends whatever the server replies. Resolves to false if the run no longer counted. */
  readonly send_Fight_over = async (): Promise<boolean> => {
    const { challengeDatas, battleDatas, rewardDatas } = this.dungeonExpItem;
    const reply = await ask(ExpDungeonMsg.finish, { client_exp: Math.floor(rewardDatas.total_exp) });
    const { total_exp, old_max_exp } = reply;
    set(rewardDatas, { total_exp, old_max_exp, is_over: true, isNewRecord: old_max_exp < total_exp });
    if (!isFine(reply)) return false;
    // Counts that were fetched during the run, such as after a reconnect, leave out its challenges already.
    const isCounted = challengeDatas.enter_time === battleDatas.enter_time;
    if (!isCounted) challengeDatas.challenge_num = Math.max(0, challengeDatas.challenge_num - this.times);
    this.judgeCoolTime(battleDatas.enter_time);
    return true;
  };

  readonly send_Inspire = async (payment: number): Promise<Sc_10370004 | undefined> => {
    const { battleDatas, bufferDatas } = this.dungeonExpItem;
    const reply = await ask(ExpDungeonMsg.inspire, { inspire_type: payment });
    if (!m.netMgr.copy(bufferDatas, reply)) return undefined;
    set(battleDatas, bufferDatas);
    this.inspireEvent?.();
    return reply;
  };

  readonly send_Exit = (): void => void ask(ExpDungeonMsg.leave, { id: 1 });

  /** Buys the run's experience a second time. */
  readonly send_GetAgain = async (): Promise<boolean> => {
    if (extraPrice() > m.YMain.Diamond) {
      refuseWith(LanguageId.COM_LACKDIAMON);
      return false;
    }
    const reply = await ask(ExpDungeonMsg.buyExtraExp, { id: 1 });
    const isShort = reply.res.result === TOO_FEW_DIAMONDS;
    if (isFine(reply)) refuseWith(LanguageId.DUN_EXP_GETSUCCESS);
    else refuseWith(isShort ? LanguageId.COM_LACKDIAMON : LanguageId.DUN_EXP_GETFAILURE);
    return isFine(reply);
  };
}

/** Diamond price of the extra experience after a run. */
export const extraPrice = (): number => settings()?.award_buy?.[1] ?? 0;

function refreshDots(): void {
  m.main_m.updateBtnById(MainButton.expDungeon);
  m.common_tab.refreshETabViewBtns();
}
