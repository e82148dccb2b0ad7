import { escapeRegExp } from 'es-toolkit';
import type { Lookups } from '#src/config/lookups/lookups';
import { isNameText } from '#src/config/nameText';
import { Code, refuse } from './Refusal';

const LONGEST_NAME = 5;
const LONGEST_LINE = 40;
/** A name that begins like this looks like the sender of a system message. */
const OFFICIAL = /^系统/;
const ORNAMENTS = /[^\u4E00-\u9FA5\da-z]/gi;
/**
 * Control characters and others that show nothing, break the line or turn its direction. Emojis are joined with U+200D
 * and U+FE0F.
 */
const UNSEEN = /(?![\u200D\uFE0F])[\p{Cc}\p{Cf}\p{Co}\p{Cs}\p{Zl}\p{Zp}\p{Default_Ignorable_Code_Point}\u2800]/gu;
/** Accents beyond the second one on a letter, which would pile up over the lines above. */
const PILED = /((?:\u200D*\p{M}){2})(?:\u200D*\p{M})+/gu;
const SEEN = /(?!\u200D|\uFE0F)\S/;

const words = ({ getMaskWord }: Lookups): string[] =>
  getMaskWord()
    .split(',')
    .map((word) => word.replaceAll(/[*+]/g, '').toLowerCase())
    .filter(Boolean);

/** Whether the text contains a banned word. */
export const isMasked = (st: Lookups, text: string): boolean =>
  words(st).some((word) => text.toLowerCase().includes(word));

/** Replaces banned words with asterisks. */
export function maskWords(st: Lookups, text: string): string {
  return words(st).reduce((rest, word) => rest.replaceAll(new RegExp(escapeRegExp(word), 'gi'), '**'), text);
}

/** Whether other players may see this name: it has no unusual characters, and is no banned word in disguise. */
export function isNameFit(st: Lookups, name: string): boolean {
  const letters = name.replaceAll(ORNAMENTS, '');
  return isNameText(name) && !isMasked(st, name) && !isMasked(st, letters) && !OFFICIAL.test(letters);
}

/** Returns what names that look the same have in common: they differ in spaces, in case, or in "O" and "0". */
export const looksOf = (name: string): string =>
  name.replaceAll(/\s/g, '').toLowerCase().replaceAll(/[il]/g, '1').replaceAll('o', '0');

/** Returns the trimmed name, and refuses an invalid one. */
export function fitName(st: Lookups, name: string): string {
  const fit = name.trim();
  if (!fit) refuse(Code.nameEmpty);
  if (fit.length > LONGEST_NAME) refuse(Code.nameTooLong, LONGEST_NAME);
  if (!isNameFit(st, fit)) refuse(Code.nameMasked);
  return fit;
}

/** Returns the text as other players may see it: on one line, readable and with banned words masked. */
export const fitText = (st: Lookups, text: string): string =>
  maskWords(st, text.replaceAll(UNSEEN, '').replaceAll(PILED, '$1'));

/** Returns a chat message as others may see it. Refuses an empty or overlong one. */
export function fitLine(st: Lookups, text: string): string {
  // First, since the patterns take seconds for a text of thousands of characters.
  if (text.length > LONGEST_LINE) refuse(Code.badRequest);
  const fit = fitText(st, text);
  if (!SEEN.test(fit)) refuse(Code.badRequest);
  return fit;
}
