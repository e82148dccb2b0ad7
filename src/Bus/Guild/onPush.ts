import type { PushId } from '#src/framework/network/RequestRecord';
import { SUCCESS } from '#src/framework/network/replies';
import type { Replies, ResData } from '#src/proto';

/** Listens to a push, ignoring any that report a failure. Returns a function that stops listening. */
export function onPush<Id extends PushId>(id: Id, callback: (data: Replies[Id]) => void): () => void {
  const listener = ({ data }: { data: Replies[Id] }): void => {
    const { res } = data as { res?: ResData | null };
    if (!res || res.result === SUCCESS) callback(data);
  };
  m.netMgr.on(id, listener);
  return () => m.netMgr.off(id, listener);
}
