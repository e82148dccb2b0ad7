/** Interface of the optional zip library on the page. */
export interface ZipLibrary {
  open(data: string | ArrayBuffer, options: { readonly base64: boolean }): Promise<readonly ZipEntry[]>;
}
export interface ZipEntry {
  readonly name: string;
  read(type: string): Promise<unknown>;
}

declare global {
  var zipLibrary: ZipLibrary | undefined;
}

export interface UnzipOptions {
  readonly done?: (contents: ReadonlyMap<string, unknown>) => void;
  /** Called after each entry. */
  readonly progress?: (share: number, name: string, content: unknown) => void;
  readonly error?: (reason: unknown) => void;
  readonly base64?: boolean;
  /** The type that entries are read as. */
  readonly type?: string;
}

/**
 * Reads the entries one after another and collects them by name. A failed opening or reading is
 * passed to `error` and does not reject the promise. An archive without entries calls `done` with
 * an empty map.
 */
export async function unzip(data: string | ArrayBuffer, options: UnzipOptions): Promise<void> {
  const { done, progress, error, base64 = true, type = 'string' } = options;
  if (!globalThis.zipLibrary) {
    ELog.i('没有解压缩库');
    return;
  }
  const contents = new Map<string, unknown>();
  try {
    const entries = await globalThis.zipLibrary.open(data, { base64 });
    for (const entry of entries) {
      const content = await entry.read(type);
      contents.set(entry.name, content);
      // With three entries the shares are 0.33, 0.67 and 1. An exception thrown by this callback
      // also ends in `error`.
      progress?.(Math.round((contents.size / entries.length) * 100) / 100, entry.name, content);
    }
  } catch (reason) {
    ELog.e('配置表导出数据有问题', reason);
    error?.(reason);
    return;
  }
  // Stands outside the `try`, so an exception thrown by `done` rejects the promise instead of
  // being reported as bad data.
  done?.(contents);
}
