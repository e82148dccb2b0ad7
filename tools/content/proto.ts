/** Generates the compact schema, the message types and the id enums from proto/*.proto. */
import { readFileSync } from 'node:fs';
import { groupBy } from 'es-toolkit';
import protobuf, { type Field, type Type } from 'protobufjs';
import { filesBelow, write } from './output';

export async function makeProto(): Promise<void> {
  const messages = readMessages();
  write('src/proto/schema.ts', `export const schema = \`${messages.map(compact).join('\n')}\`;\n`);
  write('src/proto/messages.ts', typesOf(messages));
  write('src/proto/messageIds.ts', `${idsOf(messages)}\n${guardsOf(messages)}\n${timelyOf(messages)}`);
}

function readMessages(): Type[] {
  const files = filesBelow('proto').map((file) => `proto/${file}`);
  const root = new protobuf.Root().loadSync(files, { keepCase: true, alternateCommentMode: true }).resolveAll();
  const { nestedArray } = root.get('skarnvel_pt') as protobuf.Namespace;
  return nestedArray.filter((entry) => entry instanceof protobuf.Type);
}

/**
 * Returns one line per class: "Cs_10030003 id:uint64=1 num:uint32=2", with "?" before optional and "*" before repeated
 * fields. All 64-bit types encode alike, so here they distinguish ids (uint64), amounts that may be negative (int64)
 * and other amounts (sint64).
 */
function compact({ name, fieldsArray }: Type): string {
  const mark = (field: Field) => (field.repeated ? '*' : field.required ? '' : '?');
  const type = (field: Field) => (isId(field) ? 'uint64' : field.type === 'uint64' ? 'sint64' : field.type);
  return [name, ...fieldsArray.map((field) => `${mark(field)}${field.name}:${type(field)}=${field.id}`)].join(' ');
}

const is64Bit = ({ type }: Field) => type.endsWith('int64');

const idsByAnotherName = ['guild', 'hero_battle', 'cost_gene_list', 'info_list'];
const amountsNamedId = ['Sc_10450006.rank_id', 'Cs_10000001.id'];

function isId(field: Field): boolean {
  if (!is64Bit(field) || amountsNamedId.includes(`${field.parent!.name}.${field.name}`)) return false;
  return /(^|_)[hue]?id(_list)?$/.test(field.name) || idsByAnotherName.includes(field.name);
}

function typesOf(messages: readonly Type[]): string {
  const received = nestedIn(messages.filter(({ name }) => name.startsWith('Sc_')));
  const ofKind = (test: (message: Type) => boolean) => messages.filter(test);
  const isRequest = ({ name }: Type) => name.startsWith('Cs_');
  const isReply = ({ name }: Type) => name.startsWith('Sc_');
  const isPush = (message: Type) => isReply(message) && !requestOf(message);
  return [
    "import type { Id } from './int64';\n",
    ...messages.map((message) =>
      declaration(message, isRequest(message) || (!isReply(message) && !received.has(message))),
    ),
    '/** The requests by message id. */',
    mapping('Requests', ofKind(isRequest), idOf),
    '/** Messages that are only ever sent as pushes. */',
    mapping('Pushes', ofKind(isPush), idOf),
    '/** Everything that the server sends, by message id. Some replies are also sent as pushes. */',
    mapping(
      'Replies extends Pushes',
      ofKind((message) => isReply(message) && !isPush(message)),
      idOf,
    ),
    '/** Every class of the schema by name. */',
    mapping('Messages', messages, ({ name }) => name),
  ].join('\n');
}

function nestedIn(types: readonly Type[], found = new Set<Type>()): Set<Type> {
  for (const { resolvedType } of types.flatMap((type) => type.fieldsArray)) {
    if (!(resolvedType instanceof protobuf.Type) || found.has(resolvedType)) continue;
    found.add(resolvedType);
    nestedIn([resolvedType], found);
  }
  return found;
}

/** A sent message may omit its optional fields. A received one has every field: its default, [] or null. */
function declaration(message: Type, isSent: boolean): string {
  const members = message.fieldsArray.map((field) => {
    const isRecord = field.resolvedType !== null;
    const mark = isSent && !field.required ? '?' : '';
    const end = field.repeated ? '[]' : isRecord && !field.required ? ' | null' : '';
    return `${jsDoc(field.comment, '  ')}  ${field.name}${mark}: ${typeName(field)}${end};\n`;
  });
  return `${jsDoc(purpose(message))}export interface ${message.name} {\n${members.join('')}}\n`;
}

function typeName(field: Field): string {
  if (isId(field)) return 'Id';
  if (field.resolvedType || field.type === 'string') return field.type;
  return field.type === 'bool' ? 'boolean' : 'number';
}

function mapping(name: string, messages: readonly Type[], key: (message: Type) => string): string {
  const members = messages.map((message) => `${jsDoc(purpose(message), '  ')}  ${key(message)}: ${message.name};\n`);
  return `export interface ${name} {\n${members.join('')}}\n`;
}

/** Returns one enum of message ids for each file, such as `PrayMsg`. The build replaces its members by their numbers. */
function idsOf(messages: readonly Type[]): string {
  const named = messages.filter(
    (message) => message.name.startsWith('Cs_') || (message.name.startsWith('Sc_') && !requestOf(message)),
  );
  const files = Object.entries(groupBy(named, ({ filename }) => filename!));
  return files
    .map(([file, own]) => {
      const members = own.map(
        (message) => `${jsDoc(purpose(message), '  ')}  ${nameOf(message)} = ${idOf(message)},\n`,
      );
      return `export const enum ${moduleNameOf(file)} {\n${members.join('')}}\n`;
    })
    .join('\n');
}

const guards = ['once', 'exclusive'];
const marks = [...guards, 'timely', 'anytime'];

/** Returns the marks of a message. Each is a line at the end of its comment, such as "@once". */
function marksOf({ name, comment, parent }: Type): string[] {
  const found = [...(comment ?? '').matchAll(/^@(\w+)/gm)].map(([, mark]) => mark!);
  for (const mark of found) {
    if (!marks.includes(mark)) throw new Error(`${name} has the unknown mark @${mark}.`);
    if (!name.startsWith('Cs_') || !parent!.get(name.replace('Cs_', 'Sc_')))
      throw new Error(`${name} is marked @${mark}, but only a request with a reply can be.`);
  }
  return found;
}

/** Returns the table of the requests that are marked "@once" or "@exclusive". */
function guardsOf(messages: readonly Type[]): string {
  const rows = messages.flatMap((message) => {
    const guard = marksOf(message).find((mark) => guards.includes(mark));
    return guard ? `  ${idOf(message)}: '${guard}',\n` : [];
  });
  return `export const requestGuards: Readonly<Record<string, 'once' | 'exclusive'>> = {\n${rows.join('')}};\n`;
}

/** Returns the set of the requests that have a guard or are marked "@timely", but not those marked "@anytime". */
function timelyOf(messages: readonly Type[]): string {
  const timely = messages.filter((message) => marksOf(message).length > 0 && !marksOf(message).includes('anytime'));
  const ids = timely.map((message) => `  ${idOf(message)},\n`);
  return [
    '/** Requests that the player wants now or never, such as those that buy, start or leave something. */',
    `export const timelyRequests: ReadonlySet<number> = new Set([\n${ids.join('')}]);\n`,
  ].join('\n');
}

function moduleNameOf(file: string): string {
  const name = readFileSync(file, 'utf8').match(/^\/\/ (\w+Msg)\b/)?.[1];
  if (!name) throw new Error(`${file} must begin with the name of its enum, such as "// PrayMsg".`);
  return name;
}

const leadingName = /^(\w+): /;

function nameOf(message: Type): string {
  const name = message.comment?.match(leadingName)?.[1];
  if (!name) throw new Error(`${message.name} has no name. Begin its comment with one: "// buy: Buy goods."`);
  return name;
}

const idOf = ({ name }: Type) => name.slice(3);

const requestOf = ({ name, parent }: Type) => parent!.get(name.replace('Sc_', 'Cs_'));

/** Request and reply share one comment, which is written above the request. */
const purpose = (message: Type) => (message.comment ?? requestOf(message)?.comment)?.replace(leadingName, '') ?? null;

const jsDoc = (text: string | null, indent = '') => (text ? `${indent}/** ${text.replaceAll('\n', ' ')} */\n` : '');
