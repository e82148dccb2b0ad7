import { services, type TextMeasure } from '../services';
import type { TextStyle } from './TextStyle';

/** Cache limit. It is enough for every character in use; changing numbers would otherwise grow the cache forever. */
const KEPT_SIZES = 4000;

const sizes = new Map<string, TextMeasure>();
let measure = services.measure;

/** Measures an unbreakable unit of text. Results are cached, since the same characters recur. */
export function measureText(text: string, style: TextStyle): TextMeasure {
  if (measure !== services.measure || sizes.size > KEPT_SIZES) {
    sizes.clear();
    measure = services.measure;
  }
  const key = `${text} ${style.fontSize}${style.bold ? 'b' : ''}${style.italic ? 'i' : ''}${style.font}`;
  let size = sizes.get(key);
  if (!size) {
    size = services.measure(text, style);
    sizes.set(key, size);
  }
  if (!style.letterSpacing) return size;
  return { ...size, width: size.width + style.letterSpacing * [...text].length };
}
