import type { DisplayNode } from './DisplayNode';

export const NodeEvent = {
  CLICK: 'click',
  DOUBLE_CLICK: 'doubleclick',
  DOWN: 'down',
  UP: 'up',
  MOVE: 'move',
  OVER: 'over',
  OUT: 'out',
  WHEEL: 'wheel',
  DRAG_START: 'dragstart',
  DRAG_MOVE: 'dragmove',
  DRAG_END: 'dragend',
  COMPLETE: 'complete',
  FOCUS: 'focus',
  BLUR: 'blur',
  INPUT: 'input',
  ENTER: 'enter',
  LINK: 'link',
  CHANGE: 'change',
  RENDER: 'render',
  RESIZE: 'resize',
  LOADED: 'loaded',
  DISPLAY: 'display',
  UNDISPLAY: 'undisplay',
  SCROLL_END: 'scrollend',
  /** Emitted by the stage when the page is hidden or shown again. */
  VISIBILITY: 'visibilitychange',
  /** Emitted by the stage with a `KeyEvent`, even while a text is being edited. */
  KEY_DOWN: 'keydown',
  KEY_UP: 'keyup',
  /** Emitted by the stage when the window gains or loses focus. */
  FOCUS_CHANGE: 'focuschange',
} as const;

export interface KeyEvent {
  readonly keyCode: number;
  /** The key is being held down. */
  readonly repeat: boolean;
  preventDefault(): void;
}

/** Listening to one of these events makes a node interactive. */
export const pointerKinds: ReadonlySet<string> = new Set([
  NodeEvent.CLICK,
  NodeEvent.DOUBLE_CLICK,
  NodeEvent.DOWN,
  NodeEvent.UP,
  NodeEvent.MOVE,
  NodeEvent.OVER,
  NodeEvent.OUT,
  NodeEvent.WHEEL,
  NodeEvent.DRAG_START,
  NodeEvent.DRAG_MOVE,
  NodeEvent.DRAG_END,
]);

/** Bubbles from the deepest node under the pointer up to the stage, unless it is stopped. */
export class PointerEvent {
  currentTarget: DisplayNode;
  stopped = false;

  constructor(
    readonly kind: string,
    readonly target: DisplayNode,
    readonly stageX: number,
    readonly stageY: number,
    readonly touchId = 0,
    /** Mouse wheel movement, positive downwards. */
    readonly delta = 0,
  ) {
    this.currentTarget = target;
  }

  stopPropagation(): void {
    this.stopped = true;
  }
}
