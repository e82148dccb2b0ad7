import type { Label } from '#engine';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { ArenaUtil } from './ArenaUtil';
import type { EnemyDatas } from './arenaTypes';

/** Silhouette shown for an unknown opponent. */
export const OUTLINE = 'uiRes/arena/img_arena_outline.png';

/** Returns the image of the opponent's leader. */
export const rivalPicture = ({ role_hero_data: [leader] }: EnemyDatas): string =>
  ArenaUtil.getHeroConfig(leader?.class_id ?? 0) || OUTLINE;

/** Shows the name and win rate below a portrait. */
export function showInfo(
  parent: NodeWith<{ lab_fighterName: Label; lab_fighterOdds: Label }>,
  name: string,
  wins: number,
  fights: number,
): void {
  const info = childrenOf(parent);
  const odds = wins && fights ? Math.floor((100 * wins) / fights) : 0;
  info.lab_fighterName.text = name;
  info.lab_fighterOdds.text = text(LanguageId.ARENA_ODDS, `${odds}%`);
}
