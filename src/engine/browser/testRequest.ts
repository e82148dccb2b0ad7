/** For tests: an XMLHttpRequest that gets its answer from a stub of `fetch`. */
export class RequestOnFetch {
  responseType: 'text' | 'arraybuffer' | 'blob' = 'text';
  status = 0;
  response: unknown;
  onprogress = (): void => {};
  onload = (): void => {};
  onerror = (): void => {};
  onabort = (): void => {};
  private url = '';
  private readonly abortion = new AbortController();

  open(_method: string, url: string): void {
    this.url = url;
  }

  overrideMimeType(): void {}

  abort(): void {
    // This makes a pending `fetch` or body read reject, which ends `send` in its catch block.
    this.abortion.abort();
    this.onabort();
  }

  async send(): Promise<void> {
    try {
      const { status, body } = await fetch(this.url, { signal: this.abortion.signal });
      const pieces: Uint8Array<ArrayBuffer>[] = [];
      // A missing body gives no pieces, so the response is an empty file and `onprogress` is not
      // called.
      for await (const piece of body ?? []) {
        pieces.push(piece);
        this.onprogress();
      }
      const file = new Blob(pieces);
      const read = { text: () => file.text(), arraybuffer: () => file.arrayBuffer(), blob: async () => file };
      this.response = await read[this.responseType]();
      this.status = status;
    } catch {
      // `abort` has already called `onabort`, so the rejection it causes must not count as an
      // error too.
      if (!this.abortion.signal.aborted) this.onerror();
      return;
    }
    // Outside the try block, so that an exception in the callback is not reported through
    // `onerror`.
    this.onload();
  }
}
