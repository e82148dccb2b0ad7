import type { Session } from '#server/net/Session';
import type { Draft, Replies, Requests } from '#src/proto';
import type { Player } from './Player';

type Body<Id extends keyof Requests> = Required<Requests[Id]>;

/** The reply's fields. Returning nothing means plain success. */
// biome-ignore lint/suspicious/noConfusingVoidType: a handler that has nothing to add returns nothing
type Reply<Fields = object> = Fields | void;

/** The names of the fields that `Given` has and `Known` lacks, at any depth. */
type Surplus<Given, Known> = Given extends readonly (infer Entry)[]
  ? Surplus<Entry, Known extends readonly (infer KnownEntry)[] ? KnownEntry : never>
  : Given extends object
    ? {
        [Field in keyof Given]-?: Field extends keyof Known ? Surplus<Given[Field], NonNullable<Known[Field]>> : Field;
      }[keyof Given]
    : never;

/** Rejects a handler that returns a field which its reply lacks. The compiler alone accepts that from a callback. */
type Only<Given, Known> = [Surplus<Given, Known>] extends [never] ? unknown : { unknownField: Surplus<Given, Known> };

interface Handler {
  run(from: Player | Session, body: object): Reply;
  /** Whether clients that aren't logged in may send the request too. */
  readonly forAll: boolean;
  readonly sendsReply: boolean;
}

const handlers = new Map<number, Handler>();

export const handlerOf = (id: number): Handler | undefined => handlers.get(id);

/** Registers the handler of a player's request. The handler calls `refuse` to reject it. */
export function handle<Id extends keyof Requests & keyof Replies, Given extends Reply<Draft<Replies[Id]>>>(
  id: Id,
  respond: ((player: Player, body: Body<Id>) => Given) & NoInfer<Only<Given, Replies[Id]>>,
): void {
  add(id, respond, { forAll: false, sendsReply: true });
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
