/*
 * Checks on the real game content which goods the shop reports as useless to a player, at three
 * stages: as a newcomer, after a GM order has opened the functions, and with every hero at the
 * highest level. The stages build on each other and must stay in this order.
 */
import { expect, test } from 'vitest';
import { partBox } from '#content/features/boosterArmor';
import { growthItems } from '#content/features/growthGoods';
import { cardOf } from '#content/features/mounts';
import { goodsIds } from '#content/features/shopGoods';
import { runCommand } from '#server/features/gm/commands';
import { heroesOf } from '#server/features/heroes/Hero';
import { readContent } from '#server/game/content';
import { startTestServer } from '#server/testServer';
import { gmOrderOf } from '#src/config/gmLine';
import { ShopMsg } from '#src/proto';

const { potion, strongPotion, injection } = goodsIds;
const forLater = [growthItems.stoneShard, growthItems.stoneBox, partBox.item, cardOf(1003)];
const forLevels = [potion, strongPotion, injection, growthItems.training, growthItems.owl];

test('the shop offers what the player can use: nothing for locked functions, and no levels at the highest one', async () => {
  const { enter, game } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  // Entries with `num` 0 are the useless ones. The result follows the order of the two lists
  // above, not that of the reply, so `toEqual` can compare it directly.
  const hidden = async () => {
    const { need_list } = await client.ask(ShopMsg.CS_SHOP_SHOPING_INFO, {});
    const useless = need_list.filter(({ num }) => num === 0).map(({ base_id }) => base_id);
    return [...forLater, ...forLevels].filter((kind) => useless.includes(kind));
  };
  expect(await hidden()).toEqual(forLater);
  runCommand(player, gmOrderOf('develop'));
  expect(await hidden()).toEqual([]);
  for (const hero of heroesOf(player)) hero.level = game.tables.cfg_herolvl!.rows.size;
  expect(await hidden()).toEqual(forLevels);
});
