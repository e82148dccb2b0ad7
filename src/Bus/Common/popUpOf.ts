import type { DisplayNode } from '#engine';
import { PopUpWindowComp } from './PopUpWindowComp';

/** Returns a window's popup script, and makes its close button and outside taps call `close`. */
export function popUpOf(window: DisplayNode, close: () => void): PopUpWindowComp {
  const frame = window.getComponent(PopUpWindowComp);
  if (!frame) throw new Error(`"${window.name}" is no popup`);
  frame.closeCb = close;
  return frame;
}
