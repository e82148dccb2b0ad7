import { Dispatcher, type Listener } from '#engine';

/** An emitter of named events. Unlike in `Dispatcher`, the listener parameter comes before the caller. */
export class EventDispatcherWrapper {
  private readonly dispatcher = new Dispatcher();

  on(type: string, listener: Listener, caller?: unknown, args?: readonly unknown[]): this {
    this.dispatcher.on(type, caller, listener, args);
    return this;
  }

  once(type: string, listener: Listener, caller?: unknown, args?: readonly unknown[]): this {
    this.dispatcher.once(type, caller, listener, args);
    return this;
  }

  /** Without a listener, removes all listeners of the type. */
  off(type: string, listener?: Listener, caller?: unknown): this {
    if (listener) this.dispatcher.off(type, caller, listener);
    else this.dispatcher.offAll(type);
    return this;
  }

  offAll(type: string): this {
    this.dispatcher.offAll(type);
    return this;
  }

  /** An array payload is spread into the listeners' arguments. */
  event(type: string, data?: unknown): boolean {
    return this.dispatcher.event(type, data);
  }

  hasOber(type: string): boolean {
    return this.dispatcher.has(type);
  }
}
