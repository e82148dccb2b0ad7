/**
 * Managers that are still to come, each with the few members that others call. They are optional, so that every caller
 * says what happens without them. The manager's own file takes its line over.
 */
declare global {
  interface Modules {
    ELog?: { e(text: string, ...values: unknown[]): void; d(text: string, ...values: unknown[]): void };
    resMgr?: { getRes(url: string): unknown; destroyRes(url: string): void };
    /** The player's military rank. */
    military?: { readonly cache: { readonly rank: number } };
  }
}

export {};
