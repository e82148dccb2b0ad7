import type { Plugin } from 'vite';

/** Functions that Chrome 94 or Safari 15 lacks, and which nothing in the build may call. */
export const missing = [
  'AbortSignal.any',
  'AbortSignal.prototype.throwIfAborted',
  'AbortSignal.timeout',
  'Array.fromAsync',
  'Array.prototype.findLast',
  'Array.prototype.findLastIndex',
  'Array.prototype.toReversed',
  'Array.prototype.toSorted',
  'Array.prototype.toSpliced',
  'Crypto.prototype.randomUUID',
  'Map.groupBy',
  'Map.prototype.getOrInsert',
  'Map.prototype.getOrInsertComputed',
  'Object.groupBy',
  'Promise.try',
  'Promise.withResolvers',
  'RegExp.escape',
  'String.prototype.isWellFormed',
  'String.prototype.toWellFormed',
  'URL.canParse',
  'URL.parse',
  'Uint8Array.fromBase64',
  'Uint8Array.prototype.toBase64',
  'reportError',
] as const;

/** Syntax that the bundler leaves as it is if the `build.target` is too new, or always. */
const newSyntax = { 'a static block': /\bstatic\s*\{/, 'a lookbehind': /\(\?<[=!]/ };

const patterns = [
  ...Object.entries(newSyntax),
  ...missing.map((name) => {
    const [owner, member] = name.split('.prototype');
    return [name, member ? new RegExp(`\\${member}\\b`) : new RegExp(`(?<![\\w$.])${owner}\\(`)] as const;
  }),
];

/** Fails the build if phones that are some years old could not run it. */
export const oldBrowsers = (): Plugin => ({
  name: 'old-browsers',
  apply: 'build',
  generateBundle(_, bundle) {
    for (const chunk of Object.values(bundle)) {
      // The console is for developers.
      if (chunk.type !== 'chunk' || chunk.name === 'eruda') continue;
      for (const [name, pattern] of patterns) {
        const at = chunk.code.search(pattern);
        if (at < 0) continue;
        const place = chunk.code.slice(Math.max(0, at - 60), at + 60);
        this.error(`Chrome 94 or Safari 15 lacks ${name}, which ${chunk.fileName} uses: …${place}…`);
      }
    }
  },
});
