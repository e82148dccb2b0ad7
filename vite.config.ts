import { defineConfig, type Plugin } from 'vite';
import { release } from './tools/release.ts';

/** Puts the address of the game program into the page: the source file while developing, the hashed file in a build. */
const gameProgram = (): Plugin => ({
  name: 'game-program',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle }) {
      const chunk = Object.values(bundle ?? {}).find((file) => file.type === 'chunk' && file.name === 'game');
      return html.replace('%GAME_PROGRAM%', chunk ? `./${chunk.fileName}` : '/src/game/main.ts');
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

export default defineConfig(({ command }) => ({
  base: './',
  // The bundler compiles the message ids itself, so that it can replace each name by its number.
  oxc: command === 'build' ? { exclude: [/\.js$/, /messageIds\.ts$/] } : {},
  plugins: [gameProgram(), release()],
  // Other tools that bundle for the browser keep out of here.
  cacheDir: 'node_modules/.vite/game',
  optimizeDeps: { entries: ['index.html', 'src/game/main.ts', 'tools/*/index.html'], include: libraries },
  build: {
    copyPublicDir: false,
    target: 'es2022',
    chunkSizeWarningLimit: 1500,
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
