import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, NodeEvent, type RadioGroup, type TextInput } from '#engine';
import { openScreens, pass, press } from '#src/Bus/Common/testScreens';
import { EQuestionType } from '#src/config/questionnaire';
import type { Pt_answer_item } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { QuestionnaireModule } from './QuestionnaireModule';
import { QuestionnaireUIView } from './QuestionnaireUIView';

const { SINGLE, MULTI, BLANK, DEFAULT } = EQuestionType;
const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
const toast = vi.spyOn(Toast, 'Show').mockReturnValue();
const request = vi.fn();
const tagLogReq = vi.fn();
const [lockBtnById, unLockBtnById, registETabView, hideETabView] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];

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

beforeEach(() => {
  vi.clearAllMocks();
  const texts = { 41001: 'most {0}', 41002: 'choose {0}', 41003: 'no {0} ', 41004: 'limit {0}', 41005: 'empty' };
  openScreens({
    cfg_language: Object.entries({ ...texts, 41006: 'all', 41007: 'thanks' }).map(([id, zh]) => ({ id: +id, zh })),
  });
  Object.assign(m, {
    netMgr: { request, tagLogReq },
    main_m: { lockBtnById, unLockBtnById },
    common_tab: { registETabView, hideETabView },
    questionnaire_m: new QuestionnaireModule(undefined as never),
  });
});

async function open(...questions: Pt_answer_item[]) {
  const asked = m.questionnaire_m.reqQuestionnaire();
  request.mock.lastCall![2]({ data: { res: { result: 1 }, question: questions, questionnaire_id: 4 } });
  expect(await asked).toBe(true);
  const { ui } = (await m.uiMgr.showUI(QuestionnaireUIView))!;
  pass(40);
  const find = <Node extends DisplayNode>(box: number, name: string) =>
    ui.quesVbox.children[box]!.getChildByName(name) as Node;
  return {
    choose: (box: number, option: number) => press(find<RadioGroup>(box, 'radios').items[option]!),
    tick: (box: number, option: number) =>
      press(find<DisplayNode & { getCell(i: number): DisplayNode }>(box, 'list_options').getCell(option)),
    write: (box: number, text: string) => {
      const input = find(box, 'box_input').getChildByName('input_text') as TextInput;
      input.text = text;
      input.event(NodeEvent.BLUR);
    },
    /** What the player is told. */
    submit: () => {
      showTip.mockClear();
      press(ui.submitBtn);
      return showTip.mock.lastCall?.[0];
    },
  };
}

test('answers are checked one after the other, then sent', async () => {
  const page = await open(question(3, BLANK), question(1, SINGLE), question(2, MULTI, { max_choose_num: 2 }));
  expect(page.submit()).toBe('all');
  page.choose(0, 1);
  for (const option of [0, 2, 1]) page.tick(1, option);
  expect(showTip.mock.lastCall?.[0]).toBe('most 2');
  expect(page.submit()).toBe('all');
  page.write(2, 'x'.repeat(71));
  expect(page.submit()).toBe('no 3 limit 70');
  page.write(2, '');
  expect(page.submit()).toBe('no 3 empty');
  page.write(2, 'x'.repeat(70));
  for (const option of [0, 2]) page.tick(1, option);
  expect([page.submit(), tagLogReq.mock.calls]).toEqual(['choose 2', []]);
  page.tick(1, 1);
  expect(page.submit()).toBeUndefined();
  const answer_list = [
    { id: 1, answer: ['B'], advise: '' },
    { id: 2, answer: ['B'], advise: '' },
    { id: 3, answer: [], advise: 'x'.repeat(70) },
  ];
  expect(tagLogReq.mock.lastCall?.slice(0, 2)).toEqual([10520002, { questionnaire_id: 4, answer_list }]);
  request.mockClear();
  tagLogReq.mock.lastCall![2](true, {}, 1);
  expect([toast.mock.lastCall?.[0], hideETabView.mock.calls.length, request.mock.lastCall?.[0]]).toEqual([
    'thanks',
    1,
    10520001,
  ]);
});

test('a default answers its question; one without answers keeps the rest from being sent', async () => {
  const page = await open(question(1, SINGLE, { default_index: 2 }));
  page.submit();
  expect(tagLogReq.mock.lastCall?.[1].answer_list).toEqual([{ id: 1, answer: ['C'], advise: '' }]);
  m.uiMgr.hideUI(QuestionnaireUIView);
  expect((await open(question(1, SINGLE, { default_index: 1 }), question(2, DEFAULT))).submit()).toBe('all');
  expect(registETabView).toHaveBeenCalledTimes(1);
});

test('the button goes when the server has nothing to ask', async () => {
  const asked = m.questionnaire_m.reqQuestionnaire();
  request.mock.lastCall![2]({ data: { res: { result: 2300 } } });
  expect([await asked, lockBtnById.mock.calls, unLockBtnById.mock.calls]).toEqual([false, [[205]], []]);
});
