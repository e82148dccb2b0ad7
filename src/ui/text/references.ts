import { LanguageId } from '#src/config/LanguageId';
import { rareTextSrc } from '#src/config/quality';
import { findCell } from '#src/config/tableSet';
import { FormulaUtil } from '#src/framework/game/FormulaUtil';

const WHITE = '#FFFFFF';
const references = /#(\w*)@(\w*)-(\w*)#/g;
const formulas = /`\$\{([^}]+)\}`/g;

type Show = (value: string, rare: number) => string;

function replaceReferences<T>(text: T, show: Show): T | string {
  if (typeof text !== 'string') return text;
  return text.replace(references, (_, name, field, key) => {
    const table = `cfg_${name}`;
    ELog.i(`当前匹配表：${table}`);
    const value = findCell(m.st.table, table, key, field);
    if (value === undefined || value === '') return '';
    return show(String(value), Number(findCell(m.st.table, table, key, 'rare') ?? 0));
  });
}

/**
 * Replaces references such as "#item@name-10034#" (that item's name) with their values. Unknown references are removed.
 */
export const convertTable = <T>(text: T): T | string => replaceReferences(text, (value) => value);

/** Like `convertTable`, but colours each value by its rarity, if it has one. */
export const convertSystemTable = <T>(text: T): T | string =>
  replaceReferences(text, (value, rare) => (rare ? `[color='${rareTextSrc[rare] ?? WHITE}']${value}[-]` : value));

/** Replaces arithmetic in `${…}` between backticks with its value, with at most two decimals. */
export function convertFormula<T>(text: T): T | string {
  if (typeof text !== 'string') return text;
  return text.replace(formulas, (_, formula) => {
    const value = Number(FormulaUtil.evalFormula(formula));
    return Number.isFinite(value) ? String(Math.round(value * 100) / 100) : '0';
  });
}

/** The description of a skill at a level and a number of stars. */
export function convertSkillDesByLv(text: string | null | undefined, level = 0, star = 0): string {
  if (!text) return m.st.getLanguage(LanguageId.COM_NODES);
  let filled = level === 0 ? text : text.replaceAll('{lv}', String(level));
  if (star >= 0) filled = filled.replaceAll('{star}', String(star));
  return convertFormula(convertTable(filled));
}
