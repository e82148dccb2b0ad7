export const QuestionnaireConst = {
  TAB_QUESTIONNAIRE_NAME: 'questionnaire',
  VIEW_ID: 391006,
} as const;

export enum EQuestionType {
  SINGLE,
  /** Free text. */
  BLANK,
  MULTI,
  /** Has nothing to answer it with. */
  DEFAULT,
}
