import { set } from '#engine';
import { confirmOffer, offerChallenge } from '#src/Bus/Common/challengeOffer';
import { Pause } from '#src/Bus/Common/Pause';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import type { TimesRecord } from '#src/Bus/Vip/vipTypes';
import { WarResult } from '#src/battle/battleTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { ask, isFine } from '#src/framework/network/replies';
import { type Pt_war_command, type Requests, type Sc_10190009, TowerMsg } from '#src/proto';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { refuseBy } from '#src/ui/tips/refusals';
import { newClimbRecords } from './dungeonsTypes';

/** Row of `cfg_general`: the item that serves as a challenge ticket. */
const TICKET = 112;
const TICKET_SIZE = 40;

/** Mirrors the server's tower state and sends all tower requests. */
export class ClimbRequests {
  readonly records = newClimbRecords();
  /** The report of the level that is about to be fought. */
  battleCommand: Pt_war_command | undefined;
  /** The setting for using several challenges in one climb. */
  timesChanges: TimesRecord | undefined;
  /** Called after each inspire purchase. */
  inspireEvent: (() => void) | undefined;
  private readonly pause = new Pause();
  /** The climb's experience so far, without that of a level which is still being fought. */
  private earned = 0;

  readonly clearBatterCommand = (): void => {
    this.battleCommand = undefined;
  };

  /** Returns whether challenges are left. Fetches the data first if necessary. */
  readonly displayRedDot = (): boolean => {
    const { challenge_total, challenge_num } = this.records.challenge;
    if (challenge_total) return challenge_num > 0;
    if (this.pause.isOver) void this.askCounts();
    return false;
  };

  readonly askCounts = async (): Promise<void> => {
    this.pause.begin();
    await Promise.all([this.send_BoughtdNum(), this.send_ChallengeNum()]);
    this.pause.begin();
    m.main_m.updateBtnById(MainButton.tower);
    m.common_tab.refreshETabViewBtns();
  };

  // ── Challenges ──

  readonly send_ChallengeNum = () => send(TowerMsg.challenges, { id: 0 }, this.records.challenge);
  readonly send_BoughtdNum = () => send(TowerMsg.boughtChallenges, { id: 0 }, this.records.challenge);

  readonly send_BuyChallenge = async (): Promise<boolean> => {
    const reply = await send(TowerMsg.buyChallenge, { id: 0 }, this.records.challenge);
    if (reply) this.records.challenge.buy_num++;
    return Boolean(reply);
  };

  /** Offers another challenge, paid with a ticket if the bag has one and with diamonds otherwise. */
  readonly popupBuyDialog = (done?: () => void, isOut = false): void => {
    const { challenge: counts } = this.records;
    const ticketId = Number(m.st.table.cfg_general.row(TICKET)?.value ?? 0);
    const ticket = ticketId ? m.bag_m.getBagItemByItemId(ticketId) : null;
    if (!ticket || counts.buy_num >= counts.buy_total) {
      const buy = async (): Promise<void> => {
        if (await this.send_BuyChallenge()) done?.();
      };
      offerChallenge({ copy: ECopy.Dungeons, counts, isOut, buy });
      return;
    }
    const question = text(LanguageId.COM_ADDCHALLENGE, ticketId, 1);
    confirmOffer(RichTextUtil.convertItemID(question, TICKET_SIZE, TICKET_SIZE), () =>
      m.bag_m.useBagItem(0, ticket, done),
    );
  };

  // ── The climb. These resolve with whether the server agreed ──

  /** Never settles if the player does not want to climb with fewer challenges than usual. */
  readonly send_EnterBattle = async (tier: number): Promise<boolean> => {
    const isSeveral = this.timesChanges?.isAutoAction ?? false;
    const { challenge_num } = this.records.challenge;
    const isShort = challenge_num > 0 && challenge_num < m.vip.getCurTimesChallenge(ECopy.Dungeons);
    if (isSeveral && isShort) {
      await new Promise<void>((agree) => confirmOffer(text(LanguageId.COM_LACKDOUBLENUM), agree));
    }
    return this.enter(tier, isSeveral);
  };

  /** Goes on with the climb that the server has kept. It costs nothing, so the player is asked nothing. */
  readonly resumeClimb = (tier: number): Promise<boolean> => this.enter(tier, false);

  private async enter(instance_tier: number, is_open_vip_challage: boolean): Promise<boolean> {
    const { battle, reward } = this.records;
    const reply = await send(TowerMsg.start, { instance_tier, is_open_vip_challage }, battle);
    if (reply) this.earned = reward.total_exp = battle.total_exp;
    return Boolean(reply);
  }

  readonly send_Battle_Normal = async (instance_id: number): Promise<boolean> =>
    this.takeReport(await send(TowerMsg.fightFloor, { instance_id }, this.records.battle));

  readonly send_Battle_Reward = async (instance_id: number): Promise<boolean> =>
    this.takeReport(await send(TowerMsg.fightRewardFloor, { instance_id }, null));

  private takeReport(reply: { readonly war_command: Pt_war_command | null } | undefined): boolean {
    if (reply) this.battleCommand = reply.war_command ?? undefined;
    return Boolean(reply);
  }

  readonly send_Recive_Normal = async (instance_id: number): Promise<boolean> => {
    const { reward, battle } = this.records;
    const reply = await send(TowerMsg.settleFloor, { instance_id }, reward);
    if (!reply) return false;
    this.earned = reply.total_exp;
    reward.is_over = reply.next_instance_id === 0;
    if (!reward.is_over) battle.instance_id = reply.next_instance_id;
    return true;
  };

  /** The last level ends the climb, whatever the server replies. */
  readonly send_Recive_Reward = async (instance_id: number): Promise<boolean> => {
    const reply = await ask(TowerMsg.settleRewardFloor, { instance_id });
    this.records.reward.is_over = true;
    if (!m.netMgr.copy(this.records.reward, reply)) return false;
    // An id past the last level means that all are cleared.
    if (this.battleCommand?.war_res === WarResult.WON) this.records.battle.instance_id = instance_id + 1;
    return true;
  };

  readonly send_Inspire = async (payment: number): Promise<Sc_10190009 | undefined> => {
    const { buffer, battle } = this.records;
    const reply = await send(TowerMsg.inspire, { inspire_type: payment }, buffer);
    if (!reply) return undefined;
    set(battle, buffer);
    this.inspireEvent?.();
    return reply;
  };

  /** Takes back the experience for the kills in a level that the player has left, since only a won level gives any. */
  readonly dropKills = (): void => {
    this.records.reward.total_exp = this.earned;
  };

  readonly send_Exit = async (): Promise<void> => {
    const reply = await ask(TowerMsg.leave, { id: 1 });
    this.records.reward.is_over = false;
    if (!isFine(reply)) refuseBy(reply.res);
  };
}

/** Copies a successful reply into `record`, or shows the error and resolves with undefined. */
async function send<Id extends RequestId>(
  id: Id,
  body: Requests[Id],
  record: object | null,
): Promise<ReplyTo<Id> | undefined> {
  const reply = await ask(id, body);
  return m.netMgr.copy(record, reply as object) ? reply : undefined;
}
