import type { DisplayNode } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { showText } from '#src/ui/children';
import { ArenaUtil } from './ArenaUtil';
import type { EnemyDatas } from './arenaTypes';

/** Of somebody who isn't known. */
export const OUTLINE = 'uiRes/arena/img_arena_outline.png';

/** The opponent's leader. */
export const rivalPicture = ({ role_hero_data: [leader] }: EnemyDatas): string =>
  ArenaUtil.getHeroConfig(leader?.class_id ?? 0) || OUTLINE;

/** Name and odds, below a picture. */
export function showInfo(parent: DisplayNode, name: string, wins: number, fights: number): void {
  const info = parent.getChildByName('box_fighterInfo');
  if (!info) return;
  const odds = wins && fights ? Math.floor((100 * wins) / fights) : 0;
  showText(info, 'lab_fighterName', name);
  showText(info, 'lab_fighterOdds', m.st.getLanguage(LanguageId.ARENA_ODDS, `${odds}%`));
}
