import { evalFormula } from '#src/config/formula';

export const FormulaUtil = {
  /** Evaluates a formula and logs any errors in it. */
  evalFormula: (formula: string): number | boolean => evalFormula(formula, (text) => ELog.w(text)),
};
