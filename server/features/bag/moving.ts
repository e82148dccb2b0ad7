/*
 * Registers, as soon as it is imported, the handlers that sell from a stack, move stacks between
 * bag and storage and tidy both, each working on the stores that `storesOf` returns for the
 * player.
 */
import { giveAssets } from '#server/features/assets';
import { demandConsent, saleLosses } from '#server/features/losses';
import { handle } from '#server/game/handlers';
import { Code, refuse } from '#server/game/Refusal';
import { BagMsg } from '#src/proto';
import { rowOf, storesOf } from './stores';

handle(BagMsg.SaleGoodsProto, (player, { id, num, agreed }) => {
  const { bag } = storesOf(player);
  const stack = bag.get(id);
  const { price } = rowOf(player, stack.kind);
  if (!price) return refuse(Code.badRequest);
  if (num > stack.count) refuse(Code.notEnoughMaterial);
  // Must come before `take`: without the player's consent, neither the stack nor the balance may
  // change.
  demandConsent(agreed, saleLosses(player, [stack], num));
  bag.take(id, num);
  const [currency, each] = price;
  // A price is per piece: at 10 each, 20 pieces pay 200.
  giveAssets(player, [[currency, each * num]]);
});

handle(BagMsg.PushInStorageProto, (player, { id }) => {
  const { bag, storage } = storesOf(player);
  if (!rowOf(player, bag.get(id).kind).put_entrepot) refuse(Code.badRequest);
  bag.moveTo(storage, id);
});

handle(BagMsg.ArrangeBagProto, (player) => {
  const { bag, storage } = storesOf(player);
  for (const store of [bag, storage]) store.tidy();
});

handle(BagMsg.PullOutStorageProto, (player, { id }) => {
  const { bag, storage } = storesOf(player);
  storage.moveTo(bag, id);
});
