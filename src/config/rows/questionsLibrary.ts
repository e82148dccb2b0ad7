/*
 * Types the question rows of cfg_questionsLibrary.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_questionsLibrary: QuestionsLibraryRow;
  }
}

export type QuestionsLibraryRow = Row<
  'cfg_questionsLibrary',
  {
    id: number;
    type?: number;
    question: string;
    /** Index of the correct answer, from 1. */
    true_answer: number;
    /**
     * Since true_answer counts from 1, a value of 2 means answer[1].
     */
    answer: readonly string[];
  }
>;
