/** Asks every player the same few questions once. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { EQuestionType } from '#src/config/questionnaire';
import { type Pt_submit_answer, QuestionnaireMsg } from '#src/proto';

const QUESTIONNAIRE = 1;
const LONGEST_TEXT = 70;

const { SINGLE, MULTI, BLANK } = EQuestionType;
/** Options are keyed A, B, C and so on. */
const options = (...answers: readonly string[]) =>
  answers.map((answer, i) => ({ index: String.fromCharCode(65 + i), answer, id: i + 1 }));

interface Question {
  readonly id: number;
  readonly type: EQuestionType;
  readonly title: string;
  readonly answer: ReturnType<typeof options>;
  readonly max_choose_num?: number;
}

const questions: Question[] = [
  {
    id: 1,
    type: SINGLE,
    title: '1. 你是怎么知道这款游戏的？',
    answer: options('朋友推荐', '视频或直播', '广告', '其他'),
  },
  { id: 2, type: SINGLE, title: '2. 目前的战斗难度感觉如何？', answer: options('太简单', '刚刚好', '太难') },
  {
    id: 3,
    type: MULTI,
    title: '3. 你最喜欢哪些玩法？（最多选择3项）',
    max_choose_num: 3,
    answer: options('挂机闯关', '首领挑战', '竞技场', '基因培养', '兵团协作', '城内闲逛'),
  },
  { id: 4, type: BLANK, title: '4. 你还希望我们改进什么？（70字以内）', answer: [] },
];

/**
 * Doubles as the marker for having taken part: while given is undefined, the questionnaire is
 * still open to the player.
 */
const answersOf = keptState('questionnaire.answers', (_: Player) => ({
  given: undefined as readonly Pt_submit_answer[] | undefined,
}));

/**
 * A question without an entry in the list counts as an empty answer, which fails for each type.
 */
function isAnswered({ id, type, answer, max_choose_num }: Question, given: Pt_submit_answer[]) {
  const { answer: chosen = [], advise = '' } = given.find((one) => one.id === id) ?? {};
  if (type === BLANK) return advise !== '' && advise.length <= LONGEST_TEXT;
  // A single choice allows one key. Otherwise the question's own maximum applies, or the number of
  // options if it has none: question 3 accepts one to three of its six keys.
  const most = type === SINGLE ? 1 : (max_choose_num ?? answer.length);
  const isKnown = chosen.every((key) => answer.some(({ index }) => index === key));
  return isKnown && chosen.length > 0 && chosen.length <= most;
}

handle(QuestionnaireMsg.info, (player) => {
  if (answersOf(player).given) refuse(Code.noQuestionnaire);
  return { question: questions, questionnaire_id: QUESTIONNAIRE };
});

handle(QuestionnaireMsg.submit, (player, { questionnaire_id, answer_list }) => {
  const state = answersOf(player);
  // Refusing a second submission here keeps the first answers and stops the deed below from being
  // reported again.
  if (questionnaire_id !== QUESTIONNAIRE || state.given) refuse(Code.noQuestionnaire);
  if (!questions.every((question) => isAnswered(question, answer_list))) refuse(Code.badRequest);
  // Whatever else the list holds has not been checked.
  state.given = questions.map(({ id, type }) => {
    // The entry must exist, because isAnswered has just refused lists that lack one. Both take the
    // first entry with this id, so what is stored is what was checked.
    const { answer, advise } = answer_list.find((one) => one.id === id)!;
    // Keeps just the field that was checked for the type and blanks the other, so unchecked text
    // or keys never reach the state.
    return type === BLANK ? { id, answer: [], advise } : { id, answer, advise: '' };
  });
  did(player, Deed.questionnaire);
});
