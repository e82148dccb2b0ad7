/** Builds the game's data file from content/tables/. */
import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import type { RawTable } from '#src/config/ConfigTable';
import { withLetters } from '#src/config/letters';
import { filesBelow, write } from './output';

type Letters = Readonly<Record<string, string>>;

const folder = 'content/tables';

/** Table name → row key → column letter → cell. A table without a file of its own has no rows yet. */
export async function makeTables(): Promise<void> {
  const columns: Record<string, Letters> = JSON.parse(readFileSync('data/columnMap.json', 'utf8'));
  const tables: Record<string, RawTable> = Object.fromEntries(Object.keys(columns).map((name) => [name, {}]));
  for (const file of filesBelow(folder)) {
    const name = basename(file, '.ts');
    const letters = columns[name];
    if (!letters) throw new Error(`${folder}/${file}: no such table in data/columnMap.json`);
    const { default: rows }: { default: readonly object[] } = await import(`../../content/tables/${name}.ts`);
    try {
      tables[name] = withLetters(letters, rows);
    } catch (error) {
      throw new Error(`${folder}/${file}`, { cause: error });
    }
  }
  write('public/cfgs/jsonData.json', JSON.stringify(tables));
}
