/*
 * Checks that main screen buttons become active and inactive with the state of their features. A
 * test client runs against a game server in the same process, and each test changes the state on
 * one side and then reads `isBtnActive` on the client.
 */
import { expect, test } from 'vitest';
import { passSecond } from '#server/game/moments';
import { EFuncOpenType } from '#src/Bus/FuncOpen/FuncOpenCache';
import { MainButton } from '#src/config/buttonIds';
import { type Client, openClient } from '#src/game/testClient';
import { RaceMsg } from '#src/proto';

async function answerQuestions(): Promise<void> {
  // Picks the first option of each question. A question without options gets an empty list.
  const answers = m.questionnaire_m.getCurQuestionnaire().map(({ id, answer }) => ({
    id,
    answer: answer.slice(0, 1).map(({ index }) => index),
    advise: '更多地图',
  }));
  expect(await m.questionnaire_m.sendQuestionnaire(answers)).toBe(true);
}

test.each([
  ['the wishing well', 'its campaign is over', MainButton.pray, ({ gm }: Client) => gm('pass_time 14')],
  ['the questionnaire', 'it is answered', MainButton.questionnaire, answerQuestions],
  [
    'the races',
    'they are over',
    MainButton.rankRush,
    ({ push }: Client) => push(RaceMsg.list, { res: { result: 3000, param: [] }, activity_list: [] }),
  ],
])('the server opens the button of %s at the login, and locks it once %s', async (_, _end, button, finish) => {
  const client = await openClient({}, {}, ['open_function 391006']);
  expect(m.main_m.isBtnActive(button)).toBe(true);
  await finish(client);
  // Lets a second of the server's game time pass and the client settle, so that the button is read
  // only after the change has arrived.
  passSecond(client.server.game);
  await client.idle();
  expect(m.main_m.isBtnActive(button)).toBe(false);
});

test('the storage of the wishing well opens although it has no button', async () => {
  await openClient({}, {}, ['open_function 391005']);
  expect(m.YMain.get_is_open(391005)).toBe(true);
});

test('a button that the server has opened appears when its function opens', async () => {
  await openClient();
  const active = () => [204, 205, 506, 300, 314].filter((id) => m.main_m.isBtnActive(id));
  expect(active()).toEqual([]);

  for (const view of [391004, 391006, 393104]) {
    m.funcOpen.cache.setOpen(view, true, EFuncOpenType.Cfg);
    m.funcOpen.updateOpen(view);
  }
  // 300 and 314 are watched too but not expected, so this also proves that opening the three views
  // does not activate them.
  expect(active()).toEqual([204, 205, 506]);
});
