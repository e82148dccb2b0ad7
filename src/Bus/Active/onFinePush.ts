import { isFine } from '#src/framework/network/replies';
import type { AppraiseMsg, Replies, TreasureMsg } from '#src/proto';

type PushId = AppraiseMsg.info | AppraiseMsg.openBox | TreasureMsg.info;

/** Listens to a push. If the push reports a failure, its error text is shown instead. */
export function onFinePush<Id extends PushId>(id: Id, take: (push: Replies[Id]) => void): void {
  m.netMgr.on(id, ({ data }) => {
    if (isFine(data)) take(data);
    else m.netMgr.showNetError(data.res.result, data.res.param, id);
  });
}
