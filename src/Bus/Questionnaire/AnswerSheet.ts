import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { EQuestionType } from '#src/config/questionnaire';
import type { Pt_answer_item, Pt_submit_answer } from '#src/proto';

const LONGEST_TEXT = 70;

const {
  QUESTIONNAIRE_ID: NUMBER,
  QUESTIONNAIRE_NOT_ALL: NOT_ALL,
  QUESTIONNAIRE_NOT_FILL: NOT_FILLED,
  QUESTIONNAIRE_NOT_SELECT: NOT_CHOSEN,
  QUESTIONNAIRE_SELECT_OVER: TOO_MANY,
  QUESTIONNAIRE_TEXT_LIMIT: TOO_LONG,
} = LanguageId;

/** The player's answers so far, in the order in which the questions were first answered. */
export class AnswerSheet {
  readonly answers: Required<Pt_submit_answer>[] = [];
  /** Selection state of each option, by the id of the multiple-choice question. */
  private readonly flags = new Map<number, boolean[]>();

  /** Records a single choice. Returns the answer's index if it is a new one. */
  choose({ id, answer }: Pt_answer_item, option: number): number | undefined {
    const chosen = answer[option];
    return this.record({ id, answer: chosen ? [chosen.index] : [], advise: '' });
  }

  isChosen({ id }: Pt_answer_item, option: number): boolean {
    return this.flags.get(id)?.[option] ?? false;
  }

  /** Returns false if the option would exceed the maximum number of choices. */
  toggle(question: Pt_answer_item, option: number, isOn: boolean): boolean {
    const { id, answer, max_choose_num: most } = question;
    const flags = this.flags.get(id) ?? answer.map(() => false);
    if (isOn && most && flags.filter(Boolean).length >= most) return false;
    flags[option] = isOn;
    this.flags.set(id, flags);
    this.record({ id, answer: answer.filter((_, i) => flags[i]).map(({ index }) => index), advise: '' });
    return true;
  }

  write({ id }: Pt_answer_item, advise: string): void {
    this.record({ id, answer: [], advise });
  }

  private record(answer: Required<Pt_submit_answer>): number | undefined {
    const place = this.answers.findIndex(({ id }) => id === answer.id);
    if (place < 0) return this.answers.push(answer) - 1;
    this.answers[place] = answer;
    return undefined;
  }

  /** Returns the index of the first unanswered question, or undefined if all are answered. */
  firstOpen(questions: readonly Pt_answer_item[]): number | undefined {
    if (this.answers.length > 0 && this.answers.length >= questions.length) return undefined;
    return questions.findIndex(({ id, type }) => {
      const answer = this.answers.find((given) => given.id === id);
      return !answer || (type === EQuestionType.BLANK && answer.advise === '');
    });
  }

  /** Returns the reason why the answers can't be submitted, if any. */
  fault(questions: readonly Pt_answer_item[]): string | undefined {
    for (const given of this.answers) {
      const question = questions.find(({ id }) => id === given.id);
      const fault = question ? faultOf(question, given) : text(NOT_ALL);
      if (fault) return fault;
    }
    return undefined;
  }
}

function faultOf(
  { id, type, max_choose_num: most }: Pt_answer_item,
  { answer, advise }: Required<Pt_submit_answer>,
): string | undefined {
  if (type === EQuestionType.BLANK) {
    if (advise === '') return text(NUMBER, id) + text(NOT_FILLED);
    return advise.length > LONGEST_TEXT ? text(NUMBER, id) + text(TOO_LONG, LONGEST_TEXT) : undefined;
  }
  if (type === EQuestionType.MULTI && most && answer.length > most) return text(NUMBER, id) + text(TOO_MANY, most);
  return answer.length === 0 ? text(NOT_CHOSEN, id) : undefined;
}
