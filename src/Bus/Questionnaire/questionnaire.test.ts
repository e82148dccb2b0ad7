/*
 * Runs the questionnaire window against canned server replies and checks what the player sees and
 * what is sent. The client is rebuilt before every test, while the two button mocks are shared and
 * only cleared. open() stubs the replies, loads the questions, shows the window and returns
 * helpers that act on its boxes by position. A test then answers through these helpers and
 * compares the tip from submit() with the messages on the line.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, NodeEvent, type RadioGroup, type TextInput } from '#engine';
import { EQuestionType } from '#src/config/questionnaire';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { type Pt_answer_item, QuestionnaireMsg } from '#src/proto';
import { QuestionnaireConst } from './QuestionnaireConst';
import { QuestionnaireUIView } from './QuestionnaireUIView';

const { SINGLE, MULTI, BLANK, DEFAULT } = EQuestionType;
const [lockBtnById, unLockBtnById] = [vi.fn(), vi.fn()];

/**
 * Letter and text differ on purpose: an expected answer of 'B' shows that the letter is sent and
 * not 'B, B'.
 */
const options = ['A', 'B', 'C'].map((index) => ({ index, answer: `${index}, ${index}`, id: 0 }));
const question = (id: number, type: number, more: Partial<Pt_answer_item> = {}): Pt_answer_item => ({
  id,
  type,
  title: `question ${id}`,
  answer: type === BLANK ? [] : options,
  default_index: 0,
  max_choose_num: 0,
  ...more,
});

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  // Tips can be joined from two texts: 41003 and 41004 give 'no 3 limit 70', which is why 41003
  // ends in a space.
  const texts = { 41001: 'most {0}', 41002: 'choose {0}', 41003: 'no {0} ', 41004: 'limit {0}', 41005: 'empty' };
  client = await openClient({
    cfg_language: Object.entries({ ...texts, 41006: 'all', 41007: 'thanks' }).map(([id, zh]) => ({ id: +id, zh })),
  });
  override({ main_m: { lockBtnById, unLockBtnById } });
});

/** The server has one fixed set of questions, so these are canned. */
async function open(...questions: Pt_answer_item[]) {
  client.line.stubReply(QuestionnaireMsg.info, { question: questions, questionnaire_id: 4 });
  client.line.stubReply(QuestionnaireMsg.submit, 1);
  expect(await m.questionnaire_m.reqQuestionnaire()).toBe(true);
  const { ui } = (await m.uiMgr.showUI(QuestionnaireUIView))!;
  pass(40);
  // The cast is unchecked, so a helper fits only a box of its own question type.
  const find = <Node extends DisplayNode>(box: number, name: string) =>
    ui.quesVbox.children[box]!.getChildByName(name) as Node;
  return {
    choose: (box: number, option: number) => press(find<RadioGroup>(box, 'radios').items[option]!),
    tick: (box: number, option: number) =>
      press(find<DisplayNode & { getCell(i: number): DisplayNode }>(box, 'list_options').getCell(option)),
    write: (box: number, text: string) => {
      const input = find(box, 'box_input').getChildByName('input_text') as TextInput;
      input.text = text;
      // Assigning the text moves no focus, so the blur that follows real typing is fired by hand.
      input.event(NodeEvent.BLUR);
    },
    /** Submits and returns the tip shown to the player. */
    submit: () => {
      // Without this, a submit that shows no tip would return the one before it.
      client.showTip.mockClear();
      press(ui.submitBtn);
      return client.showTip.mock.lastCall?.[0];
    },
  };
}

test('answers are checked one after the other, then sent', async () => {
  // The questions arrive as 3, 1, 2, yet box 0 holds question 1, box 1 question 2 and box 2
  // question 3.
  const page = await open(question(3, BLANK), question(1, SINGLE), question(2, MULTI, { max_choose_num: 2 }));
  expect(page.submit()).toBe('all');
  page.choose(0, 1);
  // A and C fill the limit of two, so ticking B is refused and leaves both selected.
  for (const option of [0, 2, 1]) page.tick(1, option);
  expect(client.showTip.mock.lastCall?.[0]).toBe('most 2');
  expect(page.submit()).toBe('all');
  page.write(2, 'x'.repeat(71));
  expect(page.submit()).toBe('no 3 limit 70');
  // A box that was emptied again gets its own tip, unlike the untouched one above, which gave
  // 'all'.
  page.write(2, '');
  expect(page.submit()).toBe('no 3 empty');
  page.write(2, 'x'.repeat(70));
  // Ticking A and C again clears them. The empty list also proves that no failed submit has sent
  // anything.
  for (const option of [0, 2]) page.tick(1, option);
  expect([page.submit(), client.line.bodies(QuestionnaireMsg.submit)]).toEqual(['choose 2', []]);
  page.tick(1, 1);
  expect(page.submit()).toBeUndefined();
  // Choices travel in answer, and written text in advise.
  const answer_list = [
    { id: 1, answer: ['B'], advise: '' },
    { id: 2, answer: ['B'], advise: '' },
    { id: 3, answer: [], advise: 'x'.repeat(70) },
  ];
  expect(client.line.sent.at(-1)).toEqual([QuestionnaireMsg.submit, { questionnaire_id: 4, answer_list }]);
  // The spy has to be in place before idle() lets the reply to the submission be handled.
  const hideETabView = vi.spyOn(m.common_tab, 'hideETabView');
  await client.idle();
  expect([client.toast.mock.lastCall?.[0], hideETabView.mock.calls.length, client.line.sent.at(-1)?.[0]]).toEqual([
    'thanks',
    1,
    QuestionnaireMsg.info,
  ]);
});

test('a default choice answers its question, and an unanswered question blocks sending', async () => {
  const registETabView = vi.spyOn(m.common_tab, 'registETabView');
  const page = await open(question(1, SINGLE, { default_index: 2 }));
  page.submit();
  expect(client.line.bodies(QuestionnaireMsg.submit).at(-1)?.answer_list).toEqual([
    { id: 1, answer: ['C'], advise: '' },
  ]);
  m.uiMgr.hideUI(QuestionnaireUIView);
  // Question 1 is answered by its default, so 'all' can only come from question 2.
  expect((await open(question(1, SINGLE, { default_index: 1 }), question(2, DEFAULT))).submit()).toBe('all');
  expect(registETabView, 'the login has registered the window').not.toHaveBeenCalled();
  expect(m.common_tab.getTabView(QuestionnaireConst.TAB_QUESTIONNAIRE_NAME)?.tabBtns).toHaveLength(1);
});

test('the button is hidden when the server has no questions', async () => {
  client.line.stubReply(QuestionnaireMsg.info, 2300);
  const isShown = m.questionnaire_m.reqQuestionnaire();
  // The await stands first, so the mock calls are read after the reply has been handled.
  expect([await isShown, lockBtnById.mock.calls, unLockBtnById.mock.calls]).toEqual([false, [[205]], []]);
});
