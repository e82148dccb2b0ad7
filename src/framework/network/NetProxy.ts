import type { Replies, Requests } from '#src/proto';
import type { PushId, ReplyTo, RequestId } from './RequestRecord';

/** Base of the classes that talk to the server for one feature. Handlers run with the proxy as `this`. */
export abstract class NetProxy<Cache = unknown> {
  constructor(protected readonly _cache: Cache) {}

  /** Calls the handler for every push with this id. */
  protected on<Id extends PushId>(id: Id, handler: (data: Replies[Id]) => void): void {
    m.netMgr.on(id, ({ data }) => handler.call(this, data));
  }

  /**
   * On success, calls `onResult` and then `notify`. Any other result is shown to the player and its code is passed to
   * `onError`. Only the first reply is handled.
   */
  protected req<Id extends RequestId, Extra = undefined>(
    id: Id,
    body: Requests[Id] = { id: 0 } as Requests[Id],
    onResult?: ((data: ReplyTo<Id>, body: Requests[Id], extra: Extra | undefined) => void) | null,
    notify?: ((data: ReplyTo<Id>) => void) | null,
    onError?: ((code: number | undefined, body: Requests[Id], extra: Extra | undefined) => void) | null,
    extra?: Extra,
  ): void {
    let hasReply = false;
    const once = (run: () => void): void => {
      if (!hasReply) run();
      hasReply = true;
    };
    m.netMgr.request2(
      id,
      body,
      (data) =>
        once(() => {
          onResult?.call(this, data, body, extra);
          notify?.call(this, data);
        }),
      (code) => once(() => onError?.call(this, code, body, extra)),
    );
  }
}
