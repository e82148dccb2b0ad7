import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readTables, type TableSet } from '../../src/config/tableSet';
import type { MapFile } from '../../src/map/MapFile';

const TABLES = 'cfgs/jsonData.json';

/** Reads from the content pack what the client reads, too. */
export function readContent(folder: string): { tables: TableSet; maps: (id: number) => MapFile | undefined } {
  const read = (file: string): unknown => JSON.parse(readFileSync(join(folder, file), 'utf8'));
  if (!existsSync(join(folder, TABLES))) throw new Error(`${folder} has no content pack: "npm run content" builds it`);
  const tables = readTables(read(TABLES));
  const maps = new Map<number, MapFile | undefined>();

  function readMap(id: number): MapFile | undefined {
    if (!tables.cfg_map?.rows.has(String(id))) return undefined;
    try {
      return read(`map/map_${id}.json`) as MapFile;
    } catch (error) {
      console.warn(`no map ${id}: ${error}`);
      return undefined;
    }
  }

  return {
    tables,
    maps(id) {
      if (!maps.has(id)) maps.set(id, readMap(id));
      return maps.get(id);
    },
  };
}
