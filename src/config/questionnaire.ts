export enum EQuestionType {
  SINGLE,
  /** Free text. */
  BLANK,
  MULTI,
  /** A question without any input. */
  DEFAULT,
}
