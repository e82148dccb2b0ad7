import type { Listener } from '#engine';
import { EventDispatcherWrapper } from '../events/EventDispatcherWrapper';
import { wakingTimeout } from '../util/wakingTimeout';

export enum SocketEventType {
  ON_OPEN = 'onopen',
  ON_MSG = 'onmessage',
  ON_CLOSE = 'onclose',
  ON_Err = 'onerror',
}

export type ConnectCallback = (connected: boolean) => void;

/** A server that has not accepted the connection by then counts as one that refused it. */
const CONNECT_MS = 10_000;

/** Manages one WebSocket at a time. Listeners persist across connections. */
export class WebSkNet {
  /** Appended to the address of every connection. */
  protected readonly query: string = '';
  private sk: WebSocket | undefined;
  private address = '';
  private connecting: ConnectCallback[] = [];
  private endLimit: (() => void) | undefined;
  private readonly eventMgr = new EventDispatcherWrapper();

  /** True from the open event until either end begins to close the connection. The close event may come much later. */
  get isConnected(): boolean {
    const { sk } = this;
    return sk !== undefined && sk.readyState === sk.OPEN;
  }

  /** Calls each callback exactly once. If a connection is already being opened, the callback gets that one's result. */
  connect(host: string, port: number | string, callback?: ConnectCallback, secure = false): void {
    if (this.sk?.readyState === WebSocket.CONNECTING) {
      ELog.w(`正在连接：${this.sk.url}······`);
      if (callback) this.connecting.push(callback);
      return;
    }
    this.drop();
    if (callback) this.connecting.push(callback);
    const address = addressOf(host, port, secure);
    if (address) this.open(address);
    else {
      ELog.e('no ssh no port');
      this.endConnect(false);
    }
  }

  /** Resolves to whether the server of the last connection can be reached. Leaves the connection alone. */
  probe(): Promise<boolean> {
    return new Promise((resolve) => {
      const sk = new WebSocket(this.address);
      const endLimit = wakingTimeout(CONNECT_MS, () => sk.close());
      sk.onopen = () => {
        resolve(true);
        sk.close();
      };
      sk.onerror = sk.onclose = () => {
        endLimit();
        resolve(false);
      };
    });
  }

  /** Ends the connection without waiting for the server, whose answer never comes if the line is dead. */
  disconnect(): void {
    if (this.sk) this.end();
  }

  send(bytes: Uint8Array<ArrayBuffer> | undefined): void {
    if (!bytes) ELog.e('data is null,字节数据为空，不发送');
    else if (this.isConnected) this.sk?.send(bytes);
    else ELog.e('socket is null');
  }

  getEventMgr(): EventDispatcherWrapper {
    return this.eventMgr;
  }

  onSkEvent(type: string, listener: Listener, once = false, caller?: unknown): void {
    this.eventMgr[once ? 'once' : 'on'](type, listener, caller);
  }

  /** Without a listener, removes all listeners of the type. */
  offSkEvent(type: string, listener?: Listener, caller?: unknown): void {
    this.eventMgr.off(type, listener, caller);
  }

  offAllSkEvent(type: string): void {
    this.eventMgr.offAll(type);
  }

  /** Decodes a frame into a message, or returns undefined. */
  protected decodeHandler(_frame: Uint8Array): object | undefined {
    return undefined;
  }

  private open(address: string): void {
    this.address = address;
    let sk: WebSocket;
    try {
      sk = new WebSocket(address.includes('?') ? address + this.query.replace('?', '&') : address + this.query);
    } catch (error) {
      ELog.e(`socket:${address}`, error);
      this.endConnect(false);
      return;
    }
    this.sk = sk;
    sk.binaryType = 'arraybuffer';
    sk.onopen = (event) => {
      this.endConnect(true);
      this.eventMgr.event(SocketEventType.ON_OPEN, event);
    };
    sk.onmessage = ({ data }) => {
      const message = data instanceof ArrayBuffer && this.decodeHandler(new Uint8Array(data));
      if (message) this.eventMgr.event(SocketEventType.ON_MSG, message);
    };
    sk.onerror = (event) => {
      this.endConnect(false);
      this.eventMgr.event(SocketEventType.ON_Err, event);
    };
    sk.onclose = (event) => this.end(event);
    this.endLimit = wakingTimeout(CONNECT_MS, () => this.disconnect());
  }

  private end(event?: CloseEvent): void {
    this.drop();
    this.endConnect(false);
    this.eventMgr.event(SocketEventType.ON_CLOSE, event);
  }

  private endConnect(connected: boolean): void {
    this.endLimit?.();
    const callbacks = this.connecting;
    this.connecting = [];
    for (const callback of callbacks) callback(connected);
  }

  /** Drops the current socket, so that it emits no more events. */
  private drop(): void {
    const { sk } = this;
    this.sk = undefined;
    if (!sk) return;
    sk.onopen = sk.onmessage = sk.onerror = sk.onclose = null;
    sk.close();
  }
}

/** `host` may be a full url. An insecure address needs a port; a secure one is used without. */
function addressOf(host: string, port: number | string, secure: boolean): string | undefined {
  const isFull = /^wss?:\/\//.test(host);
  const isSecure = isFull ? host.startsWith('wss:') : secure;
  const address = isFull ? host : `${isSecure ? 'wss' : 'ws'}://${host}`;
  if (isSecure) return address;
  return port === '' ? undefined : `${address}:${port}`;
}
