import type { Image, Label } from '#engine';
import { costCell, drawCount } from '#src/Bus/Common/costCells';
import type { SkillContext } from '#src/Bus/Tip/detailTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id } from '#src/proto';
import { childrenOf, type NodeWith } from '#src/ui/children';
import { TextColor } from '#src/ui/text/textColors';
import { Toast } from '#src/ui/tips/Toast';

/** Shows the owned and the required count of a cost item. */
export function showCost([itemId, needed]: Pair, icon: Image, num: Label): boolean {
  const cost = costCell([itemId, needed], m.bag_m.getBagNumByItemId(itemId));
  icon.skin = m.st.GetItemHeadIcon(itemId);
  drawCount(num, cost, TextColor.WHITE, TextColor.RED);
  return cost.isEnough;
}

/** Shows where to get the first missing item. */
export function openMissing(stuff: readonly Pair[] = []): void {
  const [itemId] = stuff.find(([id, count]) => m.bag_m.getBagNumByItemId(id) < count) ?? [];
  if (itemId) void GameUtil.openItemsTip(itemId);
  Toast.Show(m.st.getLanguage(LanguageId.COM_LACKMATERIAL));
}

/** A position of the formation, or the image that follows the finger. */
export type HeroBox = NodeWith<{ icon: Image; bg: Image; txt_name: Label }>;

/** Shows who stands at a position. */
export function showHeroAt(box: HeroBox, heroId: Id | undefined): void {
  const hero = m.role_m.getRoleById(heroId);
  const { icon, bg, txt_name } = childrenOf(box);
  icon.visible = hero !== undefined;
  bg.visible = !hero;
  txt_name.text = hero?.h_name ?? '';
  if (hero) icon.skin = m.st.GetHeroHeadRes(hero.role_id) ?? '';
}

export const lockText = ({ lv }: Tables['cfg_tactics']): string => `战术等级${lv}解锁`;

/** Opens the tip of the skill that all heroes learn from a tactic. */
export function openTacticSkill({ all_skill: [id] = [] }: Tables['cfg_tactics'], context: SkillContext): void {
  if (id) void GameUtil.openSkillTip(id, true, { _name: 'TacticsMain', ...context });
}
