import type { Replies, ResData } from '#src/proto';
import type { PushId } from './RequestRecord';
import { SUCCESS } from './replies';

/**
 * Calls back for every push with this id, on this and every later connection. A push that reports a failure goes to
 * `onFailure` instead. Returns a function that stops listening; a view passes it to `undoAtHide`.
 */
export function onPush<Id extends PushId>(
  id: Id,
  callback: (data: Replies[Id]) => void,
  onFailure?: (data: Replies[Id]) => void,
): () => void {
  const listener = ({ data }: { data: Replies[Id] }): void => {
    const { res } = data as { res?: ResData | null };
    if (!res || res.result === SUCCESS) callback(data);
    else onFailure?.(data);
  };
  m.netMgr.on(id, listener);
  return () => m.netMgr.off(id, listener);
}
