import { existsSync, mkdirSync, mkdtempSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { mapValues } from 'es-toolkit';
import { expect, onTestFinished, test } from 'vitest';
import { guildsOf } from '#server/features/guild/Guild';
import { readContent } from '#server/game/content';
import type { Game } from '#server/game/Game';
import { handlerOf } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { startTestServer, type TestClient } from '#server/testServer';
import { defaultBody, type Messages, MoneyTreeMsg, skarnvel_pt } from '#src/proto';
import { SaveFolder } from './SaveFolder';
import { restore, snapshot } from './snapshot';

const boxOf = keptState('test.box', (_: Game): { value?: unknown } => ({}));

/** The first digits of the teams' messages. Teams end with the process. */
const TEAMS = 1035;

function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'saves-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

test.each<[string, (folder: string) => void]>([
  ['a stop', () => {}],
  ['a kill during the write', (folder) => writeFileSync(join(folder, 'game.draft.json'), '{"vers')],
  ['a kill between the renames', (folder) => renameSync(join(folder, 'game.json'), join(folder, 'game.previous.json'))],
])('a developed player receives the same login data after %s', async (_, interrupt) => {
  const pack = { ...readContent('public'), allowsGm: true };
  const folder = newFolder();
  const first = await startTestServer({}, pack);
  const saves = new SaveFolder(folder, first.game);
  const ann = await first.enter('ann');
  await ann.gm('develop');
  await ann.gm('pass_time 3 0');
  await first.enter('ann');
  await saves.save();
  interrupt(folder);

  const second = await startTestServer({}, pack);
  new SaveFolder(folder, second.game);
  const receivedBy = async (entering: Promise<TestClient>) => {
    const client = await entering;
    // Some pushes follow the login's reply. After another round trip they have arrived.
    await client.ask(MoneyTreeMsg.info, {});
    return client.received;
  };
  expect(await receivedBy(second.enter('ann'))).toEqual(await receivedBy(first.enter('ann')));
  const idsIn = ({ worlds }: Game) => worlds.get(1)!.players.map(({ id }) => id);
  expect(idsIn(second.game)).toEqual(idsIn(first.game));
  expect(second.game.nextId()).toBeGreaterThan(first.game.counters.lastId);
  expect(second.log).not.toHaveBeenCalled();
});

/** Sends every request that has a handler, with the number `n` in each required field, and returns the replies by id. */
async function askEverything(client: TestClient, n: number): Promise<Record<number, unknown>> {
  const replies: Record<number, unknown> = {};
  for (const id of Object.keys(skarnvel_pt).flatMap((name) => (name.startsWith('Cs_') ? Number(name.slice(3)) : []))) {
    const handler = handlerOf(id);
    if (!handler?.sendsReply || handler.forAll || Math.floor(id / 10_000) === TEAMS) continue;
    const zeros = defaultBody(`Cs_${id}` as keyof Messages, {});
    const body = mapValues({ ...zeros }, (value) => (value === 0 ? n : value));
    replies[id] = await client.ask(id as never, body as never);
  }
  return replies;
}

test('every request gets the same reply after a restart', async () => {
  const pack = { ...readContent('public'), allowsGm: true };
  const first = await startTestServer({}, pack);
  const ann = await first.enter('ann');
  await ann.gm('develop');
  await askEverything(ann, 1);
  // A new login clears per-connection state, as the restart does.
  await first.enter('ann');
  const second = await startTestServer({}, pack);
  restore(second.game, snapshot(first.game));

  const [before, after] = [await first.enter('ann'), await second.enter('ann')];
  second.game.counters.lastId = first.game.counters.lastId;
  for (const n of [0, 1, 2]) expect(await askEverything(after, n)).toEqual(await askEverything(before, n));
});

test('a save restores special values and cycles, uses the current table rows and keeps removed ones', async () => {
  const { game } = await startTestServer({ cfg_map: [{ id: 1 }, { id: 2 }] });
  const loop = new Map<unknown, unknown>([[2n ** 60n, new Set([Number.POSITIVE_INFINITY, undefined, null])]]);
  loop.set('self', loop);
  boxOf(game).value = [game.tables.cfg_map.row(1), game.tables.cfg_map.row(2), loop];
  const { game: next } = await startTestServer({ cfg_map: [{ id: 1 }] });
  restore(next, snapshot(game));
  expect(boxOf(next)).toEqual(boxOf(game));
  expect((boxOf(next).value as unknown[])[0]).toBe(next.tables.cfg_map.row(1));
});

test('guilds of a save from before the camp was built have one', async () => {
  const pack = readContent('public');
  const [older, newer] = [await startTestServer({}, pack), await startTestServer({}, pack)];
  await older.enter('ann');
  const text = snapshot(older.game).replaceAll(/"campLevel":1,/g, '');
  expect(text).not.toContain('campLevel');
  restore(newer.game, text);
  expect(guildsOf(newer.game.worlds.get(1)!).map(({ campLevel }) => campLevel)).toContain(1);
});

test.each([() => {}, new Date()])('saving a state that holds %s fails and names the state', async (value) => {
  const { game } = await startTestServer();
  boxOf(game).value = [value];
  expect(() => snapshot(game)).toThrow('"test.box"');
  boxOf(game).value = undefined;
});

test('a save after a failed one writes the missing changes, and a save without changes writes nothing', async () => {
  const folder = newFolder();
  const file = join(folder, 'game.json');
  const { game, enter } = await startTestServer();
  const saves = new SaveFolder(folder, game);
  await enter('ann');
  mkdirSync(join(folder, 'game.draft.json'));
  await expect(saves.save()).rejects.toThrow();
  rmSync(join(folder, 'game.draft.json'), { recursive: true });
  await saves.save();
  expect(readFileSync(file, 'utf8')).toContain('ann');
  rmSync(file);
  await saves.save();
  expect(existsSync(file)).toBe(false);
  await enter('ben');
  await saves.save();
  expect(readFileSync(file, 'utf8')).toContain('ben');
});

test.each([
  ['game.json', '{"version":1,"nod', 'cannot be loaded'],
  ['game.json', '{"version":99,"nodes":[]}', 'version 99'],
  ['lock', String(process.ppid), 'Another server'],
])('the server refuses to start with %s containing %s, and leaves it unchanged', async (name, text, message) => {
  const folder = newFolder();
  writeFileSync(join(folder, name), text);
  const { game } = await startTestServer();
  expect(() => new SaveFolder(folder, game)).toThrow(message);
  expect(readFileSync(join(folder, name), 'utf8')).toBe(text);
});

test('a folder that is deleted while the server runs is made again', async () => {
  const { game, enter } = await startTestServer();
  const folder = newFolder();
  const saves = new SaveFolder(folder, game);
  await enter('ann');
  await saves.save();
  rmSync(folder, { recursive: true });
  game.mayHaveChanged = true;
  await saves.save();
  expect(readFileSync(join(folder, 'game.json'), 'utf8')).toContain('ann');
  expect(existsSync(join(folder, 'lock'))).toBe(true);
});
