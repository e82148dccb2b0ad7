import { parseGmLine } from '#src/config/gmLine';
import { SUCCESS } from '#src/framework/network/replies';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';

const BAD_COMMAND = 11;

const showBadCommand = (): void => showRefusal('gm指令错误！');

/** Sends a command line. Up to `optional` of its id and its count may be missing, and become 0. */
export async function sendGmLine(line: string, optional = 0): Promise<void> {
  const order = parseGmLine(line);
  if (!order) return;
  const { id, num, start_lv, lv } = order;
  const missing = [id, num].filter(Number.isNaN).length;
  if (missing > optional || !(start_lv >= 0 && lv >= 0)) {
    showBadCommand();
    return;
  }
  const { res } = await m.YMain.SendGMOrderProto({ ...order, id: id || 0, num: num || 0 });
  if (res.result === SUCCESS) {
    showDone('gm指令已执行！');
    // The server does not push the current stage.
    void m.battle_m.GetBattleId();
  } else if (res.result === BAD_COMMAND) {
    showBadCommand();
  } else {
    refuseBy(res);
  }
}

/** Returns the items whose names match a regular expression; an invalid one matches nothing. */
export function searchItems(expression: string): Tables['cfg_item'][] {
  let pattern: RegExp;
  try {
    pattern = new RegExp(expression);
  } catch {
    return [];
  }
  return [...m.st.table.cfg_item.rows.values()].filter(({ id, name }) => id && name && pattern.test(name));
}
