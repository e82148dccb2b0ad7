import { escapeRegExp } from 'es-toolkit';
import type { Lookups } from '#src/config/lookups/lookups';
import { Code, refuse } from './Refusal';

const LONGEST_NAME = 5;
const LONGEST_LINE = 40;
/** Control and markup characters. */
export const UNFIT = /[\p{C}[\]<>&]/u;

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

/** Returns the trimmed name, and refuses an invalid one. */
export function fitName(st: Lookups, name: string): string {
  const fit = name.trim();
  if (!fit) refuse(Code.nameEmpty);
  if (fit.length > LONGEST_NAME) refuse(Code.nameTooLong, LONGEST_NAME);
  if (UNFIT.test(fit) || isMasked(st, fit)) refuse(Code.nameMasked);
  return fit;
}

/** Returns a chat message with banned words masked. Refuses an empty or overlong one. */
export function fitLine(st: Lookups, text: string): string {
  if (!text.trim() || text.length > LONGEST_LINE) refuse(Code.badRequest);
  return maskWords(st, text);
}
