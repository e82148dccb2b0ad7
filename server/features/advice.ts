/** Advises the player on where the heroes can still be improved. */
import { handle } from '#server/game/handlers';
import { GrowthMsg } from '#src/proto';
import { isFunctionOpen } from './functions';

handle(GrowthMsg.ways, (player) => {
  const { cfg_strengthen, cfg_uiview } = player.game.tables;
  // A way whose view is missing or names no function counts as open.
  const isOpen = ({ view_id }: Tables['cfg_strengthen']): boolean => {
    const func = cfg_uiview.row(view_id)?.func_id;
    return !func || isFunctionOpen(player, func);
  };
  const ways = [...cfg_strengthen.rows.values()].filter(isOpen);
  // The reply's function_id is the id of the cfg_strengthen row, not the view's func_id.
  return { guide_info: ways.map(({ id }) => ({ function_id: id })) };
});
