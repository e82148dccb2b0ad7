/*
 * Fetches the questionnaire, keeps its questions and id, and submits the answers. A good reply
 * adds the page and unlocks its main button; a refusal can lock the button. A successful
 * submission starts a new fetch, so the button follows what the server offers next.
 */
import { sortBy } from 'es-toolkit';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { askFor, isFine } from '#src/framework/network/replies';
import { requestInTime } from '#src/framework/network/requestInTime';
import { type Pt_answer_item, type Pt_submit_answer, QuestionnaireMsg, type Sc_10520001 } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { Toast } from '#src/ui/tips/Toast';
import { QuestionnaireConst } from './QuestionnaireConst';
import { QuestionnaireUIView } from './QuestionnaireUIView';

/** Result code for a server that has no questionnaire. */
const NOTHING_TO_ASK = 2300;
const { TAB_QUESTIONNAIRE_NAME, VIEW_ID } = QuestionnaireConst;

export class QuestionnaireModel {
  questions: readonly Pt_answer_item[] = [];
  private id = 0;
  private hasWindow = false;

  async reqQuestionnaireData(): Promise<boolean> {
    // Does the work for either outcome as well as judging the reply.
    const judge = (reply: Sc_10520001): boolean => {
      if (isFine(reply)) this.take(reply);
      else this.onRefused(reply.res.result);
      return isFine(reply);
    };
    // No result from the request counts as a failure.
    return (
      (await requestInTime(QuestionnaireMsg.info, { id: 1 }, judge, m.st.getLanguage(LanguageId.COM_OVER_TIME))) ??
      false
    );
  }

  private take({ question, questionnaire_id }: Sc_10520001): void {
    // The page shows its boxes in this order, and question indexes are used as box positions.
    this.questions = sortBy(question, ['id']);
    this.id = questionnaire_id;
    // Each successful submission leads back here, so the flag keeps the page from being added
    // twice.
    if (!this.hasWindow) {
      addPage(QuestionnaireUIView, VIEW_ID, { window: TAB_QUESTIONNAIRE_NAME, dot: m.questionnaire_m.showRedot });
    }
    this.hasWindow = true;
    m.main_m.unLockBtnById(MainButton.questionnaire);
  }

  private onRefused(code: number): void {
    ELog.w(`no questionnaire: ${code}`);
    if (code === NOTHING_TO_ASK) m.main_m.lockBtnById(MainButton.questionnaire);
  }

  async sendQuestionnaire(answer_list: Pt_submit_answer[]): Promise<boolean> {
    if (!(await askFor(QuestionnaireMsg.submit, { questionnaire_id: this.id, answer_list }))) return false;
    Toast.Show(m.st.getLanguage(LanguageId.QUESTIONNAIRE_SUBMIT_SUCCESS));
    // Not awaited: the submission has succeeded whatever this fetch brings.
    void this.reqQuestionnaireData();
    return true;
  }
}
