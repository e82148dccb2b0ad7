import type { MessageRoute } from '#src/proto';
import { SocketEventType, WebSkNet } from './WebSkNet';

/** A received frame. */
export interface SocketMessage<Data = unknown> {
  /** The message id as a string. */
  readonly route: string;
  /** Id of the request that this replies to, or 0 for a push. */
  readonly reqId: number;
  readonly data: Data;
}

type Reply = (message: SocketMessage) => void;

/** The header is the message id and the request id, each 32 bits little-endian. The body follows. */
const HEADER_BYTES = 8;

/** Encodes messages into frames, and routes replies to their requests and pushes to their listeners. */
export class LWSNet extends WebSkNet {
  /**
   * Request ids begin at 1 on every page, so the server needs `page` to tell whose request is repeated. It refuses pages
   * of another `release`. `gm` is the key for testers, which the address of their page carries.
   */
  protected override readonly query = `?${new URLSearchParams({
    page: crypto.getRandomValues(new Uint32Array(2)).join(''),
    ...(globalThis.releaseId && { release: releaseId }),
    ...gmKeyOfPage(),
  })}`;
  private reqId = 1;
  /** Message id → request id → callback. The first reply removes it, so a request sent twice calls back once. */
  private readonly reqMap = new Map<number, Map<number, Reply>>();

  constructor(private readonly routeMap: ReadonlyMap<number, MessageRoute>) {
    super();
    if (routeMap.size === 0) ELog.e('协议字典为空');
    this.onSkEvent(SocketEventType.ON_MSG, this.onMsg, false, this);
  }

  /**
   * Returns the request id, which is 0 without a callback, or undefined if nothing was sent. A request that is sent
   * again passes its `firstId`.
   */
  request(id: number, body: object, callback?: Reply, firstId?: number): number | undefined {
    const route = this.routeMap.get(id);
    if (!route?.encoder) {
      ELog.e(`协议不存在:${id}`);
      return undefined;
    }
    const reqId = callback ? (firstId ?? this.reqId++) : 0;
    const frame = this.encodeHandler(route, reqId, body);
    if (frame && callback) this.expect(id, reqId, callback);
    this.send(frame);
    return frame && reqId;
  }

  encodeHandler(route: MessageRoute, reqId: number, body: object): Uint8Array<ArrayBuffer> | undefined {
    const fault = route.encoder?.verify(body);
    if (!route.encoder || fault) {
      ELog.e(fault);
      return undefined;
    }
    const bytes = route.encoder.encode(body);
    const frame = new Uint8Array(HEADER_BYTES + bytes.length);
    const header = new DataView(frame.buffer);
    header.setUint32(0, route.id, true);
    header.setUint32(4, reqId, true);
    frame.set(bytes, HEADER_BYTES);
    return frame;
  }

  override decodeHandler(frame: Uint8Array): SocketMessage | undefined {
    if (frame.length < HEADER_BYTES) {
      ELog.e(`数据有误：length:${frame.length}`);
      return undefined;
    }
    const header = new DataView(frame.buffer, frame.byteOffset);
    const [id, reqId] = [header.getUint32(0, true), header.getUint32(4, true)];
    const decoder = this.routeMap.get(id)?.decoder;
    if (!decoder) {
      ELog.e(`协议不存在：protoId${id},route:${id}`);
      return undefined;
    }
    const body = frame.subarray(HEADER_BYTES);
    try {
      return { route: String(id), reqId, data: decoder.decode(body) };
    } catch (error) {
      ELog.e(`数据有误：protoId:${id},err:${error},data:${body}`);
      return undefined;
    }
  }

  private expect(id: number, reqId: number, callback: Reply): void {
    const callbacks = this.reqMap.get(id) ?? new Map<number, Reply>();
    this.reqMap.set(id, callbacks.set(reqId, callback));
  }

  private onMsg(message: SocketMessage): void {
    const { route, reqId } = message;
    const callbacks = this.reqMap.get(Number(route));
    if (!callbacks || reqId === 0) {
      this.getEventMgr().event(route, message);
      return;
    }
    const callback = callbacks.get(reqId);
    callbacks.delete(reqId);
    callback?.(message);
  }
}

/** Tests in Node have no page. */
function gmKeyOfPage(): { readonly gm?: string } {
  const gm = new URLSearchParams(globalThis.location?.search).get('gm');
  return gm ? { gm } : {};
}
