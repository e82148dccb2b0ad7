/** Texts have placeholders of three kinds. All are filled in one pass, so a filled-in value is never scanned again. */

export type Argument = string | number | bigint;

/** Language texts: "$0" is the first argument. A placeholder without an argument stays. */
export function fillLanguageText(text: string, args: readonly Argument[]): string {
  return text.replace(/\$(\d+)/g, (placeholder, position) => String(args[Number(position)] ?? placeholder));
}

/**
 * Error texts: "$1" is the first parameter. "$12" is the twelfth, or with fewer parameters the first and a 2. A placeholder
 * without a parameter stays, unless something else is to stand there.
 */
export function fillErrorText(text: string, params: readonly Argument[], missing?: string): string {
  return text.replace(/\$(\d+)/g, (placeholder, digits: string) => {
    for (let end = digits.length; end > 0; end--) {
      const param = params[Number(digits.slice(0, end)) - 1];
      if (param !== undefined) return param + digits.slice(end);
    }
    return missing ?? placeholder;
  });
}

/** System messages: as error texts, but they become markup, and a parameter may be a name that a player made up. */
export function fillSystemText(text: string, params: readonly Argument[]): string {
  return fillErrorText(text, params.map(escapeMarkup));
}

/** Patterns in code and some language texts: "{0}" is the first argument. A placeholder without an argument stays. */
export function formatText(pattern: string, ...args: readonly Argument[]): string {
  return pattern.replace(/\{(\d+)\}/g, (placeholder, position) => String(args[Number(position)] ?? placeholder));
}

/** Shows as it is in any markup: what would be read as a tag, a reference or a placeholder becomes a character reference. */
export function escapeMarkup(text: Argument): string {
  return String(text).replace(/[&<>[\]#$"'`]/g, (character) => `&#${character.charCodeAt(0)};`);
}
