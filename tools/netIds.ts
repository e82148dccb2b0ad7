/** Makes constants of the listings of named messages and result codes: as constants the ids have types. */
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

interface Listed {
  readonly name: string;
  readonly id: number;
}

const read = <T>(listing: string): T => JSON.parse(readFileSync(`data/${listing}.json`, 'utf8'));
/**
 * Turns a list such as [{ name: 'a', id: 5 }] into { a: 5 }. If a name comes twice, the later id
 * wins.
 */
const idsByName = (listing: string) =>
  Object.fromEntries(read<readonly Listed[]>(listing).map(({ name, id }) => [name, id]));

export function makeNetIds(): void {
  // The keys become the names of the exported constants. The result codes are written as they are
  // listed, without idsByName.
  const constants = {
    recordIds: idsByName('netProtoRecords'),
    bareIds: idsByName('netProtoIds'),
    NetReturnCode: read('netReturnCode'),
  };
  const lines = Object.entries(constants).map(
    ([name, ids]) => `export const ${name} = ${JSON.stringify(ids, null, 2)} as const;\n`,
  );
  writeFileSync('src/proto/netIds.ts', lines.join('\n'));
}

// Runs when started as a script; an import merely gets the function.
if (process.argv[1] === fileURLToPath(import.meta.url)) makeNetIds();
