import { escapeRegExp } from 'es-toolkit';
import type { Lookups } from '#src/config/lookups/lookups';
import { Code, refuse } from './Refusal';

const LONGEST_NAME = 5;
const LONGEST_LINE = 40;
/** Blanks and what texts use for markup. */
const UNFIT = /[\s\p{C}[\]<>&]/u;

const words = ({ getMaskWord }: Lookups): string[] =>
  getMaskWord()
    .split(',')
    .map((word) => word.replaceAll(/[*+]/g, '').toLowerCase())
    .filter(Boolean);

/** Whether it holds a word that nobody may write. */
export const isMasked = (st: Lookups, text: string): boolean =>
  words(st).some((word) => text.toLowerCase().includes(word));

/** The text with stars in place of words that nobody may write. */
export function maskWords(st: Lookups, text: string): string {
  return words(st).reduce((rest, word) => rest.replaceAll(new RegExp(escapeRegExp(word), 'gi'), '**'), text);
}

/** The name without blanks around it. One that nobody may have is refused. */
export function fitName(st: Lookups, name: string): string {
  const fit = name.trim();
  if (!fit) refuse(Code.nameEmpty);
  if (fit.length > LONGEST_NAME) refuse(Code.nameTooLong, LONGEST_NAME);
  if (UNFIT.test(fit) || isMasked(st, fit)) refuse(Code.nameMasked);
  return fit;
}

/** A line of a chat, without masked words. An empty or too long one is refused. */
export function fitLine(st: Lookups, text: string): string {
  if (!text.trim() || text.length > LONGEST_LINE) refuse(Code.badRequest);
  return maskWords(st, text);
}
