/** Converts the game's object graph to a flat list for JSON, and back. Shared objects stay shared. */
import type { Game } from '#server/game/Game';
import { keptClasses, keptStates } from '#server/game/keptState';
import { stateOf } from '#server/game/stateOf';
import { World } from '#server/game/World';
import type { ConfigTable } from '#src/config/ConfigTable';
import type { TableSet } from '#src/config/tableSet';

/** `[n]` refers to node n. */
type Value = null | boolean | number | string | [number] | ['undefined'] | ['bigint' | 'number' | 'bytes', string];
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

/** The root becomes node 0. Throws for a value that could not be restored, and names the state that holds it. */
export function flatten(game: Game, root: object): Node[] {
  const rows = rowAddresses(game.tables);
  const objects = [root];
  const indices = new Map<object, number>([[root, 0]]);
  /** For each object, the state in which it was found. */
  const origins = [''];
  let origin = '';

  function fail(what: string): never {
    throw new Error(`the kept state "${origin}" holds ${what}, which cannot be saved`);
  }

  function write(value: unknown): Value {
    if (typeof value === 'number') return Number.isFinite(value) ? value : ['number', String(value)];
    if (value === null || typeof value === 'string' || typeof value === 'boolean') return value;
    if (value === undefined) return ['undefined'];
    if (typeof value === 'bigint') return ['bigint', String(value)];
    if (typeof value !== 'object') return fail(`a ${typeof value}`);
    if (value instanceof Uint8Array) return ['bytes', Buffer.from(value).toString('base64')];
    let index = indices.get(value);
    if (index === undefined) {
      index = objects.push(value) - 1;
      origins.push(origin);
      indices.set(value, index);
    }
    return [index];
  }

  /** Changes a copy of the object, as building the fields one by one takes longer, also for `JSON.stringify`. */
  function writeFields(object: object, omitted: readonly string[] = []): Fields {
    const fields: Record<string, unknown> = { ...object };
    for (const key of omitted) delete fields[key];
    for (const key in fields) {
      const value = fields[key];
      if (typeof value !== 'string' && typeof value !== 'boolean') fields[key] = write(value);
    }
    return fields as Fields;
  }

  function nodeOf(object: object): Node {
    const prototype: unknown = Object.getPrototypeOf(object);
    if (prototype === Object.prototype) {
      const address = rows.get(object);
      // The row's cells stand in for it if it later leaves the pack.
      return address ? ['row', [...address, write({ ...object })]] : ['object', writeFields(object)];
    }
    if (Array.isArray(object)) return ['array', Array.from(object, write)];
    if (object instanceof Set) return ['set', Array.from(object, write)];
    if (object instanceof Map) {
      const content: Value[] = [];
      for (const [key, value] of object) content.push(write(key), write(value));
      return ['map', content];
    }
    if (object === game) return ['game', []];
    if (object instanceof World) return ['world', [object.info.id]];
    // A message of the protocol comes back as a plain object, with the defaults that it inherited.
    if (isMessage(object)) return ['object', writeFields({ ...defaultsOf(object), ...object })];
    const known = keptClasses.find((one) => one.prototype === prototype);
    if (!known) return fail(`an instance of ${object.constructor?.name} without a keptClass`);
    return [known.name, writeFields(object, known.omitted)];
  }

  const nodes: Node[] = [];
  // The list grows while it is walked.
  for (const object of objects) {
    origin = origins[nodes.length]!;
    const node = nodeOf(object);
    // Only the game, its worlds and objects with named fields own states, and each look-up takes time.
    const states =
      Array.isArray(node[1]) && node[0] !== 'game' && node[0] !== 'world' ? undefined : keptStates.get(object);
    if (states) {
      const fields: Fields = {};
      for (const [name, state] of states) {
        origin = name;
        fields[name] = write(state);
      }
      node.push(fields);
    }
    nodes.push(node);
  }
  return nodes;
}

/** Rebuilds the objects for `game`, gives them their kept states and returns the root. */
export function unflatten(game: Game, nodes: readonly Node[]): unknown {
  const objects: object[] = [];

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
    return Object.assign(Object.create(known.prototype), known.added);
  }

  const objectAt = (index: number): object => (objects[index] ??= create(nodes[index]!));

  function read(value: Value): unknown {
    if (!Array.isArray(value)) return value;
    if (typeof value[0] === 'number') return objectAt(value[0]);
    if (value[0] === 'bigint') return BigInt(value[1]);
    if (value[0] === 'number') return Number(value[1]);
    if (value[0] === 'bytes') return new Uint8Array(Buffer.from(value[1], 'base64'));
    return undefined;
  }

  const readEntries = (fields: Fields) => Object.entries(fields).map(([key, value]) => [key, read(value)] as const);

  for (const [index, [kind, content, states]] of nodes.entries()) {
    const object = objectAt(index);
    if (states) keptStates.set(object, new Map(readEntries(states)));
    if (!Array.isArray(content)) Object.assign(object, Object.fromEntries(readEntries(content)));
    else if (kind === 'array') for (const value of content) (object as unknown[]).push(read(value));
    else if (object instanceof Set) for (const value of content) object.add(read(value));
    else if (object instanceof Map) {
      for (let i = 0; i < content.length; i += 2) object.set(read(content[i]!), read(content[i + 1]!));
    }
  }
  return objectAt(0);
}
