import { defineConfig, type Plugin } from 'vite';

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

export default defineConfig({
  base: './',
  plugins: [gameProgram()],
  // Both programs' libraries are known from the start, so that loading the second one doesn't reload the page.
  optimizeDeps: { entries: ['index.html', 'src/game/main.ts'] },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 1500,
    rolldownOptions: {
      input: { index: 'index.html', game: 'src/game/main.ts' },
      output: {
        codeSplitting: {
          groups: [
            { name: 'pixi', test: /node_modules[\\/]pixi\.js/ },
            { name: 'three', test: /node_modules[\\/]three/ },
            // The console for phones is loaded only when it is asked for.
            { name: 'vendor', test: /node_modules[\\/](?!eruda)/ },
            { name: 'engine', test: /src[\\/]engine/ },
            { name: 'proto', test: /src[\\/]proto/ },
          ],
        },
      },
    },
  },
});
