import { LanguageId } from '#src/config/LanguageId';

/** Explains a screen of the genes. */
export const showRules = (text: number, title: number = LanguageId.GENE_RULE): void =>
  void m.common_tips.showHelp([title, text].map((id) => m.st.getLanguage(id)));
