declare global {
  /** In the page: the socket to the game server, and how long each frame takes in each direction, in milliseconds. */
  var gameLine: { socket?: WebSocket; delay: number };
}

/** Runs in the page. Vite's own socket has a protocol and is left alone. */
export function watchLine(): void {
  const line: typeof gameLine = { delay: 0 };
  globalThis.gameLine = line;
  const { prototype } = WebSocket;

  const { send } = prototype;
  prototype.send = function (frame) {
    if (!this.protocol) line.socket = this;
    if (this.protocol || line.delay === 0) send.call(this, frame);
    else if (line.delay < Number.POSITIVE_INFINITY)
      setTimeout(() => this.readyState === WebSocket.OPEN && send.call(this, frame), line.delay);
  };

  for (const name of ['onopen', 'onmessage'] as const) {
    const property = Object.getOwnPropertyDescriptor(prototype, name)!;
    Object.defineProperty(prototype, name, {
      ...property,
      set(this: WebSocket, listener: ((event: Event) => void) | null) {
        const late = (event: Event): void => {
          if (this.protocol || line.delay === 0) listener?.call(this, event);
          else if (line.delay < Number.POSITIVE_INFINITY)
            setTimeout(() => this[name] === late && listener?.call(this, event), line.delay);
        };
        property.set!.call(this, listener && late);
      },
    });
  }
}

/** Runs in the page. As on a phone, a hidden page gets no frames. */
export function holdFramesWhileHidden(): void {
  const draw = requestAnimationFrame;
  const waiting = new Map<number, FrameRequestCallback>();
  let count = 0;
  const request = (id: number): void => {
    draw((now) => {
      const frame = waiting.get(id);
      if (document.hidden || !frame) return;
      waiting.delete(id);
      frame(now);
    });
  };
  globalThis.requestAnimationFrame = (frame) => {
    waiting.set(++count, frame);
    request(count);
    return count;
  };
  globalThis.cancelAnimationFrame = (id) => void waiting.delete(id);
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) for (const id of waiting.keys()) request(id);
  });
}

/** Runs in the page. */
export function setHidden(isHidden: boolean): void {
  Object.defineProperty(document, 'hidden', { value: isHidden, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}
