import { escapeAttribute } from './escapeAttribute';

interface Tag {
  readonly isEnd: boolean;
  /** The value after the "=", if any. */
  readonly attribute: string | undefined;
  /** Returns the text up to the next tag. With `skip`, that text is left out of the result. */
  text(skip: boolean): string;
}

const styled =
  (style: (attribute: string | undefined) => string | undefined) =>
  ({ isEnd, attribute }: Tag): string => {
    if (isEnd) return '</font>';
    const value = style(attribute);
    return value === undefined ? '<font>' : `<font style='${value}'>`;
  };
const word = (name: string) => styled((value) => (value === undefined ? value : `${name}:${escapeAttribute(value)}`));

/** Turns texts with tags in square brackets, such as [b] and [color=#ff0000], into the markup of `HtmlText`. */
export class UBBParser {
  static readonly inst = new UBBParser();

  /** Default picture size. Without a width, pictures keep their natural size. */
  defaultImgWidth = 0;
  defaultImgHeight = 0;

  private readonly handlers = new Map<string, (tag: Tag, name: string) => string>([
    ['url', (tag) => this.link(tag)],
    ['img', (tag) => this.picture(tag)],
    ['b', styled(() => 'font-weight:bold')],
    ['i', styled(() => 'font-style:italic')],
    ['u', styled(() => 'text-decoration:underline')],
    ['sup', ({ isEnd }) => (isEnd ? '</sup>' : '<sup>')],
    ['sub', ({ isEnd }) => (isEnd ? '</sub>' : '<sub>')],
    ['color', word('color')],
    ['font', word('font-family')],
    ['size', word('font-size')],
  ]);

  /**
   * Unknown tags are left unchanged. With `remove`, known tags are stripped instead of converted. "\[" escapes a
   * bracket.
   */
  parse(text: string, remove = false): string {
    let html = '';
    let position = 0;
    for (;;) {
      const start = nextBracket(text, position);
      const end = start < 0 ? -1 : text.indexOf(']', start);
      if (end < 0) return html + plainText(text.slice(position));
      html += plainText(text.slice(position, start));
      position = end + 1;

      const [, slash, name = '', attribute] = /^(\/?)([^=]*)(?:=(.*))?$/s.exec(text.slice(start + 1, end)) ?? [];
      const handler = this.handlers.get(name.toLowerCase());
      if (!handler) {
        html += text.slice(start, end + 1);
      } else if (!remove) {
        const read = (skip: boolean): string => {
          const next = nextBracket(text, position);
          if (next < 0) return '';
          const content = plainText(text.slice(position, next));
          if (skip) position = next;
          return content;
        };
        html += handler({ isEnd: slash === '/', attribute, text: read }, name);
      }
    }
  }

  private link({ isEnd, attribute, text }: Tag): string {
    return isEnd ? '</a>' : `<a href='${escapeAttribute(attribute ?? text(false))}' target='_blank'>`;
  }

  private picture({ isEnd, text }: Tag): string {
    const path = isEnd ? '' : text(true);
    if (!path) return '';
    const { defaultImgWidth: width, defaultImgHeight: height } = this;
    const size = width === 0 ? '' : ` width='${width}' height='${height}'`;
    return `<img src='${escapeAttribute(path)}'${size}/>`;
  }
}

const plainText = (text: string): string => text.replaceAll('\\[', '[');

/** Returns the index of the next "[" that is not escaped with a backslash. */
function nextBracket(text: string, from: number): number {
  let index = text.indexOf('[', from);
  while (index > 0 && text[index - 1] === '\\') index = text.indexOf('[', index + 1);
  return index;
}
