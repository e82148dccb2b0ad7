/** Generates constants from the listings in data/, so that their names are typed and can't be misspelt. */
import { readFileSync } from 'node:fs';
import { write } from './output';

interface Listed {
  readonly name: string;
  readonly id: number;
}

/**
 * The caller names the type; the JSON isn't checked against it.
 */
const read = <T>(listing: string): T => JSON.parse(readFileSync(`data/${listing}.json`, 'utf8'));
/**
 * Of two entries with the same name, the later id wins.
 */
const idsByName = (listing: string) =>
  Object.fromEntries(read<readonly Listed[]>(listing).map(({ name, id }) => [name, id]));

export async function makeListings(): Promise<void> {
  const files = {
    'proto/netIds': {
      recordIds: idsByName('netProtoRecords'),
      bareIds: idsByName('netProtoIds'),
      NetReturnCode: read('netReturnCode'),
    },
    'framework/events/EventName': {
      EventName: Object.fromEntries(read<readonly string[]>('eventNames').map((name) => [name, name])),
    },
    'config/columns': { columns: read('columnMap') },
    'config/LanguageId': { LanguageId: read('languageIds') },
  };
  for (const [file, constants] of Object.entries(files)) {
    // Each key becomes an exported constant. The JSON text is also valid TypeScript, and "as
    // const" keeps its literal types, so a value of 1 has the type 1 and not number.
    const lines = Object.entries(constants).map(
      ([name, values]) => `export const ${name} = ${JSON.stringify(values, null, 2)} as const;\n`,
    );
    write(`src/${file}.ts`, lines.join('\n'));
  }
}
