import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: { include: ['{src,server,content,tools}/**/*.test.ts'], isolate: false },
});
