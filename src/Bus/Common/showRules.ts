/** Opens the help popup with language ids: the title first, then the rules. */
export function showRules(...ids: readonly number[]): void {
  void m.common_tips.showHelp(ids.map((id) => m.st.getLanguage(id)));
}
