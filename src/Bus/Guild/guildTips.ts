import { showRules } from '#src/Bus/Common/showRules';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { showRefusal } from '#src/ui/tips/refusals';

/** Whether the player's post is high enough. */
export const holds = (lowestPost: number): boolean => (m.guild_m.guildpos ?? Number.POSITIVE_INFINITY) <= lowestPost;

/** Like `holds`, but shows a refusal if the post is too low. */
export function hasRight(lowestPost: number): boolean {
  const isAllowed = holds(lowestPost);
  if (!isAllowed) showRefusal('权限不足');
  return isAllowed;
}

export const showGuildRules = (text: number): void => showRules(LanguageId.GUILD_RULE, text);

/** Refreshes the red dot of the guild button. */
export const updateGuildButton = (): void => m.main_m.updateBtnById(MainButton.guild);
