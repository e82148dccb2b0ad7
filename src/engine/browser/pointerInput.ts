import { MOUSE_ID, type Stage } from '#engine';

/** Each finger has its own touch id; the mouse always has the same one. */
const touchOf = ({ pointerType, pointerId }: PointerEvent): number => (pointerType === 'mouse' ? MOUSE_ID : pointerId);

/** Forwards the element's pointer events to the stage. `beforePress` is called before each press. */
export function listenToPointers(element: HTMLElement, stage: Stage, beforePress: () => void): void {
  const pressed = new Set<number>();
  /** Overlays such as the text input handle their own pointer events. */
  const isCanvas = ({ target }: Event): boolean => target instanceof HTMLCanvasElement;
  const at = ({ clientX, clientY }: MouseEvent): [x: number, y: number] => {
    const { x, y } = stage.fromWindow(clientX, clientY);
    return [x, y];
  };

  element.addEventListener('pointerdown', (event) => {
    if (!isCanvas(event) || event.button !== 0) return;
    beforePress();
    pressed.add(touchOf(event));
    stage.pointer.press(...at(event), touchOf(event));
  });
  // Listen on the window, so that a pointer that leaves the canvas is tracked until it is released.
  addEventListener('pointermove', (event) => {
    if (isCanvas(event) || pressed.has(touchOf(event))) stage.pointer.move(...at(event), touchOf(event));
  });
  addEventListener('pointerup', (event) => {
    const touch = touchOf(event);
    if (!pressed.delete(touch)) return;
    stage.pointer.release(...at(event), touch, event.timeStamp);
    if (touch !== MOUSE_ID) stage.pointer.leave(touch);
  });
  addEventListener('pointercancel', (event) => {
    pressed.delete(touchOf(event));
    stage.pointer.cancel(touchOf(event));
  });
  element.addEventListener('pointerleave', (event) => {
    if (!pressed.has(touchOf(event))) stage.pointer.leave(touchOf(event));
  });
  element.addEventListener('dblclick', (event) => isCanvas(event) && stage.pointer.doubleClick(...at(event)));
  element.addEventListener('wheel', (event) => stage.pointer.wheel(...at(event), event.deltaY), { passive: true });

  // A press on the canvas would otherwise take the focus from a text field that the same press has opened.
  element.addEventListener('mousedown', (event) => isCanvas(event) && event.preventDefault());
  element.addEventListener('contextmenu', (event) => event.preventDefault());
}
