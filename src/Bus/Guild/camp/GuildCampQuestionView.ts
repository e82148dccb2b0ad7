import { askToOpen } from '#src/Bus/Common/askToOpen';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { countingDown } from '#src/framework/time/countingDown';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildCampMsg, type Sc_10410011 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildCampQuestionViewUI } from '#src/ui/scenes/Guild/GuildCampQuestionViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

/** The file names are the opposite of the states that they are used for. */
const rowSkins = {
  chosen: 'uiRes/guildCamp/btn_expedition_unselected.png',
  other: 'uiRes/guildCamp/btn_expedition_selected.png',
};
const confirmSkins = { ready: 'uiRes/common2/ty_btn _yellow.png', idle: 'uiRes/common2/ty_btn _gray_mid.png' };

/** The current question of the feast's quiz. */
export class GuildCampQuestionView extends UIPanel<GuildCampQuestionViewUI> {
  static readonly _name = 'GuildCampQuestionView';
  static readonly ress = GuildCampQuestionViewUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  /** Counted from 1; 0 while nothing is chosen. */
  private choice = 0;

  static async open(): Promise<void> {
    const question = await askToOpen(GuildCampQuestionView, m.guild_m.model.reqCampQues());
    if (!question || !m.uiMgr.isShowing('GuildCampView')) return;
    take(question);
    await m.uiMgr.showUI(GuildCampQuestionView);
  }

  override afterInit(): void {
    this.ui = new GuildCampQuestionViewUI();
    const { popView, choose_list, event_confirm } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(choose_list, {
      draw: (cell, answer: string, index) => {
        cell.answer.text = answer;
        cell.bg.skin = index + 1 === this.choice ? rowSkins.chosen : rowSkins.other;
      },
      tap: (_, index) => this.choose(index + 1),
    });
    EngineUtil.bindClickEvent(event_confirm, () => void this.confirm());
  }

  override afterShow(): void {
    this.showQuestion();
    this.loopWhileShown(1000, this.drawTime);
    this.undoAtHide(onPush(GuildCampMsg.question, (question) => this.replaceQuestion(question)));
    this.whileShown(RECONNECTED_EVENT, this.fetchQuestion);
  }

  /** The quiz goes on while the connection is cut, and an answer always counts for the current question. */
  private async fetchQuestion(): Promise<void> {
    const question = await m.guild_m.model.reqCampQues();
    if (question) this.replaceQuestion(question);
    else this.onHide();
  }

  private replaceQuestion(question: Sc_10410011): void {
    take(question);
    this.showQuestion();
  }

  private get isLocked(): boolean {
    return m.guild_m.state.question?.question_index !== 0;
  }

  private showQuestion(): void {
    this.choice = m.guild_m.state.question?.question_index ?? 0;
    this.draw();
  }

  private draw(): void {
    const { ui } = this;
    const data = m.guild_m.state.question;
    const row = data && m.st.getQuestion(data.question_id);
    if (!row) return;
    ui.question_title.text = `第${data.question_num}题`;
    ui.question_des.text = row.question;
    ui.question_num.text = `答题正确数量：${data.question_res}`;
    ui.choose_list.array = row.answer;
    ui.event_confirm.skin = this.choice > 0 && !this.isLocked ? confirmSkins.ready : confirmSkins.idle;
    this.drawTime();
  }

  private drawTime(): void {
    const { question_time = 0 } = m.guild_m.state.question ?? {};
    this.ui.question_time.text = `答题倒计时：${FormatUtil.getMSShowBySecond(question_time)}`;
  }

  private choose(choice: number): void {
    if (this.isLocked) return;
    this.choice = choice;
    this.draw();
  }

  private async confirm(): Promise<void> {
    const { choice } = this;
    const data = m.guild_m.state.question;
    if (!data || choice === 0 || this.isLocked) return;
    const reply = await m.guild_m.model.reqCampAnswer(choice);
    if (!reply) return;
    data.question_index = choice;
    if (reply.is_correct) {
      data.question_res++;
      showDone('答对了');
    } else showRefusal('答错了');
    this.showQuestion();
    m.uiMgr.getUI('GuildCampView')?.hideQuesDot();
  }
}

function take(question: Sc_10410011): void {
  m.guild_m.state.question = countingDown(question, 'question_time');
}
