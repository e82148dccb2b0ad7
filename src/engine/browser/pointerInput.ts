import type { Stage } from '#engine';

const MOUSE = 0;

/** Every finger has a number of its own; the mouse is always the same one. */
const touchOf = ({ pointerType, pointerId }: PointerEvent): number => (pointerType === 'mouse' ? MOUSE : pointerId);

/** Tells the stage of the pointers above it. `beforePress` runs ahead of each press. */
export function listenToPointers(element: HTMLElement, stage: Stage, beforePress: () => void): void {
  const pressed = new Set<number>();
  /** What lies over the canvas, such as a text being edited, keeps its own pointers. */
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
  // On the window: a finger or mouse that left the canvas is still followed until it lets go.
  addEventListener('pointermove', (event) => {
    if (isCanvas(event) || pressed.has(touchOf(event))) stage.pointer.move(...at(event), touchOf(event));
  });
  addEventListener('pointerup', (event) => {
    const touch = touchOf(event);
    if (!pressed.delete(touch)) return;
    stage.pointer.release(...at(event), touch);
    if (touch !== MOUSE) stage.pointer.leave(touch);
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
