/**
 * Gives the window name and view id that register the questionnaire page.
 */
export const QuestionnaireConst = {
  TAB_QUESTIONNAIRE_NAME: 'questionnaire',
  VIEW_ID: 391006 as ViewId,
} as const;
