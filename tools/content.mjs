/**
 * `npm run content`. The builders run as a bundle, since loading their thousand modules one by one would take several
 * seconds, and as long again in every worker.
 */
import { mkdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'esbuild';
import { temporaryFolder } from './steps.mjs';

mkdirSync('.cache', { recursive: true });
const folder = temporaryFolder('.cache/builders-');
process.setSourceMapsEnabled(true);

/** Bundles some builders and runs the first one. */
async function run(...names) {
  await build({
    entryPoints: names.map((name) => `tools/content/${name}.ts`),
    outdir: folder,
    bundle: true,
    splitting: true,
    format: 'esm',
    platform: 'node',
    packages: 'external',
    tsconfig: 'tsconfig.tools.json',
    sourcemap: 'linked',
    sourcesContent: false,
    logLevel: 'warning',
  }).catch(() => process.exit(1));
  await import(pathToFileURL(resolve(folder, `${names[0]}.js`)).href);
}

// The other builders import code that this one generates.
await run('code');
await run('pack', 'worker');
