/** Managers, or stand-ins with some of their members. A name that the real manager lacks does not compile. */
type StandIns = {
  readonly [Name in keyof Modules]?: { readonly [Member in keyof NonNullable<Modules[Name]>]?: unknown };
};

/** Fills the registry for a test of a package below the game. The game's own tests use `openClient`. */
export function setManagers(managers: StandIns): void {
  for (const [name, manager] of Object.entries(managers)) Reflect.set(m, name, manager);
}
