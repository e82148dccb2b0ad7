import type { Image, Label } from '#engine';
import { classHead } from '#src/Bus/Common/classHead';
import type { Pt_rank_item } from '#src/proto';

export const PODIUM = 3;
export const podium = (place: number): string => `uiRes/arena/lab_ranking_no${place}`;

type BoardCell = Record<'rank_idImg' | 'img_bg' | 'rank_headIcon', Image> &
  Record<'rank_id' | 'rank_headName' | 'lab_score', Label>;
type BoardLine = Pick<Pt_rank_item, 'role_rank_id' | 'hero_id' | 'nickname' | 'role_rank_score'>;

/** Draws a row of a season ranking, except for its tier. `place` starts at 1. */
export function drawBoardRow(cell: BoardCell, line: BoardLine, place: number): void {
  const isOnPodium = place <= PODIUM;
  cell.rank_idImg.visible = isOnPodium;
  cell.rank_id.visible = !isOnPodium;
  if (isOnPodium) cell.rank_idImg.skin = `${podium(place)}_badge.png`;
  cell.img_bg.skin = isOnPodium ? `${podium(place)}.png` : 'uiRes/common2/ty_lab_carve.png';
  cell.img_bg.alpha = isOnPodium || place % 2 ? 1 : 0;
  cell.rank_id.text = String(line.role_rank_id);
  cell.rank_headIcon.skin = classHead(line.hero_id);
  cell.rank_headName.text = line.nickname;
  cell.lab_score.text = String(line.role_rank_score);
}
