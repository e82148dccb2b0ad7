import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { guildButtons } from './guildConst';

// What all pages of the guild do again and again.

export const showDone = (text: string): void => D2TweenEffectUtil.showTipsDownToUp(text, 26);

/** Whether the player's post is high enough. */
export const holds = (lowestPost: number): boolean => (m.guild_m.guildpos ?? Number.POSITIVE_INFINITY) <= lowestPost;

/** The same; who lacks the right is told so. */
export function hasRight(lowestPost: number): boolean {
  const isAllowed = holds(lowestPost);
  if (!isAllowed) showRefusal('权限不足');
  return isAllowed;
}

export const showGuildRules = (text: number): void => showRules(LanguageId.GUILD_RULE, text);

/** The guild's button asks for its red dot again. */
export const updateGuildButton = (): void => m.main_m.updateBtnById(guildButtons.guild);
