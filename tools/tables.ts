/** Makes the typed column map and language ids, and from content/tables/ the data file of the game. */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import type { RawTable } from '../src/config/ConfigTable';
import { withLetters } from '../src/config/letters';

type Letters = Readonly<Record<string, string>>;

const contentDir = 'content/tables';

export async function makeTables(): Promise<void> {
  makeConstants();
  mkdirSync('public/cfgs', { recursive: true });
  writeFileSync('public/cfgs/jsonData.json', JSON.stringify(await dataFile()));
}

/** As constants the listings have types: from a JSON file every name would only be a string. */
function makeConstants(): void {
  const constants = { columns: 'columnMap', LanguageId: 'languageIds' };
  for (const [name, listing] of Object.entries(constants)) {
    const json = readFileSync(`data/${listing}.json`, 'utf8').trim();
    writeFileSync(`src/config/${name}.ts`, `export const ${name} = ${json} as const;\n`);
  }
}

/** Table name → row key → column letter → cell. A table without a file in content/tables/ has no rows yet. */
async function dataFile(): Promise<Record<string, RawTable>> {
  const columns: Record<string, Letters> = JSON.parse(readFileSync('data/columnMap.json', 'utf8'));
  const tables: Record<string, RawTable> = Object.fromEntries(Object.keys(columns).map((name) => [name, {}]));
  for (const file of readdirSync(contentDir)) {
    const name = basename(file, '.ts');
    const letters = columns[name];
    if (!letters) throw new Error(`${contentDir}/${file}: no such table in data/columnMap.json`);
    const { default: rows }: { default: readonly object[] } = await import(
      pathToFileURL(resolve(contentDir, file)).href
    );
    try {
      tables[name] = withLetters(letters, rows);
    } catch (error) {
      throw new Error(`${contentDir}/${file}`, { cause: error });
    }
  }
  return tables;
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await makeTables();
