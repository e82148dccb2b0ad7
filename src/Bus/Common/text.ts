import { formatText } from '#src/config/placeholders';

/** A text of the game, with its values from `{0}`. */
export const text = (id: number, ...values: readonly (string | number)[]): string =>
  formatText(m.st.getLanguage(id), ...values);
