import protobuf from 'protobufjs/light';
import './int64';
import type { MessageClass } from './MessageClass';
import type { Messages, Replies, Requests } from './messages';
import { schema } from './schema';

const rules: Record<string, string> = { '?': 'optional', '*': 'repeated' };
const lines = new Map(schema.split('\n').map((line) => [line.split(' ', 1)[0]!, line]));
const root = new protobuf.Root();

/** Returns the protobuf type of a class, building it and its nested types on first use. */
export function messageType(name: string): protobuf.Type {
  const known = root.get(name);
  if (known instanceof protobuf.Type) return known;
  const line = lines.get(name);
  if (line === undefined) throw new Error(`no message class "${name}"`);
  const type = new protobuf.Type(name);
  root.add(type);
  for (const field of line.split(' ').slice(1)) {
    const [, mark = '', key = '', kind = '', number] = /^(\W?)(\w+):(\w+)=(\d+)$/.exec(field) ?? [];
    if (lines.has(kind)) messageType(kind);
    type.add(new protobuf.Field(key, Number(number), kind, rules[mark] ?? 'required'));
  }
  Object.assign(type.ctor, { encode: (body: object) => type.encode(body).finish() });
  Object.assign(type.ctor.prototype, { toJSON: readable });
  return type;
}

/** The names of the classes that have been used so far. */
export const usedMessages = (): string[] => root.nestedArray.map(({ name }) => name);

/** Builds a class and the code that reads and writes it before its first use. Names that the schema lacks are ignored. */
export function prepareMessage(name: string): void {
  if (lines.has(name)) messageType(name).setup();
}

/** Converts a message for logging, because protobufjs's own conversion fails on bigints. */
function readable(this: object): object {
  const plain = (value: unknown) => (typeof value === 'bigint' ? String(value) : value);
  const fields = Object.entries(this);
  return Object.fromEntries(
    fields.map(([key, value]) => [key, Array.isArray(value) ? value.map(plain) : plain(value)]),
  );
}

const members = [...lines.keys()].map((name) => [name, { enumerable: true, get: () => messageType(name).ctor }]);

/**
 * Every class of the schema by name. The first read of a class builds it, which takes up to a millisecond, so use
 * `Object.keys` to list the names.
 */
export const skarnvel_pt: { readonly [Name in keyof Messages]: MessageClass<Messages[Name]> } = Object.freeze(
  Object.create(null, Object.fromEntries(members)),
);

// Expose the package as a global for every script on the page.
Object.assign(globalThis, { skarnvel_pt });

/** Returns a class whose name is only known at run time. */
export const messageClass = (name: string) => messageType(name).ctor as MessageClass<object>;

export const isRequestId = (id: number): id is keyof Requests => lines.has(`Cs_${id}`);

export function requestClass<Key extends keyof Requests>(
  id: Key,
): MessageClass<Requests[Key], Required<Requests[Key]>> {
  return messageType(`Cs_${id}`).ctor as MessageClass<Requests[Key], Required<Requests[Key]>>;
}

/** Returns the class of a reply or push. */
export function replyClass<Key extends keyof Replies>(id: Key): MessageClass<Replies[Key]> {
  return messageType(`Sc_${id}`).ctor as MessageClass<Replies[Key]>;
}
