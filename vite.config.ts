import { defineConfig, type IndexHtmlTransformContext, type Plugin } from 'vite';
import { LICENCES, licences } from './tools/licences.ts';
import { oldBrowsers } from './tools/oldBrowsers.ts';
import { release } from './tools/release.ts';

/** Returns the names of a chunk's file and of all files that it imports. */
function filesOf(
  name: string,
  bundle: NonNullable<IndexHtmlTransformContext['bundle']>,
  found = new Set<string>(),
): Set<string> {
  const chunk = bundle[name];
  if (found.has(name) || chunk?.type !== 'chunk') return found;
  found.add(name);
  for (const file of chunk.imports) filesOf(file, bundle, found);
  return found;
}

/** Puts the address of the game program into the page: the source file while developing, the hashed files in a build. */
const gameProgram = (): Plugin => ({
  name: 'game-program',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {}, chunk: boot }) {
      const game = Object.values(bundle).find((file) => file.type === 'chunk' && file.name === 'game')?.fileName;
      const loaded = boot ? filesOf(boot.fileName, bundle) : new Set();
      const files = game ? [...filesOf(game, bundle)].filter((file) => !loaded.has(file)) : [];
      return html
        .replace('%GAME_PROGRAM%', game ? `./${game}` : '/src/game/main.ts')
        .replace('%GAME_FILES%', files.map((file) => `./${file}`).join(' '));
    },
  },
});

/** Named here, so that none turns up late: that would make them all anew and reload every open page. */
const libraries = [
  '@noble/hashes/legacy.js',
  '@noble/hashes/utils.js',
  'es-toolkit',
  'es-toolkit/function',
  'eruda',
  'howler',
  'mobx',
  'protobufjs',
  'protobufjs/light',
  'three',
  ...['', '/filters', '/graphics', '/mesh', '/sprite-nine-slice', '/sprite-tiling', '/text'].map(
    (part) => `pixi.js${part}`,
  ),
];

export default defineConfig(({ command, mode }) => ({
  base: './',
  // These files hold the settings of a release, which may play on another server.
  envDir: mode === 'production' ? '.' : false,
  // The bundler compiles the message ids itself, so that it can replace each name by its number.
  oxc: command === 'build' ? { exclude: [/\.js$/, /messageIds\.ts$/] } : {},
  plugins: [gameProgram(), licences(), oldBrowsers(), release()],
  // Other tools that bundle for the browser keep out of here.
  cacheDir: 'node_modules/.vite/game',
  optimizeDeps: { entries: ['index.html', 'src/game/main.ts', 'tools/*/index.html'], include: libraries },
  build: {
    copyPublicDir: false,
    target: ['chrome94', 'safari15'],
    chunkSizeWarningLimit: 1500,
    license: { fileName: LICENCES },
    rolldownOptions: {
      input: { index: 'index.html', game: 'src/game/main.ts' },
      // Packing the pictures takes most of a build's time, by design.
      checks: { pluginTimings: false },
      onLog(level, log, report) {
        // The phone console runs what a developer types into it.
        if (!(log.code === 'EVAL' && log.id?.includes('eruda'))) report(level, log);
      },
      output: {
        codeSplitting: {
          groups: [
            { name: 'pixi', test: /node_modules[\\/]pixi\.js/ },
            { name: 'three', test: /node_modules[\\/]three/ },
            // The console for phones is loaded only when it is asked for.
            { name: 'vendor', test: /node_modules[\\/](?!eruda)/ },
            { name: 'engine', test: /src[\\/]engine/ },
            { name: 'proto', test: /src[\\/]proto/ },
            // Split by program, so that the boot program loads only the dependencies that it shares with these.
            { name: 'world', test: /src[\\/](ecs|battle|map|story)[\\/]/, entriesAware: true },
          ],
        },
      },
    },
  },
}));
