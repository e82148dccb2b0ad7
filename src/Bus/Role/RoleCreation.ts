type Done = (isFine: boolean) => void;

/** The ways to a new hero. */
export class RoleCreation {
  /** The next hero is unlocked. */
  canCreateNextRole = false;

  /** `order`: the number of the hero. For the first one `onLogin` runs when the new role has logged in, `done` at the end. */
  readonly goCreateRole = (order: number, _done?: Done, _onLogin?: () => void): void => {
    ELog.e(`not built yet: creation of hero ${order}`);
  };
}
