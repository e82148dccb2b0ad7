/*
 * Keeps the outfit records of each hero and changes them in step with the server. Every request
 * goes through `sendForCode`, which applies the reply with the request's `done` callback if the
 * result is `SUCCESS`, and otherwise shows the refusal. Records therefore stay as they were after
 * a refusal or a timeout. The returned promise resolves after the change, so a caller can redraw
 * from the records at once.
 */
import { LanguageId } from '#src/config/LanguageId';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { SUCCESS } from '#src/framework/network/replies';
import { requestInTime } from '#src/framework/network/requestInTime';
import {
  type FashionMsg,
  FootprintMsg,
  type Id,
  type Pt_Fashion,
  type Pt_Fashion_list,
  type Pt_Track,
  type Pt_Track_list,
  type Requests,
  type ResData,
  type Sc_10630001,
  type Sc_10630002,
  type Sc_10630003,
  type Sc_10630004,
  type Sc_10690001,
  type Sc_10690002,
  type Sc_10690003,
} from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import { FASHION_PROTO } from './fashionConst';
import { HeroRecords } from './HeroRecords';

/**
 * What a request adds to the common sending procedure.
 */
interface Way<Request extends RequestId> {
  /** Description for the log. */
  readonly what: string;
  /** Id of the message to show on success. */
  readonly success?: number;
  /**
   * Updates the records. Runs only on `SUCCESS`, before the success message appears.
   */
  readonly done?: (reply: ReplyTo<Request>) => void;
}

/** Success flag and result code, or false if the request timed out. */
type Coded = readonly [isFine: boolean, code: number] | false;

/**
 * Returns the index of the worn fashion in the hero's list. Without a record, with a `use_fid` of
 * 0, or if the worn id is not in the list, the result is -1. Example: a `use_fid` of 7 with the
 * fashions 3 and 7 gives 1.
 */
const wornFashion = (record?: Pt_Fashion_list): number =>
  record?.use_fid ? record.fashion_msg.findIndex(({ fid }) => fid === record.use_fid) : -1;
const wornTrack = (record?: Pt_Track_list): number =>
  record?.use_tid ? record.track_msg.findIndex(({ tid }) => tid === record.use_tid) : -1;

/** The fashions and footprints of all heroes as sent by the server, and the requests that change them. */
export class FashionModel {
  private readonly fashions = new HeroRecords<Pt_Fashion_list>();
  private readonly tracks = new HeroRecords<Pt_Track_list>();

  get fashionIems(): readonly Pt_Fashion_list[] {
    return this.fashions.list;
  }
  get footPrintIems(): readonly Pt_Track_list[] {
    return this.tracks.list;
  }

  getFashionItem(hid: Id): Pt_Fashion_list | undefined {
    return this.fashions.get(hid);
  }
  getFootPrintItem(hid: Id): Pt_Track_list | undefined {
    return this.tracks.get(hid);
  }

  /** Returns the fashion that the hero wears. */
  getFashion(hid: Id): Pt_Fashion | undefined {
    const record = this.fashions.get(hid);
    // An index of -1 reads as undefined, so a hero who wears nothing needs no check of its own.
    return record?.fashion_msg[wornFashion(record)];
  }
  getFootPrint(hid: Id): Pt_Track | undefined {
    const record = this.tracks.get(hid);
    return record?.track_msg[wornTrack(record)];
  }
  /** Returns the index of the worn fashion among those the hero owns. */
  getUseFashionIndex(hid: Id): number {
    // Turns -1 into 0 so that the result can serve as a list position. A 0 may thus mean the first
    // fashion or none; `getFashion` tells the two apart.
    return Math.max(0, wornFashion(this.fashions.get(hid)));
  }
  getUseFootPrintIndex(hid: Id): number {
    return Math.max(0, wornTrack(this.tracks.get(hid)));
  }

  // ── Fashions ──

  reqAllHerosFashionInfo(): Promise<boolean> {
    const done = ({ fashion_list }: Sc_10630001) => this.fashions.take(fashion_list);
    return send(FASHION_PROTO.REQ_FASHION_LIST, { id: 1 }, { what: '【时装】时装列表', done });
  }

  reqActiveFashion(hid: Id, fid: number): Promise<boolean> {
    // The reply's list replaces the old one as a whole. `use_fid` is left alone, so activating a
    // fashion does not make the hero wear it.
    const done = (reply: Sc_10630002) =>
      this.fashions.change(reply.hid, (record) => {
        record.fashion_msg = reply.fashion_msg;
      });
    const way = { what: '【时装】时装激活', success: LanguageId.FASHION_SUCCESS_ACTIVE, done };
    return send(FASHION_PROTO.REQ_ACTIVE_FASHION, { hid, fid }, way);
  }

  reqUpgradeFashion(hid: Id, fid: number): Promise<boolean> {
    const done = (reply: Sc_10630003) => this.replaceFashion(fid, reply);
    const way = { what: '【时装】时装升级', success: LanguageId.FASHION_SUCCESS_UPGRADE, done };
    return send(FASHION_PROTO.REQ_UPGRADE_FASHION, { hid, fid }, way);
  }

  reqActiveColor(hid: Id, fid: number, dye_id: number): Promise<boolean> {
    const done = (reply: Sc_10630004) => this.replaceFashion(fid, reply);
    const way = { what: '【时装】染色解锁', success: LanguageId.FASHION_SUCCESS_UNLOCK, done };
    return send(FASHION_PROTO.REQ_ACTIVE_COLOR, { hid, fid, dye_id }, way);
  }

  /** Makes the hero wear a fashion in a colour. */
  reqSaveColor(hid: Id, fid: number, dye_id: number): Promise<boolean> {
    // Nothing is read from the reply: the values that were sent become the record. The dye is
    // stored on the fashion itself, so each fashion keeps its own dye when the hero changes to
    // another.
    const done = () =>
      this.fashions.change(hid, (record) => {
        record.use_fid = fid;
        const worn = record.fashion_msg.find((fashion) => fashion.fid === fid);
        if (worn) worn.use_dye = dye_id;
      });
    const way = { what: '【时装】时装保存', success: LanguageId.FASHION_SUCCESS_SAVE, done };
    return send(FASHION_PROTO.REQ_SAVE_FASHION, { hid, fid, dye_id }, way);
  }

  /**
   * Puts the single fashion from a reply in the place of the old one. With the fashions 3 and 7
   * and a `fid` of 7, only the second entry changes. Nothing is appended if the id is not in the
   * list, and the old entry stays if the reply has no fashion.
   */
  private replaceFashion(
    fid: number,
    { hid, fashion_msg }: ReplyTo<FashionMsg.REQ_UPGRADE_FASHION | FashionMsg.REQ_ACTIVE_COLOR>,
  ): void {
    this.fashions.change(hid, (record) => {
      record.fashion_msg = record.fashion_msg.map((old) => (old.fid === fid && fashion_msg ? fashion_msg : old));
    });
  }

  // ── Footprints ──

  reqAllHerosFootPrintInfo(): Promise<boolean> {
    const done = ({ track_list }: Sc_10690001) => this.tracks.take(track_list);
    return send(FootprintMsg.list, { id: 1 }, { what: '【足迹】足迹列表', done });
  }

  reqActiveFootPrint(hid: Id, tid: number): Promise<boolean> {
    const done = (reply: Sc_10690002) =>
      this.tracks.change(reply.hid, (record) => {
        record.track_msg = reply.track_msg;
      });
    return send(
      FootprintMsg.activate,
      { hid, tid },
      { what: '【足迹】足迹激活', success: LanguageId.TRACK_SUCCESS_ACTIVE, done },
    );
  }

  /**
   * Resolves with the result code as well, because `UpgradeFootPrint` treats a lack of items
   * differently from other refusals.
   */
  reqUpgradeFootPrint(hid: Id, tid: number): Promise<Coded> {
    const done = (reply: Sc_10690003) =>
      this.tracks.change(reply.hid, (record) => {
        const { track_msg } = reply;
        record.track_msg = record.track_msg.map((old) => (old.tid === tid && track_msg ? track_msg : old));
      });
    const way = { what: '【足迹】足迹升级', success: LanguageId.TRACK_SUCCESS_UPGRADE, done };
    return sendForCode(FootprintMsg.upgrade, { hid, tid }, way);
  }

  reqSaveFootPrint(hid: Id, tid: number): Promise<boolean> {
    const done = () =>
      this.tracks.change(hid, (record) => {
        record.use_tid = tid;
      });
    return send(
      FootprintMsg.wear,
      { hid, tid },
      { what: '【足迹】保存', success: LanguageId.TRACK_SUCCESS_SAVE, done },
    );
  }
}

/**
 * Sends a request, applies its reply and tells the player the outcome. A timeout yields false,
 * without a message from here.
 */
async function sendForCode<Request extends RequestId>(
  id: Request,
  body: Requests[Request],
  { what, success, done }: Way<Request>,
): Promise<Coded> {
  const code = await requestInTime(id, body, (reply) => {
    ELog.w(`${what}返回`, reply);
    // The generic reply type does not reveal `res`, hence the cast. A request sent through here
    // must have a reply with this field.
    const { result } = (reply as { readonly res: ResData }).res;
    if (result === SUCCESS) {
      // The records change before the message is shown. The two list requests give no `success`
      // id, so they load silently.
      done?.(reply);
      if (success) showDone(m.st.getLanguage(success));
    } else {
      showRefusal(m.netMgr.getErrByCode(result) ?? '');
    }
    // Becomes `code` above, whether the request succeeded or was refused.
    return result;
  });
  // Compares with undefined instead of testing for truth, so that a code of 0 would still count as
  // a reply.
  return code !== undefined && [code === SUCCESS, code];
}

/**
 * Reduces the outcome to a boolean, so a refusal and a timeout look the same to the caller. The
 * flag has to be read from the tuple, since a tuple is truthy even when it reports a refusal.
 */
const send = async <Request extends RequestId>(
  id: Request,
  body: Requests[Request],
  way: Way<Request>,
): Promise<boolean> => {
  const result = await sendForCode(id, body, way);
  return result ? result[0] : false;
};
