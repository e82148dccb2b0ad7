/*
 * Looks up an achievement sub-type's name in the current language: 1 and 1.9 give the first, while
 * 0 or 5 gives an empty name.
 */
import { LanguageId } from '#src/config/LanguageId';

const { ACHIEVEMENT_SUB_1, ACHIEVEMENT_SUB_2, ACHIEVEMENT_SUB_3, ACHIEVEMENT_SUB_4 } = LanguageId;
const names = [ACHIEVEMENT_SUB_1, ACHIEVEMENT_SUB_2, ACHIEVEMENT_SUB_3, ACHIEVEMENT_SUB_4];

export const AchievementConst = {
  /** Returns the name of a sub-type, 1 to 4. */
  showIconEff(type: number): string {
    const id = names[Math.floor(type) - 1];
    return id === undefined ? '' : m.st.getLanguage(id);
  },
};
