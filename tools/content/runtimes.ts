/** Lists the classes that scene files name, as far as they exist. */
import { existsSync, readFileSync } from 'node:fs';
import { write } from './output';

/** A line of data/runtimeClasses.json. The key is the class's source file below src/. */
interface RuntimeClass {
  key: string;
  class: string;
}

export async function makeRuntimes(): Promise<void> {
  const listed: readonly RuntimeClass[] = JSON.parse(readFileSync('data/runtimeClasses.json', 'utf8'));
  const built = listed.filter(({ key }) => existsSync(`src/${key}.ts`));
  // Two directories may hold classes of one name.
  const names = built.map(({ key }) => key.replaceAll('/', '_'));
  const imports = built.map(({ key, class: name }, i) => `import { ${name} as ${names[i]} } from '../../${key}';\n`);
  const entries = built.map(({ key }, i) => `  ['${key}', ${names[i]}],\n`);
  write(
    'src/ui/scenes/runtimeClasses.ts',
    `${imports.join('')}\n/** By the name that scene files use. */\nexport const runtimeClasses = [\n${entries.join('')}] as const;\n`,
  );
}
