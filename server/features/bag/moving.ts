import { giveAssets } from '#server/features/assets';
import { handle } from '#server/game/handlers';
import { Code, refuse } from '#server/game/Refusal';
import { BagMsg } from '#src/proto';
import { rowOf, storesOf } from './stores';

handle(BagMsg.SaleGoodsProto, (player, { id, num }) => {
  const { bag } = storesOf(player);
  const { price } = rowOf(player, bag.get(id).kind);
  if (!price) return refuse(Code.badRequest);
  bag.take(id, num);
  const [currency, each] = price;
  giveAssets(player, [[currency, each * num]]);
});

handle(BagMsg.PushInStorageProto, (player, { id }) => {
  const { bag, storage } = storesOf(player);
  if (!rowOf(player, bag.get(id).kind).put_entrepot) refuse(Code.badRequest);
  bag.moveTo(storage, id);
});

handle(BagMsg.ArrangeBagProto, (player) => storesOf(player).bag.tidy());

handle(BagMsg.PullOutStorageProto, (player, { id }) => {
  const { bag, storage } = storesOf(player);
  storage.moveTo(bag, id);
});
