import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import type { Id } from '#src/proto';

/** Number of top ranks with their own background and medal. */
export const PODIUM = 3;
export const podiumGround = (place: number): string => `uiRes/arena/lab_ranking_no${place}.png`;
export const podiumBadge = (place: number): string => `uiRes/arena/lab_ranking_no${place}_badge.png`;
export const ROW_GROUND = 'uiRes/common2/ty_lab_carve.png';

/** Rating rank of players who are not ranked yet. */
export const LAST = 1000;
export const placeText = (place: number): string => (place >= LAST ? `${LAST}+` : String(place));

/** Opens the menu to view a player's heroes or add them as a friend. */
export function showRival(id: Id): void {
  const { PlayerOpt_Other, PlayerOpt_AddFriend } = PlayerOpt.all;
  void m.common_popUp_m.showPlayerOpt(id, [PlayerOpt_Other, PlayerOpt_AddFriend]);
}
