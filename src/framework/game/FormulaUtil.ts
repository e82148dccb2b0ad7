import { evalFormula } from '#src/config/formula';

export const FormulaUtil = {
  /** The value of a formula; what is wrong with it goes to the log. */
  evalFormula: (formula: string): number | boolean => evalFormula(formula, (text) => ELog.w(text)),
};
