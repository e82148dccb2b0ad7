import { set, timer } from '#engine';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { ANSWERS_TO_ROLL, FEAST_NPC, GUILD_CAMP_MAP } from '#src/config/guildCamp';
import type { RoleInfo } from '#src/ecs/core';
import { onClickNPC, onClickPlayer } from '#src/ecs/hud/taps';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildCampMsg, type Sc_10410016, type Sc_10410019, type Sc_10410020 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildCampViewUI } from '#src/ui/scenes/Guild/GuildCampViewUI';
import { showDone } from '#src/ui/tips/showDone';
import { UIPanel } from '#src/ui/view/UIPanel';
import { GuildCampCheerView } from './GuildCampCheerView';
import { GuildCampInviteView } from './GuildCampInviteView';
import { GuildCampQuestionView } from './GuildCampQuestionView';
import { GuildCampRollView, NoticeKind } from './GuildCampRollView';

declare global {
  interface Views {
    GuildCampView: GuildCampView;
  }
}

const REFRESH_MS = 5000;

/** The camp overlay: the feast, the progress of an energy share, and the exit. */
export class GuildCampView extends UIPanel<GuildCampViewUI> {
  static readonly _name = 'GuildCampView';
  static readonly ress = GuildCampViewUI.ress;
  override layerType = LayerType.D3SceneHUDLayer;

  /** Whether the feast is on. Undefined until the server reports it. */
  isOpen: boolean | undefined;
  /** True while an energy share is running. */
  inLink = false;
  private hasEaten = false;
  private sharedSeconds = 0;

  override afterInit(): void {
    this.ui = new GuildCampViewUI();
    const { btn_exit, btn_cheer, btn_question, have_eat } = this.ui;
    EngineUtil.bindClickEvent(btn_exit, () => void exit());
    EngineUtil.bindClickEvent(btn_cheer, () => void m.uiMgr.showUI(GuildCampCheerView));
    EngineUtil.bindClickEvent(btn_question, () => void GuildCampQuestionView.open());
    EngineUtil.bindClickEvent(have_eat, this.walkToMeal, this);
  }

  override afterShow(): void {
    this.isOpen = undefined;
    this.hideQuesDot();
    this.restart();
    this.whileShown(RECONNECTED_EVENT, this.restart);
    this.loopWhileShown(500, this.hideIfElsewhere);
    this.whileShown(onClickPlayer, this.onTapPlayer);
    this.whileShown(onClickNPC, this.onTapNpc);
    m.guild_m.onCampLinkInvite();
    this.undoAtHide(m.guild_m.offCampLinkInvite);
    this.undoAtHide(onPush(GuildCampMsg.sharingStarted, (push) => this.startShare(push)));
    this.undoAtHide(onPush(GuildCampMsg.sharingFailed, () => this.endShare()));
    this.undoAtHide(onPush(GuildCampMsg.quizState, (push) => this.onQuiz(push)));
    this.undoAtHide(onPush(GuildCampMsg.gains, (push) => this.onSettlement(push)));
  }

  override afterHide(): void {
    for (const popup of [GuildCampCheerView, GuildCampQuestionView, GuildCampRollView, GuildCampInviteView])
      m.uiMgr.hideUI(popup);
  }

  /** Reads the camp's state again. */
  override onUpdateUI(): void {
    void this.fetchState();
  }

  /** Fetches the player's camp state and returns whether it succeeded. */
  async reqInfo(): Promise<boolean> {
    const [info] = (await askFor(GuildCampMsg.ownState, {}))?.info_list ?? [];
    if (!info) return false;
    const { exp_num, exp_time, have_eat, hand_num } = this.ui;
    this.hasEaten = Boolean(info.is_edible);
    exp_num.text = FormatUtil.numTranfer(info.gain_exp);
    exp_time.text = `${info.exp_addition / 100}%`;
    set(have_eat, { text: this.hasEaten ? '已食用' : '立即前往', underline: !this.hasEaten });
    hand_num.text = String(info.role_num);
    return true;
  }

  hideQuesDot(): void {
    this.ui.ques_dot.visible = false;
  }

  /** The player can change maps without using the exit, for example by following a team captain. */
  private hideIfElsewhere(): void {
    if (m.ecsCtrl.curMapId !== GUILD_CAMP_MAP) this.onHide();
  }

  /** A share does not outlive its connection. */
  private restart(): void {
    this.endShare();
    this.onUpdateUI();
  }

  private async fetchState(): Promise<void> {
    const state = await m.guild_m.model.reqEnterCamp();
    if (!state || !this.isShow() || !(await this.reqInfo())) return;
    this.isOpen = state.is_start === 1;
    this.drawState();
    if (this.isOpen) this.loopWhileShown(REFRESH_MS, this.refresh);
    else timer.clear(this, this.refresh);
    this.ui.ques_dot.visible = this.isOpen && isFine(await ask(GuildCampMsg.question, {}));
  }

  /** Whoever is expelled stays in the camp until he has read the notice. */
  private refresh(): void {
    if (m.guild_m.isGuild && !m.netMgr.isUnanswered(GuildCampMsg.info)) void this.reqInfo();
  }

  private drawState(): void {
    const { camp_info, btn_cheer, btn_question, top_tip, top_text } = this.ui;
    for (const node of [camp_info, btn_cheer, btn_question]) node.visible = this.isOpen === true;
    top_tip.visible = this.inLink || this.isOpen === false;
    const percent = Math.round((100 * this.sharedSeconds) / shareSeconds());
    set(
      top_text,
      this.inLink
        ? { text: `能量共享...${percent}%`, color: '#D6D5D5' }
        : { text: '篝火盛宴尚未开启', color: '#E63232' },
    );
  }

  // ── The feast ──

  private get canEat(): boolean {
    return this.isShow() && this.isOpen === true && !this.hasEaten;
  }

  private walkToMeal(): void {
    if (this.canEat) m.ecsCtrl.gotoNPC(FEAST_NPC, () => void this.eat());
  }

  private onTapNpc([, { npcId }]: [number, RoleInfo]): void {
    if (npcId === FEAST_NPC) void this.eat();
  }

  private async eat(): Promise<void> {
    if (!this.canEat || !(await m.guild_m.model.reqCampEat())) return;
    this.hasEaten = true;
    await this.reqInfo();
  }

  private onQuiz({ isEnd, question_res }: Sc_10410020): void {
    this.ui.ques_dot.visible = !isEnd;
    if (!isEnd) return;
    m.uiMgr.hideUI(GuildCampQuestionView);
    if (question_res >= ANSWERS_TO_ROLL) void m.uiMgr.showAndUpdateUI(GuildCampRollView, { type: NoticeKind.roll });
  }

  private onSettlement(info: Sc_10410016): void {
    void m.uiMgr.showAndUpdateUI(GuildCampRollView, { type: NoticeKind.settlement, info });
    this.onUpdateUI();
  }

  // ── Energy shares ──

  private onTapPlayer([, { uid }]: [number, RoleInfo, unknown]): void {
    if (!uid || uid === m.YMain.plyId || (this.inLink && !this.isOpen)) return;
    void m.common_popUp_m.showPlayerOpt(uid, [PlayerOpt.all.PlayerOpt_Trans]);
  }

  private startShare({ isInit, role_name }: Sc_10410019): void {
    if (this.inLink) return;
    showDone(
      isInit
        ? `你接受了玩家${role_name}的能量共享邀请，正在进行能量共享`
        : `${role_name}接受了你的能量邀请，正在进行能量共享`,
    );
    this.inLink = true;
    // An invitation that arrived just before could no longer be accepted.
    m.guild_m.state.invite_list = [];
    m.uiMgr.hideUI(GuildCampInviteView);
    this.sharedSeconds = 0;
    this.drawState();
    this.loopWhileShown(1000, this.tickShare);
  }

  private tickShare(): void {
    if (this.sharedSeconds >= shareSeconds()) {
      void this.finishShare();
      return;
    }
    this.sharedSeconds++;
    this.drawState();
  }

  private async finishShare(): Promise<void> {
    timer.clear(this, this.tickShare);
    if (await m.guild_m.model.reqLinkEnd()) showDone('传功结束');
    this.endShare();
  }

  private endShare(): void {
    timer.clear(this, this.tickShare);
    this.inLink = false;
    this.drawState();
  }
}

const shareSeconds = (): number => m.guild_m.getGuildCamp(1)?.time ?? 1;

async function exit(): Promise<void> {
  if (await m.guild_m.model.reqExitCamp()) await m.guild_m.leaveCamp();
}
