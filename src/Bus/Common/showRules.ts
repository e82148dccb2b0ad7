/** Opens the help with texts of the game: the title first, then the rules. */
export function showRules(...ids: readonly number[]): void {
  void m.common_tips.showHelp(ids.map((id) => m.st.getLanguage(id)));
}
