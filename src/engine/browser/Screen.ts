import { isEqual } from 'es-toolkit';
import { NodeEvent, type Rect, type Stage, services, timer } from '#engine';
import type { SharedCanvas } from './SharedCanvas';

/** Maximum resolution. Anything higher costs time and makes no visible difference. */
const FINEST = 2;
/** When to look at the window's size again after a change: some phones report the new one only then. */
const SETTLE_MS = [50, 500];
const SIDES = ['top', 'right', 'bottom', 'left'] as const;

/** Positions the canvas in the window and matches its resolution to the display's. */
export class Screen {
  /** Contains the canvas and its overlays. Sizes are stage points times the scale. */
  readonly element = document.createElement('div');
  /** Has the widths of the notch and the home bar as its padding. */
  private readonly edges = document.createElement('div');
  /** The usable part of the window without an on-screen keyboard: now, and before the phone was turned. */
  private rooms: readonly Rect[] = [];
  /** The usable part of the window when it was last measured. */
  private room: Rect | undefined;

  /** `onFit` is called whenever the size or the resolution may have changed. */
  constructor(
    private readonly stage: Stage,
    private readonly canvas: SharedCanvas,
    private readonly onFit: () => void,
    private readonly finest = FINEST,
  ) {
    const { element, edges } = this;
    element.style.cssText =
      'position:fixed;transform-origin:0 0;touch-action:none;user-select:none;-webkit-user-select:none;outline:none';
    canvas.element.style.cssText = 'display:block;width:100%;height:100%';
    element.append(canvas.element);
    const paddings = SIDES.map((side) => `padding-${side}:env(safe-area-inset-${side},0)`);
    edges.style.cssText = `position:fixed;visibility:hidden;${paddings.join(';')}`;
    document.body.append(element, edges);
    stage.on(NodeEvent.RESIZE, this, this.fit);
    addEventListener('resize', () => {
      this.readWindow();
      for (const delay of SETTLE_MS) setTimeout(() => isEqual(this.measure(), this.room) || this.readWindow(), delay);
    });
    element.addEventListener('focusin', () => this.readWindow());
    this.readWindow();
  }

  /** Returns the part of the window between the notch and the home bar. */
  private measure(): Rect {
    const style = getComputedStyle(this.edges);
    const [top, right, bottom, left] = SIDES.map((side) =>
      Number.parseFloat(style.getPropertyValue(`padding-${side}`)),
    );
    return { x: left!, y: top!, width: innerWidth - left! - right!, height: innerHeight - top! - bottom! };
  }

  private readWindow(): void {
    const room = this.measure();
    this.room = room;
    const whole = this.withoutKeyboard(room);
    if (this.stage.pointer.isPressed && whole.width === this.rooms[0]?.width) {
      // The tap has closed the keyboard, and must end on the button where it began.
      timer.frameOnce(1, this, this.readWindow);
      return;
    }
    this.rooms = [whole, ...this.rooms.filter(({ width }) => width !== whole.width)].slice(0, 2);
    const { x, y, width, height } = whole;
    this.stage.resizeTo(width, height, x, y);
    // The field's place is known only now.
    const hidden = this.hiddenByKeyboard(room, whole);
    if (hidden > 0) this.stage.resizeTo(width, height, x, y - hidden);
  }

  /** The game keeps its size while a keyboard takes height from the window, even if the phone is turned meanwhile. */
  private withoutKeyboard(room: Rect): Rect {
    const isTyping = services.input.field !== null && matchMedia('(pointer: coarse)').matches;
    const whole = isTyping && this.rooms.find(({ width, height }) => width === room.width && height > room.height);
    return whole || room;
  }

  /** How far the game has to move up: the lower half of what is left in sight shows the button below the text field. */
  private hiddenByKeyboard(room: Rect, whole: Rect): number {
    const { field } = services.input;
    const covered = whole.height - room.height;
    if (!field || covered <= 0) return 0;
    const { y, scale } = this.stage.canvas;
    const top = y - room.y + field.localToGlobal({ x: 0, y: 0 }).y * scale;
    const bottom = y - room.y + field.localToGlobal({ x: 0, y: field.height }).y * scale;
    return Math.max(0, Math.min(bottom - room.height / 2, top, covered));
  }

  private fit(): void {
    const { width, height, canvas: place } = this.stage;
    const { style } = this.element;
    style.width = `${width * place.scale}px`;
    style.height = `${height * place.scale}px`;
    style.left = `${place.turned ? place.x + place.width : place.x}px`;
    style.top = `${place.y}px`;
    style.transform = place.turned ? 'rotate(90deg)' : '';
    this.canvas.resize(width, height, Math.min(this.finest, place.scale * devicePixelRatio));
    this.onFit();
  }
}
