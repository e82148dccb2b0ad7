import { expect, test, vi } from 'vitest';
import { openDevelopedClient } from '#src/game/testClient';

const TICKET = 200142;

test('the buy dialog uses one ticket of a stack and leads on', async () => {
  const { gm, idle } = await openDevelopedClient();
  await gm(`get_item ${TICKET} 2`);
  const before = m.bag_m.getNumByTabId(TICKET);
  const done = vi.fn();

  m.bag_m.useBagItem(0, m.bag_m.getBagItemByItemId(TICKET), done);
  await idle();

  expect(done).toHaveBeenCalledOnce();
  expect(m.bag_m.getNumByTabId(TICKET)).toBe(before - 1);
});
