/** The treasures campaign: its state at the login, and its merchant. */
import { sell } from '#server/features/bag/index';
import { handle } from '#server/game/handlers';
import { login } from '#server/game/moments';
import { Code, refuse } from '#server/game/Refusal';
import { TreasureMsg } from '#src/proto';
import './board';
import { currentCaveId } from './caves';
import { campaign, demandOpen, huntOf } from './hunt';

login.on((player) => {
  const { layers, bought } = huntOf(player);
  // The client takes the chosen prizes and the draws as two lists, so each layer appears in both
  // under its number. A layer without draws still appears in `extract`, with an empty list.
  player.push(TreasureMsg.info, {
    top_prize: Array.from(layers, ([layer, { prizes }]) => ({ layer, location_list: prizes })),
    extract: Array.from(layers, ([layer, { draws }]) => ({ layer, location_list: draws })),
    mall_list: Array.from(bought, ([base_id, num]) => ({ base_id, num })),
    instance_id: currentCaveId(player),
    end_time: campaign.secondsLeft(player),
  });
});

handle(TreasureMsg.buy, (player, { table_id }) => {
  demandOpen(player);
  const { goods_id, price, frequency } = player.game.tables.cfg_treasureshop.row(table_id) ?? refuse(Code.badRequest);
  const { bought } = huntOf(player);
  // This counts the purchase being asked for. With a frequency of 3 and 2 bought, it is 3 and
  // passes, leaving a residual of 0; the next request makes 4 and is refused.
  const count = (bought.get(table_id) ?? 0) + 1;
  if (count > frequency) refuse(Code.soldOut);
  sell(player, [goods_id, 1], [price]);
  // Recorded after the sale, so a refused sale does not use up the limit.
  bought.set(table_id, count);
  return { table_id, residual: frequency - count };
});
