import { type HtmlText as HtmlElement, type Listener, NodeEvent } from '#engine';

/** Dummy href. Any value makes the text a link; the handler decides what to open. */
const LINK = 'link';

/** Each caller's link handler on an element. Filling the element again replaces it. */
const handlers = new WeakMap<HtmlElement, Map<unknown, Listener>>();

function listen(element: HtmlElement, caller: unknown, handler: Listener): void {
  const byCaller = handlers.get(element) ?? new Map<unknown, Listener>();
  handlers.set(element, byCaller);
  const earlier = byCaller.get(caller);
  if (earlier) element.off(NodeEvent.LINK, caller, earlier);
  byCaller.set(caller, handler);
  element.on(NodeEvent.LINK, caller, handler);
}

/** Builds one span of marked-up text step by step. */
export class HextText {
  private words = '';
  private picture = '';
  private href = '';
  private wraps = false;
  private readonly style = new Map<string, string | number>();

  text(text: string | number): this {
    this.words = String(text);
    return this;
  }

  image(path: string): this {
    this.picture = path;
    return this;
  }

  /** Makes the text a link that calls the handler when clicked. */
  link(element?: HtmlElement, caller?: unknown, handler?: Listener, href?: string): this {
    if (element && caller && handler) {
      listen(element, caller, handler);
      this.href = LINK;
    }
    this.href = href || this.href;
    return this;
  }

  color(color: string): this {
    return this.set('color', color);
  }

  align(align: string): this {
    return this.set('text-align', align);
  }

  fontSize(size: number): this {
    return this.set('font-size', `${size}px`);
  }

  fontFamily(family: string): this {
    return this.set('font-family', family);
  }

  /** Adds a line break after the text. */
  isLineWrap(wraps = true): this {
    this.wraps = wraps;
    return this;
  }

  format(): string {
    const order = ['color', 'text-align', 'font-size', 'font-family'];
    const entries = order.filter((name) => this.style.has(name)).map((name) => `${name}:${this.style.get(name)};`);
    const style = entries.length > 0 ? `style='${entries.join('')}' ` : '';
    const href = this.href && `href='${this.href}' `;
    const image = this.picture && `<img src='${this.picture}'/>`;
    const text = this.words && `<span ${href}${style}>${this.words}</span>`;
    const result = image + text + (this.wraps ? '<br>' : '');
    ELog.d('.... Htmls Result ....', result);
    return result;
  }

  private set(name: string, value: string | number): this {
    if (value) this.style.set(name, value);
    return this;
  }
}

/** `HtmlText.text('10元').color('#FC9A30').format()` */
export const HtmlText = {
  text: (text: string | number): HextText => new HextText().text(text),
  image: (path: string): HextText => new HextText().image(path),
  link: (...args: Parameters<HextText['link']>): HextText => new HextText().link(...args),
};
