import { type DisplayNode, FrameAnimation, Handler, type List, type Listener, NodeEvent } from '#engine';

type Args = readonly unknown[];
type Target = DisplayNode | null | undefined;
type Callback = Listener | null | undefined;

/** `once` listens for one event only. `replace` first removes the same callback of the same caller. */
type Binder = (
  target: Target,
  callback: Callback,
  caller?: unknown,
  once?: boolean,
  args?: Args,
  replace?: boolean,
) => void;

const binder =
  (kind: string, word = '点击回调'): Binder =>
  (target, callback, caller, once = false, args = [], replace = false) => {
    if (!target || !callback) {
      ELog.w(`绑定失效,目标:${textOf(target)},${word}:${callback}`);
      return;
    }
    if (once) {
      target.once(kind, caller, callback, args);
      return;
    }
    if (replace) target.off(kind, caller, callback);
    target.on(kind, caller, callback, args);
  };

const remover =
  (kind: string) =>
  (target: Target, callback: Callback, caller?: unknown): void => {
    if (target && callback) target.off(kind, caller, callback);
    else ELog.w(`绑定失效,目标:${textOf(target)},移除事件回调:${callback}`);
  };

/** Wraps a binder so that it takes `args` before `once`. */
const argsFirst =
  (bind: Binder) =>
  (target: Target, callback: Callback, caller?: unknown, args?: Args, once?: boolean, replace?: boolean): void =>
    bind(target, callback, caller, once, args, replace);

const textOf = (target: Target): string => (target ? target.name || target.constructor.name : String(target));

const bindClickEvent = binder(NodeEvent.CLICK);
const bindUpEventEx = binder(NodeEvent.UP);
const removeClick = remover(NodeEvent.CLICK);

/** Binds callbacks to nodes, and plays frame animations. */
export const EngineUtil = {
  bindClickEvent,
  bindClickEventEx: argsFirst(bindClickEvent),
  bindDownEvent: binder(NodeEvent.DOWN),
  /** Takes the argument list before the once flag, unlike the others. */
  bindUpEvent: argsFirst(bindUpEventEx),
  bindUpEventEx,
  bindOutEvent: binder(NodeEvent.OUT),
  bindMouseMoveEvent: binder(NodeEvent.MOVE),
  bindDragStartEvent: binder(NodeEvent.DRAG_START, '拖拽回调'),
  bindDragMoveEvent: binder(NodeEvent.DRAG_MOVE, '拖拽回调'),
  bindDragEndEvent: binder(NodeEvent.DRAG_END, '拖拽回调'),

  /** With `all`, also removes every other click listener of the node. */
  removeClickEvent(
    target: Target,
    callback: Callback,
    caller?: unknown,
    _once?: unknown,
    _args?: unknown,
    all = false,
  ): void {
    removeClick(target, callback, caller);
    if (all && callback) target?.offAll(NodeEvent.CLICK);
  },
  removeDownEvent: remover(NodeEvent.DOWN),
  removeUpEvent: remover(NodeEvent.UP),
  removeOutEvent: remover(NodeEvent.OUT),
  removeMouseMoveEvent: remover(NodeEvent.MOVE),
  removeDragStartEvent: remover(NodeEvent.DRAG_START),
  removeDragMoveEvent: remover(NodeEvent.DRAG_MOVE),
  removeDragEndEvent: remover(NodeEvent.DRAG_END),

  /** Creates a handler that is called only for events of one kind. */
  createEventHandler(
    caller: unknown,
    callback: ((event: { readonly kind: string }, extra?: unknown) => void) | null | undefined,
    once = true,
    kind?: string,
    args?: Args,
  ): Handler {
    const listener = (event: { readonly kind: string }, extra?: unknown): void => {
      if (!kind || event.kind === kind) callback?.call(caller, event, extra);
    };
    return Handler.create(caller, listener, args, once);
  },

  getChild<T extends DisplayNode = DisplayNode>(node: Target, name: string): T | null {
    return (node?.getChildByName(name) as T | null | undefined) ?? null;
  },

  /** Sizes a horizontal list to its items and centres it in the container. */
  resetListWidth(count: number, list: List, max = 5, cellWidth = 92, container?: DisplayNode | null): void {
    const shown = Math.min(count, max);
    list.width = Math.max(0, shown * (list.cellWidth || cellWidth) + (shown - 1) * list.spaceX);
    if (container) list.x = (container.width - list.width) / 2;
  },

  /** Plays the frames of a loaded atlas. The callback replaces the one of an earlier play. */
  playFrameAnim(
    animation: FrameAnimation,
    url: string,
    start = 0,
    interval = 0,
    loop = false,
    complete?: (() => void) | null,
  ): void {
    if (!m.resMgr.getRes(url)) {
      ELog.w(`资源没有加载${url}`);
      complete?.();
      return;
    }
    if (!FrameAnimation.framesMap.has(url)) FrameAnimation.createFrames(url, url);
    if (interval > 0) animation.interval = interval;
    animation.offAllCaller(EngineUtil);
    if (complete) animation.on(NodeEvent.COMPLETE, EngineUtil, complete);
    animation.play(start, loop, url);
  },

  preloadFrameAnim(animation: FrameAnimation, url: string, done?: () => void): void {
    animation.loadAtlas(url, done, url);
  },

  detroyAnimTemplate(key: string): void {
    FrameAnimation.clearCache(key);
  },
};
