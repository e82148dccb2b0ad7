/** Escapes a value so that it cannot break out of its attribute. Character references are left unchanged. */
export const escapeAttribute = (value: string): string =>
  value.replace(/[<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
