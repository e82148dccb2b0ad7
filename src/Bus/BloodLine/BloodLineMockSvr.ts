/*
 * Answers the bloodline requests from an in-memory list of level row ids, one for each bloodline.
 * A raise moves an id to the next row, so consecutive ids form a chain.
 */
import type { RequestRecord } from '#src/framework/network/RequestRecord';
import { BLOOD_PROTO } from './BloodLineConst';

const DELAY = 200;
const fine = { result: 1, param: [] };
const failed = (result: number) => ({ res: { result, param: [] }, id: 0 });
const [UNKNOWN, AT_TOP] = [1250, 1251];

/** A mock server whose bloodlines all start at their first rows. */
export class BloodLineMockSvr {
  /**
   * The bloodline with id 3 starts at level row 3000.
   */
  private readonly blood_list = [...m.st.table.cfg_blood.rows.values()].map(({ id }) => 1000 * id);

  constructor() {
    const { blood_list } = this;
    m.netMgr.setMockRequest(BLOOD_PROTO.REQ_BLOODS, { res: fine, blood_list }, DELAY);
    m.netMgr.setMockRequest(BLOOD_PROTO.REQ_UP, undefined, DELAY, (record: RequestRecord) => {
      // The raise runs when the timer fires, so the list changes at the time of the reply.
      setTimeout(() => m.netMgr.resMockReq(record, this.raise(Number(Reflect.get(record.data, 'id')))), DELAY);
    });
  }

  private raise(id: number) {
    const rows = m.st.table.cfg_bloodstrengthen;
    if (!rows.row(id)) return failed(UNKNOWN);
    if (!rows.row(id + 1)) return failed(AT_TOP);
    const place = this.blood_list.indexOf(id);
    // indexOf gives -1 for an id that is not in the list, and the check keeps that from being used
    // as an index.
    if (place >= 0) this.blood_list[place] = id + 1;
    return { res: fine, id: id + 1 };
  }
}
