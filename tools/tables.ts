/** Makes the typed column map and language ids, and from content/tables/ the data file of the game. */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';

type Row = Readonly<Record<string, unknown>>;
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
async function dataFile(): Promise<Record<string, Record<string, Row>>> {
  const columns: Record<string, Letters> = JSON.parse(readFileSync('data/columnMap.json', 'utf8'));
  const tables: Record<string, Record<string, Row>> = Object.fromEntries(
    Object.keys(columns).map((name) => [name, {}]),
  );
  for (const file of readdirSync(contentDir)) {
    const name = basename(file, '.ts');
    const letters = columns[name];
    if (!letters) throw new Error(`${contentDir}/${file}: no such table in data/columnMap.json`);
    const { default: rows }: { default: readonly Row[] } = await import(pathToFileURL(resolve(contentDir, file)).href);
    tables[name] = withLetters(name, letters, rows);
  }
  return tables;
}

/** Column A holds the row's key. */
function withLetters(name: string, letters: Letters, rows: readonly Row[]): Record<string, Row> {
  const table: Record<string, Row> = {};
  for (const row of rows) {
    const key = String(row[letters.A!]);
    if (!/^\d+$/.test(key)) throw new Error(`${name}: "${key}" is no row key`);
    if (Object.hasOwn(table, key)) throw new Error(`${name}: two rows have the key ${key}`);
    const cells = Object.entries(letters).map(([letter, field]) => [letter, row[field]]);
    table[key] = Object.fromEntries(cells.filter(([, cell]) => cell !== undefined));
  }
  return table;
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await makeTables();
