/** Declares what survives a restart of the server. The names are written to the saved game, so they must not change. */

export interface KeptClass {
  readonly name: string;
  readonly prototype: object;
  /** Fields that end with the process. */
  readonly omitted: readonly string[];
}

/** The kept states of each owner, by name. */
export const keptStates = new WeakMap<object, Map<string, unknown>>();
export const keptClasses: KeptClass[] = [];
const stateNames = new Set<string>();

/** The states that were asked for since the last save, by owner. No other state can have changed. */
export type AskedFor = Map<object, Set<string>>;
/** One for each saved game of this process. */
export const askedFor = new Set<AskedFor>();

function note(owner: object, name: string): void {
  for (const asked of askedFor) {
    const names = asked.get(owner);
    if (names) names.add(name);
    else asked.set(owner, new Set([name]));
  }
}

/**
 * Like `stateOf`, but saved with its owner. The state may hold plain values, arrays, Maps, Sets, table rows, players,
 * heroes and instances of a `keptClass`. Ask for it anew in each request or tick: a change to a state that was kept from
 * an earlier one is saved late.
 */
export function keptState<Owner extends object, State>(
  name: string,
  make: (owner: Owner) => State,
): (owner: Owner) => State {
  if (stateNames.has(name)) throw new Error(`two kept states are named "${name}"`);
  stateNames.add(name);
  return (owner) => {
    if (askedFor.size > 0) note(owner, name);
    let states = keptStates.get(owner);
    if (!states) {
      states = new Map();
      keptStates.set(owner, states);
    }
    if (!states.has(name)) states.set(name, make(owner));
    return states.get(name) as State;
  };
}

/** Lets kept states hold instances of a class. Loading restores their fields without running the constructor. */
export function keptClass<Instance extends object>(
  name: string,
  { prototype }: { readonly prototype: Instance },
  omitted: readonly (keyof Instance & string)[] = [],
): void {
  if (keptClasses.some((known) => known.name === name)) throw new Error(`two kept classes are named "${name}"`);
  keptClasses.push({ name, prototype, omitted });
}
