import type { RaycastUtil } from '#d3';

/**
 * Managers that are still to come, each with the few members that others call. They are optional, so that every caller
 * says what happens without them. The manager's own file takes its line over.
 */
declare global {
  interface Modules {
    ELog?: Record<'e' | 'w' | 'i' | 'd', (text: string, ...values: unknown[]) => void>;
    resMgr?: {
      load(urls: string | string[], complete?: () => void): boolean;
      getRes(url: string): unknown;
      destroyRes(url: string): void;
    };
    yd3Mgr?: { readonly raycastUtil: RaycastUtil };
    /** The player's military rank. */
    military?: { readonly cache: { readonly rank: number } };
  }
}
