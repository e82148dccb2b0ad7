import type { Listener } from '#engine';
import { EventDispatcherWrapper } from './EventDispatcherWrapper';

declare global {
  interface Modules {
    gEventMgr: GEventMgr;
  }
  /** The events on `gEventMgr`, each with its listeners' arguments. The file that names an event adds its line. */
  interface GameEvents {
    ResizeStage: [];
  }
}

export enum EGFEventType {
  /** The stage was resized. */
  RESIZE_STAGE = 'ResizeStage',
}

export type GameEvent = keyof GameEvents;
export type GameListener<Key extends GameEvent> = { [K in GameEvent]: (...data: GameEvents[K]) => unknown }[Key];

/** The payload of `event` for listeners with these arguments: none, the single argument, or an array of several. */
type Payload<Args extends unknown[]> = Args extends [unknown, unknown, ...unknown[]] ? [data: Args] : Args;

/** The event bus that all features share. */
export class GEventMgr extends EventDispatcherWrapper {
  static readonly _name = 'gEventMgr';

  declare off: (type: GameEvent, listener?: Listener, caller?: unknown) => this;
  declare event: <Key extends GameEvent>(type: Key, ...data: Payload<GameEvents[Key]>) => boolean;

  start(): void {}
  afterStart(): void {}
  stop(): void {}

  override on<Key extends GameEvent>(type: Key, listener: GameListener<Key>, caller?: unknown): this {
    return super.on(type, listener, caller);
  }

  override once<Key extends GameEvent>(type: Key, listener: GameListener<Key>, caller?: unknown): this {
    return super.once(type, listener, caller);
  }
}
