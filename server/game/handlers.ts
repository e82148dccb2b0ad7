import type { Session } from '#server/net/Session';
import type { Draft, Replies, Requests } from '#src/proto';
import type { Player } from './Player';

type Body<Id extends keyof Requests> = Required<Requests[Id]>;

/** The reply's fields. Returning nothing means plain success. */
// biome-ignore lint/suspicious/noConfusingVoidType: a handler that has nothing to add returns nothing
type Reply<Fields = object> = Fields | void;

/** Names what is wrong with `Given` at any depth: a field that `Known` lacks, or one that nobody has given a type. */
type Fault<Given, Known, Name = 'reply'> = 0 extends 1 & Given
  ? { fieldOfTypeAny: Name }
  : Given extends readonly (infer Entry)[]
    ? Fault<Entry, Known extends readonly (infer KnownEntry)[] ? KnownEntry : never, Name>
    : Given extends object
      ? {
          [Field in keyof Given]-?: Field extends keyof Known
            ? Fault<Given[Field], NonNullable<Known[Field]>, Field>
            : { unknownField: Field };
        }[keyof Given]
      : never;

/** Rejects a handler whose reply has a fault. The compiler alone accepts surplus fields from a callback. */
type Only<Given, Known> = [Fault<Given, Known>] extends [never] ? unknown : Fault<Given, Known>;

interface Handler {
  run(from: Player | Session, body: object): Reply;
  /** Whether clients that aren't logged in may send the request too. */
  readonly forAll: boolean;
  readonly sendsReply: boolean;
}

const handlers = new Map<number, Handler>();

export const handlerOf = (id: number): Handler | undefined => handlers.get(id);

/** Requests and replies about one subject share the first digits of their ids. */
export const subjectOf = (id: number): number => Math.floor(id / 10_000);

type Guard = (player: Player, id: number) => void;

const guards: Guard[] = [];

/** Registers a check of all requests that get a reply and need a login. It can refuse one before its handler runs. */
export const guardRequests = (guard: Guard): void => void guards.push(guard);

/** Registers the handler of a player's request. The handler calls `refuse` to reject it. */
export function handle<Id extends keyof Requests & keyof Replies, Given extends Reply<Draft<Replies[Id]>>>(
  id: Id,
  respond: ((player: Player, body: Body<Id>) => Given) & NoInfer<Only<Given, Replies[Id]>>,
): void {
  const judge = (player: Player, body: Body<Id>) => {
    for (const guard of guards) guard(player, id);
    return respond(player, body);
  };
  add(id, judge, { forAll: false, sendsReply: true });
}

/** Registers the handler of a message that gets no reply. */
export function listen<Id extends keyof Requests>(id: Id, take: (player: Player, body: Body<Id>) => void): void {
  add(id, take, { forAll: false, sendsReply: false });
}

/** Registers the handler of a request that needs no login. */
export function handleBeforeLogin<Id extends keyof Requests & keyof Replies, Given extends Reply<Draft<Replies[Id]>>>(
  id: Id,
  respond: ((session: Session, body: Body<Id>) => Given) & NoInfer<Only<Given, Replies[Id]>>,
): void {
  add(id, respond, { forAll: true, sendsReply: true });
}

function add(id: number, run: Handler['run'], options: Omit<Handler, 'run'>): void {
  if (handlers.has(id)) throw new Error(`two features handle ${id}`);
  handlers.set(id, { run, ...options });
}
