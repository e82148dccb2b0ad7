import type { DisplayNode } from '#engine';
import { PopUpWindowComp } from './PopUpWindowComp';

/** The popup script of a window. Its close button and a tap beside it call `close`. */
export function popUpOf(window: DisplayNode, close: () => void): PopUpWindowComp {
  const frame = window.getComponent(PopUpWindowComp);
  if (!frame) throw new Error(`"${window.name}" is no popup`);
  frame.closeCb = close;
  return frame;
}
