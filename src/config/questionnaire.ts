export enum EQuestionType {
  SINGLE,
  /** Free text. */
  BLANK,
  MULTI,
  /** Has nothing to answer it with. */
  DEFAULT,
}
