/** Makes constants of the listed events of the game's message bus: as constants their names can't be misspelt. */
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

export function makeEventNames(): void {
  const names: readonly string[] = JSON.parse(readFileSync('data/eventNames.json', 'utf8'));
  const lines = names.map((name) => `  ${name}: '${name}',\n`);
  writeFileSync('src/framework/events/EventName.ts', `export const EventName = {\n${lines.join('')}} as const;\n`);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) makeEventNames();
