import type { Player } from '#server/game/Player';
import { LoginMsg } from '#src/proto';

/** Pushes the bonus that an inspire has just added. `row` is the copy's row of cfg_inspire. */
export function pushInspireBonus(player: Player, row: number, times = 1): void {
  const bonus = player.game.st.getInspireData(row)?.property ?? [];
  player.push(LoginMsg.inspired, { attr: bonus.map(([att_id, value]) => ({ att_id, att_value: value * times })) });
}
