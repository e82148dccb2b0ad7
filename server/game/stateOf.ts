/**
 * Gives each owner a state that is created on first use, so a feature can keep its data about a player or a world in
 * its own file. The state ends with the process; use `keptState` for progress.
 */
export function stateOf<Owner extends object, State>(make: (owner: Owner) => State): (owner: Owner) => State {
  const states = new WeakMap<Owner, { readonly state: State }>();
  return (owner) => {
    let entry = states.get(owner);
    if (!entry) {
      entry = { state: make(owner) };
      states.set(owner, entry);
    }
    return entry.state;
  };
}
