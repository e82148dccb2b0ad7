import { escapeAttribute } from './escapeAttribute';

/** Values of the variables that follow one or more "$". */
export const bbcodeValueMap: Record<string, string> = {
  金币: 'uiRes/common1/coins.png',
  钻石: 'uiRes/common1/icon_diamond.png',
  Red: '#FD3F3F',
  Green: '#2CE402',
  Brown: '#A2794D',
  Yellow: '#FFC332',
};

const closings: Readonly<Record<string, string>> = { '[/t]': '</span>', '[/a]': '</a>' };

const styleEntry = /^\w+(-\w+)?:(#|\$*)\w+$/;
const isStyle = (text: string): boolean =>
  text
    .replace(/;$/, '')
    .split(';')
    .every((entry) => entry === '' || styleEntry.test(entry));
const isPicture = (text: string): boolean => /(jpg|png)$|^\$*[一-龥]*$/.test(text);
const isKey = (text: string): boolean => /^\w+$/.test(text);

/** Each tag's validator for its value, and the function that builds its opening markup. */
const openings: Readonly<Record<string, readonly [fits: (value: string) => boolean, open: (value: string) => string]>> =
  {
    t: [isStyle, (style) => `<span style='${style}'>`],
    img: [isPicture, (path) => `<img src ='${escapeAttribute(path)}'></img>`],
    a: [isKey, (key) => `<a href='${key}'>`],
  };

/**
 * Converts "[t=color:$Green;font-size:24]…[/t]", "[a=shop]…[/a]" and "[img=…]" to markup. Everything else is unchanged.
 */
export function parseBBCode(text: string): string {
  if (!text?.trim()) return text;
  let result = text.replace(/\[\/[ta]\]/g, (tag) => closings[tag]!);
  for (const [name, value] of Object.entries(bbcodeValueMap)) {
    result = result.replace(new RegExp(`\\$+${name}`, 'g'), () => value);
  }
  return result.replace(/\[(t|img|a)=([^\]]*)\]/g, (tag, name, value) => {
    const [fits, open] = openings[name]!;
    return fits(value) ? open(value) : tag;
  });
}
