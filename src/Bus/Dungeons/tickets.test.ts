import { expect, test, vi } from 'vitest';
import { openDevelopedClient } from '#src/game/testClient';

const TICKET = 200142;

test('using a ticket takes one from the stack and calls back', async () => {
  const { gm, idle } = await openDevelopedClient();
  await gm(`get_item ${TICKET} 2`);
  const before = m.bag_m.getNumByTabId(TICKET);
  const done = vi.fn();

  m.bag_m.useBagItem(0, m.bag_m.getBagItemByItemId(TICKET), done);
  await idle();

  expect(done).toHaveBeenCalledOnce();
  expect(m.bag_m.getNumByTabId(TICKET)).toBe(before - 1);
});
