import { set } from '#engine';
import { confirmOffer, offerChallenge } from '#src/Bus/Common/challengeOffer';
import { Pause } from '#src/Bus/Common/Pause';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import type { TimesRecord } from '#src/Bus/Vip/vipTypes';
import { WarResult } from '#src/battle/battleTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { ask, isFine } from '#src/framework/network/replies';
import { type Pt_war_command, type Replies, type Requests, TowerMsg } from '#src/proto';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { refuseBy } from '#src/ui/tips/refusals';
import { MAIN_BUTTON, newClimbRecords } from './dungeonsTypes';

type Done<Id extends keyof Replies> = ((reply: Replies[Id]) => void) | undefined;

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
    m.main_m.updateBtnById(MAIN_BUTTON);
    m.common_tab.refreshETabViewBtns();
  };

  // ── Challenges ──

  readonly send_ChallengeNum = (): Promise<unknown> =>
    this.send(TowerMsg.challenges, { id: 0 }, this.records.challenge);
  readonly send_BoughtdNum = (done?: Done<TowerMsg.boughtChallenges>): Promise<unknown> =>
    this.send(TowerMsg.boughtChallenges, { id: 0 }, this.records.challenge, done);

  readonly send_BuyChallenge = (done?: Done<TowerMsg.buyChallenge>): Promise<unknown> =>
    this.send(TowerMsg.buyChallenge, { id: 0 }, this.records.challenge, (reply) => {
      this.records.challenge.buy_num++;
      done?.(reply);
    });

  /** Offers another challenge, paid with a ticket if the bag has one and with diamonds otherwise. */
  readonly popupBuyDialog = (done?: () => void, isOut = false): void => {
    const { challenge: counts } = this.records;
    const ticketId = Number(m.st.table.cfg_general.row(TICKET)?.value ?? 0);
    const ticket = ticketId ? m.bag_m.getBagItemByItemId(ticketId) : null;
    if (!ticket || counts.buy_num >= counts.buy_total) {
      offerChallenge({ copy: ECopy.Dungeons, counts, isOut, buy: () => this.send_BuyChallenge(() => done?.()) });
      return;
    }
    const question = text(LanguageId.COM_ADDCHALLENGE, ticketId, 1);
    confirmOffer(RichTextUtil.convertItemID(question, TICKET_SIZE, TICKET_SIZE), () =>
      m.bag_m.useBagItem(0, ticket, done),
    );
  };

  // ── The climb ──

  readonly send_EnterBattle = (tier: number, done?: Done<TowerMsg.start>): void => {
    const isSeveral = this.timesChanges?.isAutoAction ?? false;
    const { challenge, battle, reward } = this.records;
    const enter = (): Promise<unknown> =>
      this.send(TowerMsg.start, { instance_tier: tier, is_open_vip_challage: isSeveral }, battle, (reply) => {
        reward.total_exp = battle.total_exp;
        done?.(reply);
      });
    const { challenge_num } = challenge;
    const isShort = challenge_num > 0 && challenge_num < m.vip.getCurTimesChallenge(ECopy.Dungeons);
    if (isSeveral && isShort) confirmOffer(text(LanguageId.COM_LACKDOUBLENUM), enter);
    else void enter();
  };

  readonly send_Battle_Normal = (instance_id: number, done?: Done<TowerMsg.fightFloor>): Promise<unknown> =>
    this.send(TowerMsg.fightFloor, { instance_id }, this.records.battle, (reply) => {
      this.battleCommand = reply.war_command ?? undefined;
      done?.(reply);
    });

  readonly send_Battle_Reward = (instance_id: number, done?: Done<TowerMsg.fightRewardFloor>): Promise<unknown> =>
    this.send(TowerMsg.fightRewardFloor, { instance_id }, null, (reply) => {
      this.battleCommand = reply.war_command ?? undefined;
      done?.(reply);
    });

  readonly send_Recive_Normal = (instance_id: number, done?: Done<TowerMsg.settleFloor>): Promise<unknown> => {
    const { reward, battle } = this.records;
    return this.send(TowerMsg.settleFloor, { instance_id }, reward, (reply) => {
      reward.is_over = reply.next_instance_id === 0;
      if (!reward.is_over) battle.instance_id = reply.next_instance_id;
      done?.(reply);
    });
  };

  /** The last level ends the climb, whatever the server replies. */
  readonly send_Recive_Reward = async (instance_id: number, done?: Done<TowerMsg.settleRewardFloor>): Promise<void> => {
    const reply = await ask(TowerMsg.settleRewardFloor, { instance_id });
    this.records.reward.is_over = true;
    if (!m.netMgr.copy(this.records.reward, reply)) return;
    // An id past the last level means that all are cleared.
    if (this.battleCommand?.war_res === WarResult.WON) this.records.battle.instance_id = instance_id + 1;
    done?.(reply);
  };

  readonly send_Inspire = (payment: number, done?: Done<TowerMsg.inspire>): Promise<unknown> => {
    const { buffer, battle } = this.records;
    return this.send(TowerMsg.inspire, { inspire_type: payment }, buffer, (reply) => {
      set(battle, buffer);
      this.inspireEvent?.();
      done?.(reply);
    });
  };

  readonly send_Exit = async (done?: Done<TowerMsg.leave>): Promise<void> => {
    const reply = await ask(TowerMsg.leave, { id: 1 });
    this.records.reward.is_over = false;
    if (isFine(reply)) done?.(reply);
    else refuseBy(reply.res);
  };

  /** Resolves on any reply. `done` is called and `record` is updated only on success. */
  private async send<Id extends RequestId>(
    id: Id,
    body: Requests[Id],
    record: object | null,
    done?: (reply: ReplyTo<Id>) => void,
  ): Promise<void> {
    const reply = await ask(id, body);
    if (m.netMgr.copy(record, reply as object)) done?.(reply);
  }
}
