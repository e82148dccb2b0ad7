/** Counts what a page keeps alive, to find leaks. */
import type { CDPSession } from 'playwright-core';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';

declare global {
  var onCard: { textures: number; geometries: number };
  var hostTimers: Set<number>;
}

/** Runs in the page. From now on `onCard` counts what is created on the graphics card, less what is deleted. */
export function countOnCard(): void {
  globalThis.onCard = { textures: 0, geometries: 0 };
  const { prototype } = WebGL2RenderingContext;
  for (const [kind, name] of [
    ['textures', 'Texture'],
    ['geometries', 'VertexArray'],
  ] as const) {
    for (const [verb, step] of [
      ['create', 1],
      ['delete', -1],
    ] as const) {
      const call = prototype[`${verb}${name}`] as (...values: unknown[]) => unknown;
      Reflect.set(prototype, `${verb}${name}`, function (this: WebGL2RenderingContext, ...values: unknown[]) {
        onCard[kind] += step;
        return call.apply(this, values);
      });
    }
  }
}

/** Runs in the page. From now on `hostTimers` holds the ids of the timeouts and intervals that are waiting. */
export function countHostTimers(): void {
  globalThis.hostTimers = new Set();
  const { setTimeout, setInterval, clearTimeout } = window;
  const started = (id: number) => {
    hostTimers.add(id);
    return id;
  };
  const clear = (id: number) => {
    hostTimers.delete(id);
    clearTimeout(id);
  };
  Object.assign(globalThis, {
    setTimeout(run: () => void, delay: number) {
      const id: number = setTimeout(() => {
        clear(id);
        run();
      }, delay);
      return started(id);
    },
    setInterval: (run: () => void, delay: number) => started(setInterval(run, delay)),
    clearTimeout: clear,
    clearInterval: clear,
  });
}

/**
 * Runs in the page. Destroys the idle models and effects: how many there are depends on the busiest fight of the last
 * minutes. The next wave creates what it needs.
 */
export function emptyPools(): void {
  const factories: ReadonlyMap<string, unknown> = Reflect.get(m.gPoolMgr, 'factories');
  for (const key of factories.keys()) {
    if (!key.endsWith('.lh')) continue;
    const idle = m.gPoolMgr.getPool(key) as IPoolObj[] | undefined;
    for (const item of idle?.splice(0) ?? []) item.onKill?.();
  }
}

/** Returns the number of live objects below the prototype that the expression names. It collects garbage first. */
async function countObjects(devtools: CDPSession, prototype: string): Promise<number> {
  const { result } = await devtools.send('Runtime.evaluate', { expression: prototype });
  const { objects } = await devtools.send('Runtime.queryObjects', { prototypeObjectId: result.objectId! });
  const { result: count } = await devtools.send('Runtime.callFunctionOn', {
    objectId: objects.objectId!,
    functionDeclaration: 'function () { return this.length }',
  });
  await devtools.send('Runtime.releaseObject', { objectId: objects.objectId! });
  return count.value;
}

/** Counts all 2D nodes, on the stage or off it. */
export const countNodes = (devtools: CDPSession): Promise<number> =>
  countObjects(devtools, 'Object.getPrototypeOf(Object.getPrototypeOf(engine.stage))');

/**
 * Returns the kilobytes of the page's own objects. Compiled code is left out, since it grows as the browser optimises,
 * and so are the last lines of the log, which the browser keeps for its developer tools.
 */
export async function heapKilobytes(devtools: CDPSession): Promise<number> {
  await devtools.send('Runtime.discardConsoleEntries');
  const chunks: string[] = [];
  const collect = ({ chunk }: { chunk: string }) => chunks.push(chunk);
  devtools.on('HeapProfiler.addHeapSnapshotChunk', collect);
  await devtools.send('HeapProfiler.takeHeapSnapshot');
  devtools.off('HeapProfiler.addHeapSnapshotChunk', collect);

  const { snapshot, nodes } = JSON.parse(chunks.join(''));
  const { node_fields: fields, node_types: types } = snapshot.meta;
  const sizeAt = fields.indexOf('self_size');
  let bytes = 0;
  for (let at = 0; at < nodes.length; at += fields.length) {
    if (!['code', 'native', 'hidden'].includes(types[0][nodes[at]])) bytes += nodes[at + sizeAt];
  }
  return Math.round(bytes / 1000);
}
