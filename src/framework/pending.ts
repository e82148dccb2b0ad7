/**
 * Managers that are still to come, each with the few members that others call. They are optional, so that every caller
 * says what happens without them. The manager's own file takes its line over.
 */
declare global {
  interface Modules {
    /** The player's military rank. */
    military?: { readonly cache: { readonly rank: number } };
  }
}

export {};
