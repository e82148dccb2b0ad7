/*
 * Runs the main page of group PVP. The page is drawn from the cache first, then again when refresh
 * has fetched new information. updateStatus turns the match state into line-ups, buttons and a
 * countdown, and the countdown calls it again when the time is up. Both challenge buttons pass
 * their action to challenge, which starts it, offers a purchase first, or refuses.
 */
import { set, Tween, timer } from '#engine';
import { ArenaUtil } from '#src/Bus/Arena/ArenaUtil';
import { offerChallenge } from '#src/Bus/Common/challengeOffer';
import { classHead } from '#src/Bus/Common/classHead';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EGroupPVPStatus } from '#src/config/groupPvp';
import { LanguageId } from '#src/config/LanguageId';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPUI } from '#src/ui/scenes/groupPVP/GroupPVPUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { Slot } from '../GroupPVPCache';
import { GROUP_PVP_WINDOW, GroupPVPText } from '../groupPVPTypes';
import { placeText, showPoints, tierRow } from './looks';

declare global {
  interface Views {
    GroupPVPView: GroupPVPView;
  }
}

const MAGNIFIER = 'uiRes/groupPVP/img_arena_magnifier.png';
/**
 * The distance is in pixels and the times are in milliseconds; `stagger` is the extra delay per
 * cell.
 */
const SLIDE = { distance: 130, ms: 300, stagger: 200 };

/** The main page: the season, the player's tier, the line-ups of the running match and the buttons to start one. */
export class GroupPVPView extends UIPanel<GroupPVPUI> {
  static readonly _name = GROUP_PVP_WINDOW;
  static readonly ress = [...GroupPVPUI.ress, 'uiRes/imgs/battle/img_group_bg.png'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GroupPVPUI();
    const { ui } = this;
    for (const list of [ui.list_self, ui.list_enemy]) {
      // The slot is wrapped in an object because it may itself be undefined, which marks a place
      // still being searched.
      cellsOf(list, { draw: (cell, { slot }: { slot: Slot }) => drawSlot(cell, slot) });
    }
    // The page is fetched again only if the match request succeeded.
    const alone = async (): Promise<void> => {
      if (await m.groupPvp.proxy.matchReq()) await this.refresh();
    };
    const asTeam = (): void => void m.team_m.showTeamView(ECopy.GroupPVP);
    EngineUtil.bindClickEvent(ui.btn_challenge, () => this.challenge(alone));
    EngineUtil.bindClickEvent(ui.btn_challengeGroup, () => this.challenge(asTeam));
    EngineUtil.bindClickEvent(ui.btn_add, () => this.offer());
    EngineUtil.bindClickEvent(ui.txt_help, () => showRules(GroupPVPText.helpTitle, GroupPVPText.help));
    ui.txt_time.text = m.groupPvp.cache.getOpenTimeStr();
  }

  override afterShow(): void {
    this.onUpdateUI();
    void this.refresh();
    // After a lost connection the match may have changed, so the page is fetched again.
    this.whileShown(RECONNECTED_EVENT, this.refresh);
  }

  override afterHide(): void {
    ArenaUtil.hideIconEff(this.ui.loading_icon);
  }

  async refresh(): Promise<void> {
    // The page may have been closed while the request was running, so this is checked after the
    // wait.
    if ((await m.groupPvp.proxy.infoReq()) && this.isShow()) this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const { ui } = this;
    const { cache } = m.groupPvp;
    const { rank, rank_score, rank_num, rank_cross } = cache.pointData;
    ui.txt_rateDate.text = cache.getSeasonTimeStr();
    ui.txt_rank.text = placeText(rank_num);
    ui.txt_rankCross.text = placeText(rank_cross);
    showPoints(ui, ui.loading_tip, rank, rank_score);
    this.updateCount();
    this.updateStatus();
  }

  private updateCount(): void {
    const { challengeNum, challengeTotal } = m.groupPvp.cache;
    this.ui.txt_count.text = `${challengeNum}/${challengeTotal}`;
  }

  // ── The match ──

  updateStatus(animates = false): void {
    const { ui } = this;
    const { cache } = m.groupPvp;
    // Ends the loop of an earlier call, so that it cannot go on after the match state has changed.
    timer.clear(this, this.countDown);
    // A search whose time is up goes back to the default state before anything is drawn, which
    // brings the challenge buttons back.
    if (cache.status === EGroupPVPStatus.match && cache.matchTimeLeft === 0)
      cache.updateStatus2(EGroupPVPStatus.default);
    const { status, matchResult } = cache;
    // Without a match result both lists become empty and the shade is hidden.
    ui.list_self.array = matchResult?.team_self.map((slot) => ({ slot })) ?? [];
    ui.list_enemy.array = matchResult?.team_enemy.map((slot) => ({ slot })) ?? [];
    ui.img_shade.visible = matchResult !== undefined;
    ui.btn_challenge.visible = ui.btn_challengeGroup.visible = status === EGroupPVPStatus.default;
    ui.txt_matchTime.visible = status === EGroupPVPStatus.match;
    // Waits one frame so that the lists can build the cells for the arrays set above.
    if (animates) timer.frameOnce(1, this, this.slideIn);
    if (status !== EGroupPVPStatus.match) return;
    this.loopWhileShown(1000, this.countDown);
    this.countDown();
  }

  private countDown(): void {
    const { matchTimeLeft } = m.groupPvp.cache;
    // At 0 updateStatus resets the state and, no longer searching, returns without starting a new
    // loop.
    if (matchTimeLeft > 0) this.ui.txt_matchTime.text = text(GroupPVPText.matching, matchTimeLeft);
    else this.updateStatus();
  }

  private slideIn(): void {
    for (const list of [this.ui.list_self, this.ui.list_enemy]) {
      for (const index of list.array.keys()) {
        const cell = list.getCell(index);
        if (!cell) continue;
        // A cell may still be moving from an earlier slide, and two tweens would fight over its
        // position.
        Tween.clearAll(cell);
        // The own cells start 130 to the left and the enemy's 130 beyond their width to the right;
        // both end at 0. The cell at index 2 starts after 400 ms and arrives after 700 ms.
        set(cell, { x: list === this.ui.list_self ? -SLIDE.distance : cell.width + SLIDE.distance, alpha: 0 });
        Tween.to(cell, { x: 0, alpha: 1 }, SLIDE.ms, null, null, SLIDE.stagger * index);
      }
    }
  }

  // ── Challenges ──

  private challenge(start: () => unknown): void {
    if (isHeldByCopy()) return;
    const { challengeNum, buyNum, buyTotal } = m.groupPvp.cache;
    if (challengeNum > 0) start();
    else if (buyNum < buyTotal) this.offer(start);
    else showRefusal(text(LanguageId.COM_LACKCHALLENGE));
  }

  /** Offers to buy a challenge. `start` is the action that runs after the purchase. */
  private offer(start?: () => unknown): void {
    const { cache, proxy } = m.groupPvp;
    const counts = {
      challenge_num: cache.challengeNum,
      challenge_total: cache.challengeTotal,
      buy_num: cache.buyNum,
      buy_total: cache.buyTotal,
    };
    const buy = async (): Promise<void> => {
      // Checked before the request, so too few diamonds lead to a refusal and nothing is sent.
      if (cache.buyPrice > m.YMain.Diamond) {
        showRefusal(text(LanguageId.COM_LACKDIAMON));
      } else if (await proxy.buyNumReq()) {
        this.updateCount();
        // The purchase stands even if the page was closed meanwhile, but the challenge is then not
        // started. The add button passes no action, so it just buys.
        if (this.isShow()) start?.();
      }
    };
    offerChallenge({ copy: ECopy.GroupPVP, counts, isOut: start !== undefined, buy });
  }
}

/**
 * An undefined member is drawn as a place being searched, with the magnifier and no level. A
 * member's name carries the server in front, as in 【s_3】 before the nickname.
 */
function drawSlot(cell: CellOf<GroupPVPUI['list_self' | 'list_enemy']>, member: Slot): void {
  cell.img_leader.visible = Boolean(member?.leader);
  cell.skin.skin = member ? classHead(member.class_id) : MAGNIFIER;
  cell.level.visible = member !== undefined;
  cell.txt_lv.text = String(member?.hlv ?? '');
  cell.txt_name.text = member ? `【s_${member.server}】${member.nickname}` : text(GroupPVPText.searching);
  // Called for an empty place too, with an empty text, so that a reused cell does not keep the
  // tier of its former member.
  ArenaUtil.showRich(cell.txt_point, (member && tierRow(member.rank)?.name) ?? '', {
    width: 170,
    height: 36,
    fontSize: 24,
  });
}
