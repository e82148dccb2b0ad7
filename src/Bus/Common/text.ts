import { type Argument, fillLanguageText, formatText } from '#src/config/placeholders';

/** Returns a cfg_language text with its values filled in. Placeholders start at either `$0` or `{0}`. */
export function text(id: number, ...values: readonly Argument[]): string {
  const pattern = m.st.getLanguage(id);
  return /\$\d/.test(pattern) ? fillLanguageText(pattern, values) : formatText(pattern, ...values);
}
