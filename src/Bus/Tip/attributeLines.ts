import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GREY, type TextLine } from './DetailNodes';

/** Formats an attribute's value for display. */
export const attributeValue = (id: number, value: number): string =>
  FormatUtil.returnValOfType(value, m.st.getAttrDataById(id)?.display_rule) ?? String(value);

/** Returns a line for each known attribute: its name, or the prefix, and its value. */
export function attributeParse(
  pairs: readonly Pair[] = [],
  color = GREY,
  prefix = '',
  suffix = '',
): (TextLine & { readonly text: string })[] {
  return pairs.flatMap(([id, value]) => {
    const row = m.st.getAttrDataById(id);
    if (!row) return [];
    return { text: `${prefix || `${row.display_name}: `}${attributeValue(id, value)}${suffix}`, color };
  });
}
