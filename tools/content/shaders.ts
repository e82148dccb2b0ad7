/*
 * Mirrors content/shaders in public/shader, byte for byte, and then gives prune the same list of
 * names.
 */
import { readFileSync } from 'node:fs';
import { filesBelow, prune, write } from './output';

/** Copies the shaders unchanged. */
export async function makeShaders(): Promise<void> {
  const files = filesBelow('content/shaders');
  for (const file of files) write(`public/shader/${file}`, readFileSync(`content/shaders/${file}`));
  prune('public/shader', files);
}
