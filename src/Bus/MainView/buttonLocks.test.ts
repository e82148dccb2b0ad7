import { expect, test } from 'vitest';
import { EFuncOpenType } from '#src/Bus/FuncOpen/FuncOpenCache';
import { openClient } from '#src/game/testClient';

test.each([
  ['the wishing well', 204],
  ['the questionnaire', 205],
  ['the races', 506],
])('the server opens the button of %s at the login, and can lock it again', async (_, button) => {
  await openClient({}, {}, ['open_function 391006']);
  expect(m.main_m.isBtnActive(button)).toBe(true);

  m.main_m.lockBtnById(button);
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
  expect(active()).toEqual([204, 205, 506]);
});
