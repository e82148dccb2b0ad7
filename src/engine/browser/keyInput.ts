import { NodeEvent, type Stage } from '#engine';

/** Emits the keyboard's events on the stage, and every change of focus. */
export function listenToKeys(stage: Stage): void {
  addEventListener('keydown', (event) => stage.event(NodeEvent.KEY_DOWN, event));
  addEventListener('keyup', (event) => stage.event(NodeEvent.KEY_UP, event));
  for (const kind of ['focus', 'blur']) addEventListener(kind, () => stage.event(NodeEvent.FOCUS_CHANGE));
}
