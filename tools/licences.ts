import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';

/** Where a release has the notices that its libraries, icons and letters require. The bundler begins this file. */
export const LICENCES = 'licences.txt';

/** Notices that the bundler doesn't find: of the content pack, and of libraries whose package lacks the text. */
const more: Readonly<Record<string, string>> = {
  eruda: 'tools/eruda.LICENSE.txt',
  'the icons': 'content/art/icons.LICENSE.txt',
  'the letters in pictures': 'content/art/glyphs.LICENSE.txt',
};

export const licences = (): Plugin => ({
  name: 'licences',
  apply: 'build',
  writeBundle({ dir = 'dist' }) {
    const file = join(dir, LICENCES);
    const found = readFileSync(file, 'utf8');
    for (const section of found.split('\n## ').slice(1)) {
      const [name = ''] = section.split(' ');
      const hasText = section.trim().includes('\n');
      if (!hasText && !more[name]) this.error(`${name} has no licence text: add it to tools/licences.ts`);
    }
    const texts = Object.entries(more).map(
      ([name, path]) => `\n## Licence of ${name}\n\n${readFileSync(path, 'utf8')}`,
    );
    writeFileSync(file, found + texts.join(''));
  },
});
