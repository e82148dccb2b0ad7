/** Finds the scenes that players can reach but no run opens. */
import { appendFileSync, readFileSync } from 'node:fs';
import { filesBelow } from '#tools/content/output';

/** The test workers add the scenes that their pages show to this file. Tools have none. */
const list = (): string | undefined => process.env.SHOWN_SCENES;

export function noteShown(file: string): void {
  const shown = list();
  if (shown) appendFileSync(shown, `${file}\n`);
}

export const readShown = (): string[] => readFileSync(list()!, 'utf8').split('\n');

/** Lists the game's scene files that are not among `shown`. */
export function unseenScenes(shown: Iterable<string>): string {
  const seen = new Set(shown);
  const all = filesBelow('public/Scenes').map((file) => `Scenes/${file}`);
  const unseen = all.filter((file) => !seen.has(file));
  const names = unseen.map((file) => file.replace(/^Scenes\/|\.scene$/g, ''));
  return `${unseen.length} of ${all.length} scenes were not shown: ${names.join(', ')}`;
}
