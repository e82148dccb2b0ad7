/*
 * Fills one row of a season ranking and gives podium places other art than the rest. The `place`
 * argument decides the look, while the printed number comes from the line itself.
 */
import type { Image, Label } from '#engine';
import { classHead } from '#src/Bus/Common/classHead';
import { PODIUM, podiumBadge, podiumGround, ROW_GROUND } from '#src/Bus/Rank/boardLook';
import type { Pt_rank_item } from '#src/proto';

type BoardCell = Record<'rank_idImg' | 'img_bg' | 'rank_headIcon', Image> &
  Record<'rank_id' | 'rank_headName' | 'lab_score', Label>;
type BoardLine = Pick<Pt_rank_item, 'role_rank_id' | 'hero_id' | 'nickname' | 'role_rank_score'>;

/** Draws a row of a season ranking, except for its tier. `place` starts at 1. */
export function drawBoardRow(cell: BoardCell, line: BoardLine, place: number): void {
  const isOnPodium = place <= PODIUM;
  cell.rank_idImg.visible = isOnPodium;
  cell.rank_id.visible = !isOnPodium;
  if (isOnPodium) cell.rank_idImg.skin = podiumBadge(place);
  cell.img_bg.skin = isOnPodium ? podiumGround(place) : ROW_GROUND;
  // Below the podium only odd places keep their ground, which stripes the list. With a podium of
  // 3, place 4 gets alpha 0 and place 5 gets 1.
  cell.img_bg.alpha = isOnPodium || place % 2 ? 1 : 0;
  cell.rank_id.text = String(line.role_rank_id);
  cell.rank_headIcon.skin = classHead(line.hero_id);
  cell.rank_headName.text = line.nickname;
  cell.lab_score.text = String(line.role_rank_score);
}
