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

/** "#item@name-10034#" is the name of that item. A reference to nothing leaves nothing. */
export const convertTable = <T>(text: T): T | string => replaceReferences(text, (value) => value);

/** The same; what has a rarity gets its colour. */
export const convertSystemTable = <T>(text: T): T | string =>
  replaceReferences(text, (value, rare) => (rare ? `[color='${rareTextSrc[rare] ?? WHITE}']${value}[-]` : value));

/** Arithmetic in `${…}` between backticks becomes its value, with at most two decimals. */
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
