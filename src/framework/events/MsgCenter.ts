/*
 * Sends messages by name through one dispatcher that all callers share. Removal takes the same
 * type, caller and listener as the registration.
 */
import { Dispatcher, type Listener } from '#engine';

/** The game's second event bus. Here the caller parameter comes before the listener. */
export class MsgCenter {
  static readonly instance = new Dispatcher();

  static sendMsg(type: string, data?: unknown): void {
    MsgCenter.instance.event(type, data);
  }

  static registMsg(
    type: string,
    caller: unknown,
    listener: Listener,
    args: readonly unknown[] = [],
    once = false,
  ): void {
    // A type that already has a listener is only reported; the new registration still goes ahead.
    if (MsgCenter.instance.has(type)) console.error('EventListener Error, this Event Type is duplipcation !');
    MsgCenter.instance[once ? 'once' : 'on'](type, caller, listener, args);
  }

  static delMsg(type: string, caller: unknown, listener: Listener): void {
    MsgCenter.instance.off(type, caller, listener);
  }
}
