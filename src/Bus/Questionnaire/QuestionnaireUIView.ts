/*
 * Builds one box per question and collects what the player enters in an `AnswerSheet`. The boxes
 * know nothing of the sheet: they report through callbacks, and the page turns refusals into
 * toasts and new choices into scrolling. `submit` lets the sheet check the answers, sends them,
 * and closes the page if the server accepts them.
 */
import type { DisplayNode } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import { EQuestionType } from '#src/config/questionnaire';
import { ResConfig } from '#src/config/ResConfig';
import type { Pt_answer_item } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { QuestionnaireBlankItemUI } from '#src/ui/scenes/Questionnaire/QuestionnaireBlankItemUI';
import { QuestionnaireMultiItemUI } from '#src/ui/scenes/Questionnaire/QuestionnaireMultiItemUI';
import { QuestionnaireSingleItemUI } from '#src/ui/scenes/Questionnaire/QuestionnaireSingleItemUI';
import { QuestionnaireViewUI } from '#src/ui/scenes/Questionnaire/QuestionnaireViewUI';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { AnswerSheet } from './AnswerSheet';
import { blankBox, multiBox, singleBox } from './questionBoxes';

declare global {
  interface Views {
    QuestionnaireUIView: QuestionnaireUIView;
  }
}

/** Lists the questions. The answers are reset each time the page is shown. */
export class QuestionnaireUIView extends UIPanel<QuestionnaireViewUI> {
  static readonly _name = 'QuestionnaireUIView';
  static readonly ress = [
    ...QuestionnaireViewUI.ress,
    ...QuestionnaireSingleItemUI.ress,
    ...QuestionnaireMultiItemUI.ress,
    ...QuestionnaireBlankItemUI.ress,
    ResConfig.engineUIRes.atlas.common1,
    ResConfig.engineUIRes.atlas.common2,
    'res/atlas/uiRes/dailytask.atlas',
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private sheet = new AnswerSheet();

  /**
   * Box builders by question type. Their callbacks look up `this.sheet` when they run, so they
   * write to the sheet that `afterShow` has put in place.
   */
  private readonly boxes: Readonly<Record<number, (question: Pt_answer_item) => DisplayNode>> = {
    [EQuestionType.SINGLE]: (question) => singleBox(question, (option) => this.choose(question, option)),
    [EQuestionType.MULTI]: (question) =>
      multiBox(question, {
        isOn: (option) => this.sheet.isChosen(question, option),
        toggle: (option, isOn) => this.toggle(question, option, isOn),
      }),
    [EQuestionType.BLANK]: (question) => blankBox(question, (text) => this.sheet.write(question, text)),
  };

  override afterInit(): void {
    this.ui = new QuestionnaireViewUI();
    EngineUtil.bindClickEvent(this.ui.submitBtn, this.submit, this);
  }

  override afterShow(): void {
    const { quesVbox, v_panel } = this.ui;
    // Replaced before the boxes are built, since a multiple-choice box asks the sheet which
    // options are on while it draws.
    this.sheet = new AnswerSheet();
    // Loops over a copy, because destroying a box can change `children` on the way.
    for (const box of [...quesVbox.children]) box.destroy();
    for (const question of m.questionnaire_m.getCurQuestionnaire()) {
      const box = this.boxes[question.type]?.(question);
      // A question of an unknown type gets no box.
      if (box) quesVbox.addChild(box);
    }
    v_panel.refresh();
    v_panel.scrollTo(0, 0);
  }

  private choose(question: Pt_answer_item, option: number): void {
    const place = this.sheet.choose(question, option);
    // Scrolls after a first answer only. Changing an answer gives no place, so the list stays
    // where the player is reading.
    if (place !== undefined && question.answer[option]?.id) this.scrollToBox(place);
  }

  /**
   * The result goes back to the checkbox, which undoes its tick on false. With a maximum of 3 and
   * three options on, a fourth is refused with a warning, while switching one off is always
   * allowed.
   */
  private toggle(question: Pt_answer_item, option: number, isOn: boolean): boolean {
    const isFine = this.sheet.toggle(question, option, isOn);
    const warning = m.st.getLanguage(LanguageId.QUESTIONNAIRE_SELECT_OVER);
    if (!isFine) Toast.showWarn(formatText(warning, question.max_choose_num ?? 0));
    return isFine;
  }

  private scrollToBox(place: number): void {
    const { quesVbox, v_panel } = this.ui;
    const box = quesVbox.children[place];
    if (!box) return;
    // Ends a scroll that is still running, which could otherwise carry the list away from the box.
    v_panel.vScrollBar?.stopScroll();
    v_panel.scrollTo(0, box.y);
  }

  private async submit(): Promise<void> {
    const questions = m.questionnaire_m.getCurQuestionnaire();
    const open = this.sheet.firstOpen(questions);
    // Compare with undefined, as 0 is the first question. Without any questions the index is -1:
    // no box is found, the warning appears and nothing is sent.
    if (open !== undefined) {
      this.scrollToBox(open);
      Toast.showWarn(m.st.getLanguage(LanguageId.QUESTIONNAIRE_NOT_ALL));
      return;
    }
    // Comes second because `fault` looks only at answers that were given and would not notice a
    // missing one.
    const fault = this.sheet.fault(questions);
    // The page may have been closed during the request; hiding the tab view then could hit another
    // page.
    if (fault) Toast.showWarn(fault);
    else if ((await m.questionnaire_m.sendQuestionnaire(this.sheet.answers)) && this.isShow())
      m.common_tab.hideETabView();
  }
}
