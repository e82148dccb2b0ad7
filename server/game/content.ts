import { existsSync, readFileSync, watchFile } from 'node:fs';
import { join } from 'node:path';
import { readTables, type TableSet } from '#src/config/tableSet';
import type { MapFile } from '#src/map/MapFile';

const TABLES = 'cfgs/jsonData.json';

/** Loads the tables and maps of the content pack, from the same files as the client. */
export function readContent(folder: string): { tables: TableSet; maps: (id: number) => MapFile | undefined } {
  const read = (file: string): unknown => JSON.parse(readFileSync(join(folder, file), 'utf8'));
  if (!existsSync(join(folder, TABLES))) throw new Error(`${folder} has no content pack: "npm run content" builds it`);
  const tables = readTables(read(TABLES));
  const maps = new Map<number, MapFile>();

  /** A missing map is not cached, since it may still be built. */
  function findMap(id: number): MapFile | undefined {
    const file = `map/map_${id}.json`;
    if (!maps.has(id) && tables.cfg_map.rows.has(String(id)) && existsSync(join(folder, file))) {
      maps.set(id, read(file) as MapFile);
    }
    return maps.get(id);
  }

  return { tables, maps: findMap };
}

/** Returns the id of the release whose page a folder holds, or undefined if it has no page, as during a build. */
export function releaseIn(folder: string): string | undefined {
  const page = join(folder, 'index.html');
  return existsSync(page) ? /releaseId = '([^']*)'/.exec(readFileSync(page, 'utf8'))?.[1] : undefined;
}

/** Calls `onChange` whenever the tables have been rebuilt with different content. */
export function watchTables(folder: string, onChange: () => void): void {
  const file = join(folder, TABLES);
  let tables = readFileSync(file, 'utf8');
  watchFile(file, { persistent: false, interval: 1000 }, () => {
    const current = existsSync(file) ? readFileSync(file, 'utf8') : tables;
    if (current !== tables) onChange();
    tables = current;
  });
}
