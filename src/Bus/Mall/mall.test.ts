/*
 * Pushes newly opened shops to a fresh module and checks which shop of one type it keeps: the
 * highest of the first push, and later one that beats the current shop.
 */
import { expect, test, vi } from 'vitest';
import { openClient } from '#src/game/testClient';
import { MysteryShopMsg } from '#src/proto';
import { MalModule } from './MalModule';

const nature = (id: number, lvl: number) => ({ id, type: 3, lvl });
const shop = (shop_id: number, shop_lvl: number) => ({ shop_id, shop_type: 3, shop_lvl });

test('the highest new shop of a type is used, and a later push changes it only to a higher one', async () => {
  const { push } = await openClient({ cfg_mysterystore: [nature(1, 1), nature(2, 2), nature(3, 3), nature(4, 4)] });
  // The login has opened all four shops, so the test uses a new manager.
  const mall = new MalModule();
  m.Mall_m = mall;
  m.netMgr.offAll(MysteryShopMsg.ListenGetCanOpenShop);
  mall.ListenGetCanOpenShop();
  // The stub records the calls and keeps the real method from running.
  const open = vi.spyOn(m.YMain, 'set_is_open').mockReturnValue();

  // The higher shop comes first, so code that simply kept the last entry would end with 1 and fail
  // here.
  await push(MysteryShopMsg.ListenGetCanOpenShop, { shop_info: [shop(2, 2), shop(1, 1)] });
  expect(mall.natureShopId).toBe(2);
  expect(open).toHaveBeenCalledWith(390901, true);
  await push(MysteryShopMsg.ListenGetCanOpenShop, { shop_info: [shop(1, 1)] });
  expect(mall.natureShopId, 'known already').toBe(2);
  await push(MysteryShopMsg.ListenGetCanOpenShop, { shop_info: [shop(4, 4)] });
  expect(mall.natureShopId).toBe(4);
});
