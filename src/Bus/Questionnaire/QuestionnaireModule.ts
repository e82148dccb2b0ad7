/*
 * Makes the questionnaire available to the rest of the client as `m.questionnaire_m`. It requests
 * the questions when the module starts, opens the page, and passes everything else on to its
 * model, which owns the data. The getters read the model's current questions, so their results
 * change with each fetch.
 */
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { Pt_answer_item, Pt_submit_answer } from '#src/proto';
import { QuestionnaireConst } from './QuestionnaireConst';
import { QuestionnaireModel } from './QuestionnaireModel';
import { QuestionnaireUIView } from './QuestionnaireUIView';

declare global {
  interface Modules {
    questionnaire_m: QuestionnaireModule;
  }
}

/** The server's player questionnaire. */
@Injectable(moduleInjector)
export class QuestionnaireModule extends Module {
  static override readonly _name = 'questionnaire_m';

  private readonly model = new QuestionnaireModel();

  initModule(): void {
    void this.reqQuestionnaire();
  }

  readonly showQuestionnaireUIView = (): Promise<void> =>
    m.common_tab.showETabViewByType(QuestionnaireConst.TAB_QUESTIONNAIRE_NAME, QuestionnaireUIView._name);

  readonly showQuestionnaireDot = (): boolean => false;
  /**
   * An arrow function that needs no `this`, because the model hands it to `addPage` as a bare
   * function. It keeps the red dot off.
   */
  readonly showRedot = (): boolean => false;

  reqQuestionnaire(): Promise<boolean> {
    return this.model.reqQuestionnaireData();
  }
  sendQuestionnaire(answers: Pt_submit_answer[]): Promise<boolean> {
    return this.model.sendQuestionnaire(answers);
  }

  getCurQuestionnaire(): readonly Pt_answer_item[] {
    return this.model.questions;
  }
  /**
   * Undefined if no current question has this id; the index lookup below gives -1 instead.
   */
  getCurQuestionnaireById(id: number): Pt_answer_item | undefined {
    return this.model.questions.find((question) => question.id === id);
  }
  getCurQuestionnaireIndexById(id: number): number {
    return this.model.questions.findIndex((question) => question.id === id);
  }
}
