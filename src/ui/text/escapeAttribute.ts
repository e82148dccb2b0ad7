/** Keeps a value from ending the attribute that holds it. References in it stay what they are. */
export const escapeAttribute = (value: string): string =>
  value.replace(/[<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
