/** Builds the feature of docs/recipes.md to the letter, in a copy of the project. */
import { exec } from 'node:child_process';
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';

const folders = ['content', 'data', 'docs', 'proto', 'public', 'server', 'src', 'tests', 'tools'];

/** Returns a copy of the project that shares only the packages and the cache of built content. */
function copyProject(): string {
  const copy = mkdtempSync(join(tmpdir(), 'recipes-'));
  onTestFinished(() => rmSync(copy, { recursive: true, force: true }));
  // In a git worktree ".git" is a file.
  const files = readdirSync('.', { withFileTypes: true }).filter((entry) => entry.isFile() && entry.name !== '.git');
  for (const path of [...files.map(({ name }) => name), ...folders, '.cache/stamps'])
    cpSync(path, join(copy, path), { recursive: true });
  // Each package is linked by itself, because tools keep caches of their own in node_modules.
  mkdirSync(join(copy, 'node_modules'));
  const packages = readdirSync('node_modules').filter((name) => name === '.bin' || !name.startsWith('.'));
  for (const path of ['.cache/content', ...packages.map((name) => `node_modules/${name}`)])
    symlinkSync(resolve(path), join(copy, path), 'junction');
  return copy;
}

interface Block {
  readonly file: string;
  readonly language: string;
  readonly code: string;
}

/** Returns the code blocks of the page. Above each is the path of its file. */
function readBlocks(): Block[] {
  const page = readFileSync('docs/recipes.md', 'utf8');
  const blocks = [...page.matchAll(/^`([^`\n]+)`\n\n```(\w+)\n(.*?)^```$/gms)];
  expect(blocks, 'a block without the path of its file').toHaveLength(page.match(/^```\w/gm)!.length);
  return blocks.map(([, file = '', language = '', code = '']) => ({ file, language, code }));
}

function create(path: string, code: string): void {
  expect(existsSync(path), `${path} exists already`).toBe(false);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, code);
}

/** Adds the lines marked with "+" to those around them, or to the end of the file if there are none. */
function extend(path: string, diff: string): void {
  const lines = diff.match(/.*\n/g)!;
  const unmarked = (some: readonly string[]) => some.map((line) => line.slice(1)).join('');
  const known = unmarked(lines.filter((line) => !line.startsWith('+')));
  const text = readFileSync(path, 'utf8');
  if (known) expect(text.split(known), `${path} should have these lines exactly once:\n${known}`).toHaveLength(2);
  writeFileSync(path, known ? text.replace(known, () => unmarked(lines)) : text + unmarked(lines));
}

/** Runs a command in a folder, and returns its output if it fails. */
const failureOf = (command: string, cwd: string): Promise<string | undefined> =>
  new Promise((done) => {
    exec(command, { cwd }, (error, stdout, stderr) => done(error ? `${command}\n${stdout}${stderr}` : undefined));
  });

test('the feature of the recipes compiles and works', async () => {
  const copy = copyProject();
  const blocks = readBlocks();
  for (const { file, language, code } of blocks) (language === 'diff' ? extend : create)(join(copy, file), code);
  expect(await failureOf('npm run content', copy)).toBeUndefined();

  const sources = blocks.map(({ file }) => file).filter((file) => /\.tsx?$/.test(file));
  const checks = [
    'npx tsc -p tsconfig.tools.json',
    `npx biome check ${sources.join(' ')}`,
    'npx vitest run src/Bus/Ration src/Bus/MainView/screen/buttons.test.ts tools/features.test.ts --maxWorkers=1',
  ];
  const failures = await Promise.all(checks.map((command) => failureOf(command, copy)));
  expect(failures.filter(Boolean).join('\n')).toBe('');
});
