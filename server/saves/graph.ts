/** The form in which the game's objects are saved. Shared objects stay shared. */
import type { Game } from '#server/game/Game';
import { keptClasses, keptStates } from '#server/game/keptState';
import { stateOf } from '#server/game/stateOf';
import { World } from '#server/game/World';
import type { ConfigTable } from '#src/config/ConfigTable';
import type { TableSet } from '#src/config/tableSet';

/** `[n]` refers to the object with the id n. */
export type Value =
  null | boolean | number | string | [number] | ['undefined'] | ['bigint' | 'number' | 'bytes', string];
type Fields = Record<string, Value>;
/** One object, with the kept states that it owns. */
export type Node = [kind: string, content: Value[] | Fields, states?: Fields];

const byName = (tables: TableSet): Readonly<Record<string, ConfigTable<object> | undefined>> => tables;

const rowAddresses = stateOf((tables: TableSet) => {
  const addresses = new Map<object, [table: string, key: string]>();
  for (const [name, table] of Object.entries(byName(tables))) {
    for (const [key, row] of table?.rows ?? []) addresses.set(row, [name, key]);
  }
  return addresses;
});

const isMessage = ({ constructor: type }: object): boolean => typeof type === 'function' && 'decode' in type;

const defaultsOf = (message: object) =>
  Object.fromEntries(
    Object.entries(Object.getPrototypeOf(message)).filter(
      ([, value]) => Array.isArray(value) || value !== Object(value),
    ),
  );

/** The cells of a row, which stand in for it if it later leaves the pack. */
const copyOf = stateOf((row: object) => ({ ...row }));

export const isRow = ({ tables }: Game, object: object): boolean => rowAddresses(tables).has(object);

/** Functions that are called for each object are declared once, since making them anew takes longer than their work. */
export interface Writer {
  readonly game: Game;
  /** Gets every object that another one refers to. */
  idOf(object: object): number;
  /** Gets whatever cannot be saved and is left out. */
  complain(what: string): void;
}

export function writeValue(value: unknown, writer: Writer): Value {
  if (typeof value === 'number') return Number.isFinite(value) ? value : ['number', String(value)];
  if (value === null || typeof value === 'string' || typeof value === 'boolean') return value;
  if (value === undefined) return ['undefined'];
  if (typeof value === 'bigint') return ['bigint', String(value)];
  if (value instanceof Uint8Array) return ['bytes', Buffer.from(value).toString('base64')];
  if (typeof value === 'object') return [writer.idOf(value)];
  writer.complain(`a ${typeof value}`);
  return ['undefined'];
}

function writeList(values: Iterable<unknown>, writer: Writer): Value[] {
  const content: Value[] = [];
  for (const value of values) content.push(writeValue(value, writer));
  return content;
}

/** Changes a copy of the object, as building the fields one by one takes longer, also for `JSON.stringify`. */
function writeFields(object: object, writer: Writer, omitted: readonly string[] = []): Fields {
  const fields: Record<string, unknown> = { ...object };
  for (const key of omitted) delete fields[key];
  for (const key in fields) {
    const value = fields[key];
    if (typeof value !== 'string' && typeof value !== 'boolean') fields[key] = writeValue(value, writer);
  }
  return fields as Fields;
}

/** Returns an object without its states. */
export function nodeOf(object: object, writer: Writer): Node {
  const { game } = writer;
  const prototype: unknown = Object.getPrototypeOf(object);
  if (prototype === Object.prototype) {
    const address = rowAddresses(game.tables).get(object);
    return address
      ? ['row', [...address, writeValue(copyOf(object), writer)]]
      : ['object', writeFields(object, writer)];
  }
  if (Array.isArray(object)) return ['array', writeList(object, writer)];
  if (object instanceof Set) return ['set', writeList(object, writer)];
  if (object instanceof Map) {
    const content: Value[] = [];
    for (const [key, value] of object) content.push(writeValue(key, writer), writeValue(value, writer));
    return ['map', content];
  }
  if (object === game) return ['game', []];
  if (object instanceof World) return ['world', [object.info.id]];
  // A message of the protocol comes back as a plain object, with the defaults that it inherited.
  if (isMessage(object)) return ['object', writeFields({ ...defaultsOf(object), ...object }, writer)];
  const known = keptClasses.find((one) => one.prototype === prototype);
  if (!known) writer.complain(`an instance of ${object.constructor?.name} without a keptClass`);
  return [known?.name ?? 'object', writeFields(object, writer, known?.omitted)];
}

/** Rebuilds an object and all that it refers to, for `game`, with their kept states. */
export function unflatten(game: Game, nodes: ReadonlyMap<number, Node>, root: number): object {
  const objects = new Map<number, object>();

  function create([kind, content]: Node): object {
    const [first, second, third] = Array.isArray(content) ? content : [];
    if (kind === 'object') return {};
    if (kind === 'array') return [];
    if (kind === 'set') return new Set();
    if (kind === 'map') return new Map();
    if (kind === 'game') return game;
    if (kind === 'row') return byName(game.tables)[String(first)]?.row(String(second)) ?? (read(third!) as object);
    const found = kind === 'world' && game.worlds.get(Number(first));
    if (found) return found;
    const known = keptClasses.find(({ name }) => name === kind);
    if (!known) throw new Error(kind === 'world' ? `world ${first} is not open` : `the class "${kind}" is unknown`);
    return Object.create(known.prototype) as object;
  }

  function objectAt(id: number): object {
    let object = objects.get(id);
    if (!object) {
      const node = nodes.get(id);
      if (!node) throw new Error(`the object ${id} is missing`);
      object = create(node);
      objects.set(id, object);
    }
    return object;
  }

  function read(value: Value): unknown {
    if (!Array.isArray(value)) return value;
    if (typeof value[0] === 'number') return objectAt(value[0]);
    if (value[0] === 'bigint') return BigInt(value[1]);
    if (value[0] === 'number') return Number(value[1]);
    if (value[0] === 'bytes') return new Uint8Array(Buffer.from(value[1], 'base64'));
    return undefined;
  }

  const readEntries = (fields: Fields) => Object.entries(fields).map(([key, value]) => [key, read(value)] as const);

  const result = objectAt(root);
  // The map grows while it is walked.
  for (const [id, object] of objects) {
    const [kind, content, states] = nodes.get(id)!;
    if (states) keptStates.set(object, new Map(readEntries(states)));
    if (!Array.isArray(content)) Object.assign(object, Object.fromEntries(readEntries(content)));
    else if (kind === 'array') for (const value of content) (object as unknown[]).push(read(value));
    else if (object instanceof Set) for (const value of content) object.add(read(value));
    else if (object instanceof Map) {
      for (let i = 0; i < content.length; i += 2) object.set(read(content[i]!), read(content[i + 1]!));
    }
  }
  return result;
}
