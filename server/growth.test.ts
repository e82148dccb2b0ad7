/*
 * Sends made-up requests from three players of one guild straight to the handlers, round after
 * round, and fails if a list in the kept states goes on growing. `learn` collects values that the
 * server sends and `watchTables` the tables that a request reads, and `bodyFor` draws on both to
 * make up bodies that may succeed. After each round `sizesIn` measures the states and the streaks
 * of growth are updated. At the end, each kind of request that has succeeded is repeated by
 * itself.
 */
import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { runCommand } from '#server/features/gm/commands';
import { found, join } from '#server/features/guild/Guild';
import { addHero } from '#server/features/heroes/team';
import { readContent } from '#server/game/content';
import { handlerOf, subjectOf } from '#server/game/handlers';
import { keptStates } from '#server/game/keptState';
import { login, passSecond } from '#server/game/moments';
import { Player } from '#server/game/Player';
import { Refusal } from '#server/game/Refusal';
import { World } from '#server/game/World';
import { madeUpBody, playersRequests, seededPick } from '#server/madeUpRequests';
import { startTestServer } from '#server/testServer';
import { gmOrderOf } from '#src/config/gmLine';
import { type Requests, replyClass, requestClass } from '#src/proto';

/** How often each request is sent in a round. */
const TIMES = 16;
/** Far more than any list may hold. */
const MANY = 1000;
const ROUNDS = { least: 4, most: 12 };
/** A list that grows in so many rounds, one after another, is watched further. */
const SUSPICIOUS = 3;
const LONG_TEXT = '长'.repeat(2000);
/**
 * Repeated entries weigh the choice: 1 is picked three times as often as 0.
 */
const ODD = [0, 1, 1, 1, 2, 2, 3, 4, 5, 10, 999, -1];

type Sizes = Map<string, number>;

/** Returns the size of the longest list, and of the longest text, in each place of the kept states. */
function sizesIn(owners: readonly object[]): Sizes {
  const sizes: Sizes = new Map();
  // The owners count as seen, so a state that refers to one doesn't walk into it. An object that
  // is shared counts only under the place where it is met first.
  const seen = new Set<object>(owners);
  const note = (place: string, size: number) => sizes.set(place, Math.max(sizes.get(place) ?? 0, size));
  function walk(value: unknown, place: string): void {
    if (typeof value === 'string') note(`the text ${place}`, value.length);
    if (typeof value !== 'object' || !value || seen.has(value)) return;
    if (value instanceof Player || value instanceof World) return;
    seen.add(value);
    const isList = value instanceof Map || value instanceof Set || Array.isArray(value);
    const entries = isList ? [...value.values()] : [];
    if (isList) note(place, entries.length);
    for (const entry of entries) walk(entry, `${place}[]`);
    // Keys can pile up or be long texts as well, so they are walked like the values.
    if (value instanceof Map) for (const key of value.keys()) walk(key, `${place}[]`);
    if (!isList) for (const [key, field] of Object.entries(value)) walk(field, `${place}.${key}`);
    walkStates(value);
  }
  const walkStates = (owner: object) => {
    // A place starts with the name of the state and not with its owner, so the players share
    // places and the largest size counts.
    for (const [name, state] of keptStates.get(owner) ?? []) walk(state, name);
  };
  owners.forEach(walkStates);
  return sizes;
}

/** Finds out which tables a request reads, since its fields are often keys of theirs. */
function watchTables(tables: Parameters<typeof startTestServer>[1] & object): () => string[] {
  const read = new Set<string>();
  for (const [name, { rows }] of Object.entries(tables.tables)) {
    Object.assign(rows, {
      get(key: string) {
        // A set keeps the order of insertion. Deleting the name first moves it to the end, so the
        // last names are the tables read most recently.
        read.delete(name);
        read.add(name);
        // `rows.get` is now this very function, so calling it here would never end.
        return Map.prototype.get.call(rows, key);
      },
    });
  }
  return () => {
    const names = [...read];
    read.clear();
    return names;
  };
}

test('no request can be repeated until the saved game outgrows every bound', async () => {
  const pack = readContent('public');
  const tablesRead = watchTables(pack);
  const { game, clock, log } = await startTestServer({}, pack);
  const world = game.worlds.get(1)!;
  const pick = seededPick(7);

  /** What the server has sent, by field and by subject. */
  const known = new Map<string, (number | string)[]>();
  function learn(subject: number, value: unknown, name = ''): void {
    if (typeof value === 'object' && value) {
      for (const [key, inner] of Object.entries(value)) learn(subject, inner, Array.isArray(value) ? name : key);
    } else if (typeof value === 'number' || typeof value === 'string') {
      // Each value is filed twice: a 7 in the field `hero_id` under "number hero_id" and under
      // "number" with the subject. Only the latest 50 stay, so ids of things long gone drop out.
      for (const key of [`${typeof value} ${subject}`, `${typeof value} ${name}`]) {
        known.set(key, [...(known.get(key) ?? []), value].slice(-50));
      }
    }
  }

  const players = ['甲', '乙', '丙'].map((nickname) => {
    const player = world.add({ account: nickname, nickname, headIcon: 1 });
    player.client = {
      send(frame) {
        // The id takes the first four bytes of a frame, and the body starts at byte 8.
        const id = Buffer.from(frame).readUInt32LE(0);
        if (frame.length < 5000) learn(subjectOf(id), replyClass(id as never).decode(frame.subarray(8)));
      },
    };
    addHero(player, 1, nickname);
    runCommand(player, gmOrderOf('develop'));
    login.happen(player);
    return player;
  });
  const guild = found(players[0]!, '破晓');
  for (const player of players.slice(1)) join(guild, player);

  let count = 0;
  const tablesOf = new Map<number, readonly string[]>();
  const succeeded = new Map<keyof Requests, { readonly player: Player; readonly body: object }[]>();
  function bodyFor(id: keyof Requests): object {
    const before = succeeded.get(id) ?? [];
    // Half of the time, a body that has worked before is sent again, often by another player.
    if (before.length > 0 && pick([true, false])) return pick(before).body;
    const tables = tablesOf.get(id) ?? [];
    const sent = (key: string) => known.get(key) ?? ODD;
    return madeUpBody(`Cs_${id}`, pick, (field, type) => {
      if (type === 'bool') return pick([true, false]);
      if (type === 'string') return pick([`兵${count}`, LONG_TEXT, String(pick(sent(`string ${field}`)))]);
      // If the tables of this request are known, one number in three is the key of a row in one of
      // them.
      const rows = tables.length > 0 && pick([true, false, false]) && game.tables[pick(tables) as 'cfg_item'].rows;
      return rows
        ? Number(pick([...rows.keys()]))
        : pick(pick([ODD, sent(`number ${field}`), sent(`number ${subjectOf(id)}`)]));
    });
  }

  function send(id: keyof Requests, player: Player, body: object): void {
    clock.now += 1100;
    if (++count % 50 === 0) passSecond(game);
    try {
      // Encoding and decoding gives the handler a message as it would arrive from a client, not
      // the made-up object itself.
      learn(subjectOf(id), handlerOf(id)!.run(player, requestClass(id).decode(requestClass(id).encode(body as never))));
      succeeded.set(id, [...(succeeded.get(id) ?? []), { player, body }].slice(-5));
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
    }
  }

  function sendEverything(): void {
    for (const id of playersRequests().flatMap((one) => range(TIMES).map(() => one))) {
      const body = bodyFor(id);
      tablesRead();
      send(id, pick(players), body);
      // The two tables read last come first, then those known from earlier tries, up to four in
      // all.
      tablesOf.set(id, [...new Set([...tablesRead().slice(-2), ...(tablesOf.get(id) ?? [])])].slice(0, 4));
    }
  }

  const owners = [game, ...game.worlds.values(), ...players];
  const streaks = new Map<string, number>();
  const suspects = () => [...streaks].filter(([, streak]) => streak >= SUSPICIOUS).map(([place]) => place);
  let sizes = sizesIn(owners);
  // Nearly everything may grow in the first round, so it takes three in a row to raise suspicion.
  // Further rounds give a suspect the chance to reach its bound, which resets its streak. One that
  // still grows after twelve rounds fails the test.
  for (let round = 0; round < ROUNDS.least || (suspects().length > 0 && round < ROUNDS.most); round++) {
    sendEverything();
    const now = sizesIn(owners);
    for (const [place, size] of now) {
      const hasGrown = size > (sizes.get(place) ?? 0) + 2;
      streaks.set(place, hasGrown ? (streaks.get(place) ?? 0) + 1 : 0);
    }
    sizes = now;
  }
  expect(suspects()).toEqual([]);

  /** Repeats a request that has succeeded, and returns the lists that grow nearly each time. */
  function grownBy(id: keyof Requests, times: number): string[] {
    const { player, body } = succeeded.get(id)!.at(-1)!;
    const before = sizesIn(owners);
    for (const _ of range(times)) send(id, player, body);
    // With 16 repeats a place must grow by more than 4 to count, and with 1000 by more than 250.
    return [...sizesIn(owners)].flatMap(([place, size]) =>
      size - (before.get(place) ?? 0) > times / 4 ? `${id}: ${place}` : [],
    );
  }
  // In the rounds above, one request may delete what another adds.
  const endless = [...succeeded.keys()].flatMap((id) => (grownBy(id, TIMES).length > 0 ? grownBy(id, MANY) : []));
  expect(endless).toEqual([]);
  expect([...sizes].filter(([place, size]) => place.startsWith('the text') && size >= LONG_TEXT.length)).toEqual([]);
  expect(log).not.toHaveBeenCalled();
});
