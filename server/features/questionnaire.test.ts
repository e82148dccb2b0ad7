/*
 * Fills in the questionnaire from the server's own questions, then submits three faulty versions
 * before the proper one. The faulty ones must leave no trace, or the proper one would be refused.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { QuestionnaireMsg } from '#src/proto';

test('a questionnaire is accepted once, and only when it is complete', async () => {
  const { enter } = await startTestServer();
  const ann = await enter('ann');
  const { question, questionnaire_id } = await ann.ask(QuestionnaireMsg.info, { id: 1 });
  const answer_list = question.map(({ id, type, answer }) => ({
    id,
    answer: answer.slice(0, 1).map(({ index }) => index),
    advise: type === 1 ? '更多地图' : '',
  }));
  const submit = (answers: typeof answer_list) =>
    ann.try(QuestionnaireMsg.submit, { questionnaire_id, answer_list: answers });
  // No question has enough options to reach the key Z.
  const unknown = answer_list.map((answer) => ({ ...answer, answer: ['Z'] }));
  const silent = answer_list.map((answer) => ({ ...answer, advise: '' }));
  for (const answers of [answer_list.slice(1), unknown, silent]) expect(await submit(answers)).toBe(6);
  expect(await submit(answer_list)).toBe(1);
  // Once answered, both submitting and asking for the questions are refused alike.
  expect([await submit(answer_list), await ann.try(QuestionnaireMsg.info, { id: 1 })]).toEqual([2300, 2300]);
});
