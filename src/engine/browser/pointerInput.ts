import { MOUSE_ID, type Point, type Stage } from '#engine';

/** Each finger has its own touch id; the mouse always has the same one. */
const touchOf = ({ pointerType, pointerId }: PointerEvent): number => (pointerType === 'mouse' ? MOUSE_ID : pointerId);

/** The left button in an event's `buttons`. */
const LEFT = 1;

/** How far the page is scrolled within the window: a keyboard pushes it up. */
const readShift = (): Point => ({ x: visualViewport?.offsetLeft ?? 0, y: visualViewport?.offsetTop ?? 0 });

/** Forwards the element's pointer events to the stage. `beforePress` is called before each press. */
export function listenToPointers(element: HTMLElement, stage: Stage, beforePress: () => void): void {
  /** The pressed pointers, with the page's shift at the press. */
  const pressed = new Map<number, Point>();
  /** Overlays such as the text input handle their own pointer events. */
  const isCanvas = ({ target }: Event): boolean => target instanceof HTMLCanvasElement;
  const at = ({ clientX, clientY }: MouseEvent, slide: Point = { x: 0, y: 0 }): [x: number, y: number] => {
    const { x, y } = stage.fromWindow(clientX + slide.x, clientY + slide.y);
    return [x, y];
  };
  /** A tap that closes the keyboard lets the page slide back under the finger, which stays on what it has pressed. */
  const follow = (event: PointerEvent): [x: number, y: number] => {
    const now = readShift();
    const before = pressed.get(touchOf(event)) ?? now;
    return at(event, { x: before.x - now.x, y: before.y - now.y });
  };

  /** For releases that the page never hears of, since they happen in another app or window. */
  const letGo = (): void => {
    const held = [...pressed.keys()];
    pressed.clear();
    for (const touch of held) stage.pointer.cancel(touch);
  };

  element.addEventListener('pointerdown', (event) => {
    if (!isCanvas(event) || event.button !== 0) return;
    // The first finger on the screen: an earlier one can't still be there, and would keep this one from pressing anything.
    if (event.isPrimary) letGo();
    beforePress();
    pressed.set(touchOf(event), readShift());
    stage.pointer.press(...at(event), touchOf(event));
  });
  // Listen on the window, so that a pointer that leaves the canvas is tracked until it is released.
  addEventListener('pointermove', (event) => {
    const touch = touchOf(event);
    const isMouse = touch === MOUSE_ID;
    if (isMouse && pressed.has(touch) && !(event.buttons & LEFT)) letGo();
    if (pressed.has(touch) || (isMouse && isCanvas(event))) stage.pointer.move(...follow(event), touch);
  });
  addEventListener('pointerup', (event) => {
    const touch = touchOf(event);
    if (!pressed.has(touch)) return;
    const place = follow(event);
    pressed.delete(touch);
    stage.pointer.release(...place, touch, event.timeStamp);
    if (touch !== MOUSE_ID) stage.pointer.leave(touch);
  });
  addEventListener('pointercancel', (event) => {
    pressed.delete(touchOf(event));
    stage.pointer.cancel(touchOf(event));
  });
  addEventListener('blur', letGo);
  document.addEventListener('visibilitychange', letGo);
  element.addEventListener('pointerleave', (event) => {
    if (!pressed.has(touchOf(event))) stage.pointer.leave(touchOf(event));
  });
  element.addEventListener('dblclick', (event) => isCanvas(event) && stage.pointer.doubleClick(...at(event)));
  element.addEventListener('wheel', (event) => stage.pointer.wheel(...at(event), event.deltaY), { passive: true });

  // A press on the canvas would otherwise take the focus from a text field that the same press has opened.
  element.addEventListener('mousedown', (event) => isCanvas(event) && event.preventDefault());
  // A text field needs its menu: on Android it is the only way to paste.
  element.addEventListener('contextmenu', (event) => isCanvas(event) && event.preventDefault());
}
