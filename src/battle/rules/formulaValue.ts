import { evalFormula } from '#src/config/formula';
import type { Formula } from '#src/config/rows/Row';
import { fightSources } from './fightTables';
import type { AttributeRecord } from './RoleAttrMap';

/** Placeholders that the caller fills by position: the skill's level. */
export const formulaChars: readonly string[] = ['#skill_lv#'];

/** Matches placeholders such as "#A@attack#", the attacker's attack. */
const placeholder = /#[\w@]*#/g;

export function checkUnAttKey<Value extends Formula | undefined>(
  formula: Value,
  values: readonly number[],
): Value | string | undefined {
  if (typeof formula !== 'string') return formula;
  if (!formula) return undefined;
  return formulaChars.reduce((text, char, i) => text.replaceAll(char, plain(values[i])), formula as string);
}

/** Evaluates a formula for two fighters. Returns a number, or a boolean for a comparison. Invalid parts count as 0. */
export function getFormulaValue(
  attacker: AttributeRecord,
  defender: AttributeRecord,
  formula: Formula | undefined,
): number | boolean {
  if (typeof formula !== 'string') return formula || 0;
  const text = formula.replace(placeholder, (found) => plain(getAttForStr(found, attacker, defender)));
  let isRefused = false;
  const value = evalFormula(text, (warning) => {
    isRefused = true;
    fightSources.log.w(warning);
  });
  return isRefused || (typeof value === 'number' && !Number.isFinite(value)) ? 0 : value;
}

/** Returns the value of the attribute that a placeholder names. */
export function getAttForStr(text: string, attacker: AttributeRecord, defender: AttributeRecord): number {
  const [side, name] = text.slice(1, -1).split('@');
  if (name === undefined) {
    fightSources.log.e(`获取属性出错:${text}`);
    return 0;
  }
  if (side !== 'A' && side !== 'D') {
    fightSources.log.e(`目标标志符号错误:${side}`);
    return 0;
  }
  const record: Readonly<Record<string, number | undefined>> = side === 'A' ? attacker : defender;
  return (Object.hasOwn(record, name) && record[name]) || 0;
}

/** Formulas do not support exponent notation such as 1e-7. */
function plain(value = 0): string {
  const text = String(value);
  return text.includes('e') ? value.toFixed(20) : text;
}
