import type { Session } from '#server/net/Session';
import type { Draft, Replies, Requests } from '#src/proto';
import type { Player } from './Player';

type Body<Id extends keyof Requests> = Required<Requests[Id]>;

/** The fields that matter; without any it is plain success. */
// biome-ignore lint/suspicious/noConfusingVoidType: a handler that has nothing to add returns nothing
type Answer<Fields = object> = Fields | void;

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

/** What the server does on a request. */
interface Handler {
  run(from: Player | Session, body: object): Answer;
  /** For clients that aren't logged in, too. */
  readonly forAll: boolean;
  readonly isAnswered: boolean;
}

const handlers = new Map<number, Handler>();

export const handlerOf = (id: number): Handler | undefined => handlers.get(id);

/** Answers a player's request. `refuse` turns it down. */
export function handle<Id extends keyof Requests & keyof Replies, Given extends Answer<Draft<Replies[Id]>>>(
  id: Id,
  answer: ((player: Player, body: Body<Id>) => Given) & NoInfer<Only<Given, Replies[Id]>>,
): void {
  add(id, answer, { forAll: false, isAnswered: true });
}

/** Takes what a player reports: no answer is expected. */
export function listen<Id extends keyof Requests>(id: Id, take: (player: Player, body: Body<Id>) => void): void {
  add(id, take, { forAll: false, isAnswered: false });
}

/** Answers a client that need not be logged in. */
export function greet<Id extends keyof Requests & keyof Replies, Given extends Answer<Draft<Replies[Id]>>>(
  id: Id,
  answer: ((session: Session, body: Body<Id>) => Given) & NoInfer<Only<Given, Replies[Id]>>,
): void {
  add(id, answer, { forAll: true, isAnswered: true });
}

function add(id: number, run: Handler['run'], options: Omit<Handler, 'run'>): void {
  if (handlers.has(id)) throw new Error(`two features answer ${id}`);
  handlers.set(id, { run, ...options });
}
