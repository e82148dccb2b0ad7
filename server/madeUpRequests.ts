/** Makes up requests, for tests that try all of them. */

import { isRequestId, type Requests, skarnvel_pt } from '#src/proto';
import { messageType } from '#src/proto/package';
import { handlerOf, subjectOf } from './game/handlers';

/** The first digits of the GM commands, which may change anything. */
const GM = 1000;

/** Returns the ids of everything that a logged-in player can send. */
export const playersRequests = (): (keyof Requests)[] =>
  Object.keys(skarnvel_pt)
    .flatMap((name) => (name.startsWith('Cs_') ? Number(name.slice(3)) : []))
    .filter(isRequestId)
    .filter((id) => handlerOf(id)?.forAll === false && subjectOf(id) !== GM);

/** Returns a function that picks entries by chance, but always the same ones for a seed. */
export function seededPick(seed: number) {
  let state = seed;
  return <Entry>(list: readonly Entry[]): Entry => {
    state = (state * 48_271) % 2_147_483_647;
    return list[state % list.length]!;
  };
}

/** Fills a message. `valueFor` returns the plain values, and lists get one or two entries. */
export function madeUpBody(
  message: string,
  pick: ReturnType<typeof seededPick>,
  valueFor: (field: string, type: string) => unknown,
): object {
  return Object.fromEntries(
    messageType(message).fieldsArray.map((field) => {
      const { rule, resolvedType, type } = field.resolve();
      const value = () => (resolvedType ? madeUpBody(resolvedType.name, pick, valueFor) : valueFor(field.name, type));
      return [field.name, rule === 'repeated' ? Array.from({ length: pick([1, 2]) }, value) : value()];
    }),
  );
}
