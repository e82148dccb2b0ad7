/*
 * Pins down what the two evaluators return for plain arithmetic, functions and malformed text, in
 * three tables of cases. Malformed text yields a value rather than an exception, so the expected
 * results fix the fallbacks as well as the arithmetic.
 */
import { expect, test, vi } from 'vitest';
import { evalFormula, evalFormulaNoJs } from './formula';

test.each([
  ['1+2*3', 7],
  ['(1+2)*3', 9],
  ['10-4-3', 3],
  ['8/4/2', 1],
  ['-5+3', -2],
  ['2*-3', -6],
  ['2--3', 5],
  ['5*+3', 3],
  ['0/0+5', 5],
  ['5-0/0', 5],
  ['3 - 2', 1],
  ['3 -2', 1],
  ['2*-(1+2)', -6],
  ['1.5.2+1', 2.5],
  ['5*', 0],
  ['', 0],
  ['1/0', Number.POSITIVE_INFINITY],
  ['3>2', true],
  ['1+1==2', true],
  ['2<=1', false],
])('%s is %s in both grammars', (formula, value) => {
  expect(evalFormulaNoJs(formula)).toBe(value);
  expect(evalFormula(formula)).toBe(value);
});

// These run through evalFormula alone, since the plain grammar has no tokens for max, min, commas
// or the backtick wrapper.
test.each([
  ['max(2,3*4)', 12],
  ['1+min(5, max(2,1))*2', 5],
  // biome-ignore lint/suspicious/noTemplateCurlyInString: the tables write formulas so
  ['`${10*3+5}`', 35],
])('%s is %s', (formula, value) => {
  expect(evalFormula(formula)).toBe(value);
});

test.each([
  ['1<2<3', false, '不支持多重比较公式:1<2<3'],
  ['2a+1', 3, '未知符号:a,2a+1'],
  ['(1+2', 3, expect.stringContaining('(1+2')],
  ['1+2)*3', 3, expect.stringContaining('1+2)*3')],
  ['1 2', 1, expect.stringContaining('1 2')],
])('%s logs a warning', (formula, value, text) => {
  const warn = vi.fn();
  expect(evalFormulaNoJs(formula, warn)).toBe(value);
  expect(warn).toHaveBeenCalledWith(text);
});
