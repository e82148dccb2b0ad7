/*
 * Checks that a way to improve is left out while the function behind its view is locked.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { GrowthMsg } from '#src/proto';

test('the growth advice lists only unlocked functions', async () => {
  const { enter } = await startTestServer({
    cfg_uiview: [{ id: 1 }, { id: 2, func_id: 12 }, { id: 3, func_id: 13 }],
    cfg_functionopen: [
      { id: 12, lvl_num: [1, 1] },
      { id: 13, lvl_num: [1, 50] },
    ],
    cfg_strengthen: [1, 2, 3].map((id) => ({ id, view_id: id })),
  });
  const client = await enter('ann');
  const { guide_info } = await client.ask(GrowthMsg.ways, { id: 0 });
  // View 1 names no function and function 12 is open; function 13 is still locked, which removes
  // way 3.
  expect(guide_info.map(({ function_id }) => function_id)).toEqual([1, 2]);
});
