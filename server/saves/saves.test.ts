/*
 * Checks that a game comes back from its save as it was, and that a start is refused where going
 * on would lose or mix up data. The tests that go through the disk attach a SaveFolder to a
 * server's game with `keep`, play as a client, and then look at the files or open the folder, or a
 * copy of it, again. Those about single values or older fields skip the disk and hand the text of
 * `snapshot` to `restore`. Folders and savers clean up after themselves when a test ends, so the
 * order in which they are made matters.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { appendFileSync, cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { mapValues } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { guildsOf } from '#server/features/guild/Guild';
import { readContent } from '#server/game/content';
import type { Game } from '#server/game/Game';
import { handlerOf } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { passSecond } from '#server/game/moments';
import { startTestServer, type TestClient } from '#server/testServer';
import { defaultBody, type Messages, MoneyTreeMsg, skarnvel_pt } from '#src/proto';
import { SaveFolder } from './SaveFolder';
import { restore, snapshot } from './snapshot';

/**
 * Holds any value a test wants saved. Its name is what the error for an unsavable value has to
 * quote.
 */
const boxOf = keptState('test.box', (_: Game): { value?: unknown } => ({}));

/** The first digits of the teams' messages. Teams end with the process. */
const TEAMS = 1035;

const pack = { ...readContent('public'), allowsGm: true };

function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'saves-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

/**
 * Make the folder before calling this: vitest runs these hooks in reverse order, so the saver
 * closes before its folder is removed. A test may close the saver itself, hence the check of
 * `game.keeper`.
 */
async function keep(folder: string, game: Game, copyMs?: number): Promise<SaveFolder> {
  const saves = await SaveFolder.open(folder, game, copyMs);
  onTestFinished(() => {
    if (game.keeper) saves.close();
  });
  return saves;
}

/** What a killed server leaves behind. */
function copyOf(folder: string): string {
  // The first server still holds the lock on its own folder. The lock's address comes from the
  // folder's real path, so a copy can be opened beside it.
  const copy = newFolder();
  cpSync(folder, copy, { recursive: true });
  return copy;
}

const textIn = (folder: string): string =>
  readdirSync(folder)
    .map((name) => readFileSync(join(folder, name), 'utf8'))
    .join('');

// The last case appends the start of a change without a line break. Loading drops whatever follows
// the last line break, so that case must end like the plain kill.
test.each<[string, (folder: string, saves: SaveFolder) => void]>([
  ['a stop', (_, saves) => saves.close()],
  ['a kill', () => {}],
  ['a kill during a write', (folder) => appendFileSync(join(folder, readdirSync(folder)[0]!), '[[1,["obj')],
])('a developed player receives the same login data after %s', async (_, interrupt) => {
  const folder = newFolder();
  const first = await startTestServer({}, pack);
  const saves = await keep(folder, first.game);
  const ann = await first.enter('ann');
  await ann.gm('develop');
  await ann.gm('pass_time 3 0');
  await first.enter('ann');
  interrupt(folder, saves);

  const second = await startTestServer({}, pack);
  await keep(copyOf(folder), second.game);
  const receivedBy = async (entering: Promise<TestClient>) => {
    const client = await entering;
    // Some pushes follow the login's reply. After another round trip they have arrived.
    await client.ask(MoneyTreeMsg.info, {});
    return client.received;
  };
  expect(await receivedBy(second.enter('ann'))).toEqual(await receivedBy(first.enter('ann')));
  const idsIn = ({ worlds }: Game) => worlds.get(1)!.players.map(({ id }) => id);
  expect(idsIn(second.game)).toEqual(idsIn(first.game));
  // An id handed out after the restart must not collide with one that the first server has already
  // given to an object.
  expect(second.game.nextId()).toBeGreaterThan(first.game.counters.lastId);
  // An unfinished last line is dropped silently; only a complete line that cannot be applied is
  // logged as damaged.
  expect(second.log).not.toHaveBeenCalled();
});

/** Sends every request that has a handler, with the number `n` in each required field, and returns the replies by id. */
async function askEverything(client: TestClient, n: number): Promise<Record<number, unknown>> {
  const replies: Record<number, unknown> = {};
  for (const id of Object.keys(skarnvel_pt).flatMap((name) => (name.startsWith('Cs_') ? Number(name.slice(3)) : []))) {
    const handler = handlerOf(id);
    // The division leaves the leading digits: 10350001 / 10000 rounds down to 1035 and is skipped.
    if (!handler?.sendsReply || handler.forAll || Math.floor(id / 10_000) === TEAMS) continue;
    const zeros = defaultBody(`Cs_${id}` as keyof Messages, {});
    // Only zeros at the top level become `n`; texts, lists and nested values keep their defaults.
    // With `n` = 0 the body stays as it is.
    const body = mapValues({ ...zeros }, (value) => (value === 0 ? n : value));
    replies[id] = await client.ask(id as never, body as never);
  }
  return replies;
}

test('every request gets the same reply after a kill', async () => {
  const first = await startTestServer({}, pack);
  const folder = newFolder();
  // New copies are made again and again.
  await keep(folder, first.game, 500);
  const ann = await first.enter('ann');
  await ann.gm('develop');
  await askEverything(ann, 1);
  // A new login clears per-connection state, as the restart does.
  await first.enter('ann');
  const second = await startTestServer({}, pack);
  await keep(copyOf(folder), second.game);

  const [before, after] = [await first.enter('ann'), await second.enter('ann')];
  // From here both games hand out the same ids. Otherwise replies that contain a newly made id
  // would differ although the state is equal.
  second.game.counters.lastId = first.game.counters.lastId;
  // Requests may change the state, so each round builds on the one before. Both servers must get
  // the same rounds in the same order.
  for (const n of [0, 1, 2]) expect(await askEverything(after, n)).toEqual(await askEverything(before, n));
});

test('a save restores special values and cycles, uses the current table rows and keeps removed ones', async () => {
  const { game } = await startTestServer({ cfg_map: [{ id: 1 }, { id: 2 }] });
  // JSON alone would turn infinity and undefined into null and refuse the bigint, so each is
  // written as a tagged list, such as ["number","Infinity"].
  const loop = new Map<unknown, unknown>([[2n ** 60n, new Set([Number.POSITIVE_INFINITY, undefined, null])]]);
  // Reading this back works only because an object is registered under its id before its content
  // is filled in.
  loop.set('self', loop);
  boxOf(game).value = [game.tables.cfg_map.row(1), game.tables.cfg_map.row(2), loop];
  // Row 2 is gone from this table, so it has to come back from the copy of its cells in the save.
  const { game: next } = await startTestServer({ cfg_map: [{ id: 1 }] });
  restore(next, snapshot(game));
  expect(boxOf(next)).toEqual(boxOf(game));
  // Equality would also hold for a copy; the restored reference must be the new table's own row.
  expect((boxOf(next).value as unknown[])[0]).toBe(next.tables.cfg_map.row(1));
});

test('guilds of older saves have a camp, and those of bots stay theirs', async () => {
  const [older, newer] = [await startTestServer({}, pack), await startTestServer({}, pack)];
  await older.enter('ann');
  // Each pattern takes exactly one comma along, so the text stays valid JSON. The next check fails
  // if a changed field order makes a pattern miss.
  const text = snapshot(older.game).replaceAll(/"campLevel":1,|,"isSettlement":true/g, '');
  expect(text).not.toMatch(/campLevel|isSettlement/);
  restore(newer.game, text);
  const guilds = guildsOf(newer.game.worlds.get(1)!);
  expect(guilds.map(({ campLevel, isSettlement }) => [campLevel, isSettlement])).toContainEqual([1, true]);
});

test.each([() => {}, new Date()])('saving a state that holds %s fails and names the state', async (value) => {
  const { game } = await startTestServer();
  boxOf(game).value = [value];
  expect(() => snapshot(game)).toThrow('"test.box"');
  boxOf(game).value = undefined;
});

test('while nothing can be written the players go on, and then everything is saved', async () => {
  const folder = newFolder();
  const { game, enter, log } = await startTestServer();
  const saves = await keep(folder, game);
  await enter('ann');
  rmSync(folder, { recursive: true });
  // A plain file at the folder's path makes every write into it fail.
  writeFileSync(folder, 'in the way');
  await saves.save();
  await enter('ben');
  expect(log.mock.calls.flat().join()).toContain('cannot be saved');
  rmSync(folder);
  await saves.save();
  expect(log.mock.lastCall).toEqual(['the game is saved again']);
  // The `s` flag lets the dot cross line breaks, as the two names may stand in different lines of
  // the save.
  expect(textIn(folder)).toMatch(/ann.*ben/s);
});

test('a server without players writes nothing', async () => {
  const folder = newFolder();
  const { game, enter, clock } = await startTestServer();
  const saves = await keep(folder, game);
  (await enter('ann')).socket.close();
  // The server notices the closed socket only later, and the save must not be taken as the
  // reference before that.
  await vi.waitFor(() => expect(game.worlds.get(1)!.online).toEqual([]));
  await saves.save();
  const text = textIn(folder);
  clock.now += 1000;
  passSecond(game);
  await saves.save();
  expect(textIn(folder)).toBe(text);
});

test.each([
  ['game.json', '{"version":1,"nod', 'cannot be loaded'],
  ['game.json', '{"version":99,"nodes":[]}', 'version 99'],
  ['game-7.jsonl', '{"version":2,"al\n', 'cannot be loaded'],
  ['game-7.jsonl', '{"version":2,"all":[[0', 'breaks off'],
  ['game-7.jsonl', '', 'breaks off'],
])('the server refuses to start with %s containing %s, and leaves it unchanged', async (name, text, message) => {
  const folder = newFolder();
  writeFileSync(join(folder, name), text);
  const { game } = await startTestServer();
  await expect(SaveFolder.open(folder, game)).rejects.toThrow(message);
  expect(readFileSync(join(folder, name), 'utf8')).toBe(text);
});

test('one server at a time uses a folder', async () => {
  const folder = newFolder();
  const { game } = await startTestServer();
  const saves = await keep(folder, game);
  // A service may have temporary files of its own.
  vi.stubEnv('TMPDIR', newFolder());
  onTestFinished(() => void vi.unstubAllEnvs());
  await expect(SaveFolder.open(folder, game)).rejects.toThrow('Another server');
  saves.close();
  await keep(folder, game);
});

test('a folder that a server of an older version uses is refused until that one has ended', async () => {
  const folder = newFolder();
  const { game } = await startTestServer();
  // The lock needs the number of another living process, since a lock with this process's own
  // number counts as left over.
  const older = spawn(process.execPath, ['-e', 'setInterval(() => {}, 1000)']);
  // Listening starts before the kill, so the exit cannot be missed.
  const ended = once(older, 'exit');
  writeFileSync(join(folder, 'lock'), String(older.pid));
  await expect(SaveFolder.open(folder, game)).rejects.toThrow(`process ${older.pid}`);
  older.kill();
  await ended;
  await keep(folder, game);
  expect(readdirSync(folder)).not.toContain('lock');
});

test.each([
  ['an older version', (save: string) => save],
  // Nor does a copied file tell when it was written.
  ['the first versions, which do not save their time', (save: string) => save.replace(/"reached":\d+,?/, '')],
])('the game of %s is taken over once, and what such a server plays later is not ignored', async (_, saved) => {
  const folder = newFolder();
  const file = join(folder, 'game.json');
  const older = await startTestServer();
  await older.enter('ann');
  const before = saved(snapshot(older.game));
  writeFileSync(file, before);
  const start = async () => {
    const { game } = await startTestServer();
    const saves = await keep(folder, game);
    return saves.close();
  };
  await start();
  expect(textIn(folder)).toContain('ann');
  // The list is searched for the exact name, so the retired `game.json.old` may be there.
  expect(readdirSync(folder)).not.toContain('game.json');

  // Earlier versions left it where it was.
  writeFileSync(file, before);
  // The old file is no newer than what was taken over from it, so this start accepts it and
  // retires it again.
  await start();
  expect(readdirSync(folder)).not.toContain('game.json');

  await older.enter('ben');
  // Moves the older game a minute past the one taken over, which makes its file the later of the
  // two.
  older.game.counters.reached += 60_000;
  writeFileSync(file, saved(snapshot(older.game)));
  await expect(start()).rejects.toThrow('has played on');
  expect(readFileSync(file, 'utf8')).toContain('ben');
});
