/** Texts have placeholders of three kinds. All are filled in one pass, so a filled-in value is never scanned again. */

export type Argument = string | number | bigint;

/** Fills a language text, where "$0" is the first argument. A placeholder without an argument is left as is. */
export function fillLanguageText(text: string, args: readonly Argument[]): string {
  return text.replace(/\$(\d+)/g, (placeholder, position) => String(args[Number(position)] ?? placeholder));
}

/**
 * Fills an error text, where "$1" is the first parameter. "$12" is the twelfth, or with fewer parameters the first
 * followed by a 2. A placeholder without a parameter is replaced by `missing` if given, otherwise left as is.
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

/**
 * Fills a system message like an error text, but escapes the parameters: the result is markup and may contain player
 * names.
 */
export function fillSystemText(text: string, params: readonly Argument[]): string {
  return fillErrorText(text, params.map(escapeMarkup));
}

/** Fills a pattern where "{0}" is the first argument. A placeholder without an argument is left as is. */
export function formatText(pattern: string, ...args: readonly Argument[]): string {
  return pattern.replace(/\{(\d+)\}/g, (placeholder, position) => String(args[Number(position)] ?? placeholder));
}

/**
 * Escapes text for any markup: characters that could start a tag, reference or placeholder become character references.
 */
export function escapeMarkup(text: Argument): string {
  return String(text).replace(/[&<>[\]#$"'`]/g, (character) => `&#${character.charCodeAt(0)};`);
}
