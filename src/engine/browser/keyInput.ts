import { NodeEvent, type Stage } from '#engine';

/** Emits keyboard events and focus changes on the stage. */
export function listenToKeys(stage: Stage): void {
  addEventListener('keydown', (event) => stage.event(NodeEvent.KEY_DOWN, event));
  addEventListener('keyup', (event) => stage.event(NodeEvent.KEY_UP, event));
  for (const kind of ['focus', 'blur']) addEventListener(kind, () => stage.event(NodeEvent.FOCUS_CHANGE));
}
