import { showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';

const DOUBLINGS = 6;
const GRANTED = 1;
const REFUSED = 11;

/** GM tool: instead of showing an item's tip it grants the item, twice as many each time. */
export class GmGrant {
  count = 0;

  get isOn(): boolean {
    return m.gm_m.GetState();
  }

  /** `values` are the id, a start level and a level. */
  async grant(command: string, values: readonly (number | undefined)[]): Promise<void> {
    const [id, start_lv = 0, lv = 1] = values.map((value) => value && Number(value));
    if (!id || Number.isNaN(id)) {
      showRefusal('获取错误！');
      return;
    }
    const num = this.count < DOUBLINGS ? 2 ** this.count++ : this.count;
    const { res } = await m.YMain.SendGMOrderProto({ mg_name: command, id, num, start_lv, lv });
    if (res.result === GRANTED) showDone('获取成功！');
    if (res.result === REFUSED) showRefusal('获取错误！');
  }
}
