/**
 * Evaluates short formulas with a recursive descent parser. Both entry points go to compare, which
 * cuts the text at a comparison sign and gives each side to its own Arithmetic; the token pattern
 * they pass decides whether max, min and commas are known. Arithmetic splits its text into tokens
 * once, then sum, product and operand consume them through the shared position `at`. Malformed
 * text is reported through the optional callback and still gives a value.
 */
type Warn = (text: string) => void;
type Fold = (...values: number[]) => number;

const functions: Readonly<Record<string, Fold>> = { max: Math.max, min: Math.min };
const operators: Readonly<Record<string, Fold>> = {
  '+': (a = 0, b = 0) => a + b,
  '-': (a = 0, b = 0) => a - b,
  '*': (a = 0, b = 0) => a * b,
  '/': (a = 0, b = 0) => a / b,
};
const comparisons: Readonly<Record<string, (a: number, b: number) => boolean>> = {
  '<=': (a, b) => a <= b,
  '>=': (a, b) => a >= b,
  '==': (a, b) => a === b,
  '<': (a, b) => a < b,
  '>': (a, b) => a > b,
};

/**
 * The two-character signs must come first, since the first alternative that matches wins:
 * otherwise <= would be read as < and leave = to the right side.
 */
const comparison = /<=|>=|==|<|>/g;
const plainTokens = /[\d.]+|[-+*/()]/y;
const allTokens = /[\d.]+|[-+*/(),]|max|min/y;
const template = /^`\$\{(.*)\}`$/s;

/**
 * Evaluates a formula from the game data. Returns a number, or a boolean if it has one comparison. It supports + - * /,
 * parentheses, `max` and `min`, and may be wrapped in `${…}` between backticks. No code is ever executed.
 */
export function evalFormula(formula: string, warn?: Warn): number | boolean {
  const text = formula.trim();
  return compare(template.exec(text)?.[1] ?? text, allTokens, warn);
}

/** Like `evalFormula`, but only for plain arithmetic and comparisons. */
export function evalFormulaNoJs(formula: string, warn?: Warn): number | boolean {
  return compare(formula, plainTokens, warn);
}

function compare(formula: string, tokens: RegExp, warn: Warn = () => {}): number | boolean {
  const found = formula.match(comparison) ?? [];
  if (found.length > 1) {
    warn(`不支持多重比较公式:${formula}`);
    return false;
  }
  const [left = 0, right = 0] = formula.split(comparison).map((side) => new Arithmetic(side, tokens, warn).value());
  const [sign] = found;
  return sign ? comparisons[sign]!(left, right) : left;
}

/**
 * Applied to operands, not to the final result: 0/0+5 gives 5, while 0/0 alone stays NaN. Infinity
 * passes unchanged.
 */
const orZero = (value: number): number => (Number.isNaN(value) ? 0 : value);

/** Parses from left to right. A missing or non-numeric operand counts as 0. */
class Arithmetic {
  private readonly tokens: readonly string[];
  private at = 0;

  constructor(
    private readonly text: string,
    pattern: RegExp,
    private readonly warn: Warn,
  ) {
    this.tokens = this.split(pattern);
  }

  value(): number {
    const value = this.sum();
    // Leftover tokens mean that parsing stopped early: 1+2)*3 stops at the parenthesis and gives
    // 3.
    if (this.at < this.tokens.length) this.warn(`这个符号不能解析${this.tokens[this.at]}:${this.text}`);
    return value;
  }

  private sum(): number {
    return this.chain(['+', '-'], () => this.product());
  }

  private product(): number {
    return this.chain(['*', '/'], () => this.operand());
  }

  /** Operators of equal precedence are left-associative. */
  private chain(signs: readonly string[], next: () => number): number {
    let value = next();
    for (let sign = this.take(signs); sign; sign = this.take(signs))
      value = operators[sign]!(orZero(value), orZero(next()));
    return value;
  }

  private operand(): number {
    if (this.take(['-'])) return -this.operand();
    if (this.take(['('])) return this.group()[0]!;
    const name = this.take(Object.keys(functions));
    if (name) return this.take(['(']) ? functions[name]!(...this.group().map(orZero)) : 0;
    const token = this.tokens[this.at];
    // The token is not consumed, so the caller can still take it as an operator: in 5*+3 the
    // missing factor is 0, and the sum goes on with 0+3.
    if (!token || !/^[\d.]/.test(token)) return 0;
    this.at++;
    // Parsing stops at a second dot, so 1.5.2 counts as 1.5. A lone dot gives 0.
    return Number.parseFloat(token) || 0;
  }

  /** Parses the values up to the closing parenthesis. */
  private group(): number[] {
    const values = [this.sum()];
    while (this.take([','])) values.push(this.sum());
    if (!this.take([')'])) this.warn(`这个符号不能解析(:${this.text}`);
    return values;
  }

  private take(wanted: readonly string[]): string | undefined {
    const token = this.tokens[this.at];
    if (token === undefined || !wanted.includes(token)) return undefined;
    this.at++;
    return token;
  }

  private split(pattern: RegExp): string[] {
    const tokens: string[] = [];
    for (let at = 0; at < this.text.length; ) {
      // The patterns are shared and sticky, so the position must be set before each match. A match
      // starts exactly there or fails, and then one character is skipped.
      pattern.lastIndex = at;
      const [token] = pattern.exec(this.text) ?? [];
      if (token) tokens.push(token);
      else if (this.text[at]!.trim()) this.warn(`未知符号:${this.text[at]},${this.text}`);
      at += token?.length ?? 1;
    }
    return tokens;
  }
}
