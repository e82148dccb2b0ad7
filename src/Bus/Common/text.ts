import { type Argument, fillLanguageText, formatText } from '#src/config/placeholders';

/** Returns a text of cfg_language with its values filled in. A text counts them either from `$0` or from `{0}`. */
export function text(id: number, ...values: readonly Argument[]): string {
  const pattern = m.st.getLanguage(id);
  return /\$\d/.test(pattern) ? fillLanguageText(pattern, values) : formatText(pattern, ...values);
}
