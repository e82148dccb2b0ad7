import type { RaycastUtil, Scene3D } from '#d3';
import type { ECSWorld, Entity } from '../ecs/core';
import type { Id, Replies, Requests } from '../proto';

/**
 * Managers that are still to come, each with the few members that others call. They are optional, so that every caller
 * says what happens without them. The manager's own file takes its line over.
 */
declare global {
  interface Modules {
    netMgr?: {
      request<K extends keyof Requests & keyof Replies>(
        route: K,
        data: Requests[K],
        callback?: (reply: { readonly data?: Replies[K] }, error?: string) => void,
      ): void;
    };
    platform?: { readonly data: { openId: string } };
    preLoad: { reload(): void };
    gameLoad?: { destoryD3Res(): void; connectServer(done?: () => void): void };
    uiMgr: {
      showWithLoadingUI: boolean;
      showUI<T extends object>(view: new () => T): Promise<T | undefined>;
      showUIAsync<T extends object>(view: new () => T): Promise<T | undefined>;
      hideUI(view: new () => object): void;
      freeUI(view: object): void;
      isShowing(view: (new () => object) | string): boolean;
    };
    yd3Mgr?: { readonly raycastUtil: RaycastUtil; loadD3(urls: string[], done: () => void): void };
    ecsCtrl?: {
      readonly world: ECSWorld;
      readonly curMapId: number;
      getCurScene():
        | { getD3Scene(): Scene3D | null; playDeadEffect(entity: Entity): void; playFootEffect(entity: Entity): void }
        | undefined;
    };
    /** Empty for a hero without mutation, nothing before the genes are known. */
    gene_m?: { getGeneInjectionEffectID(heroId: Id | string): number | string | undefined };
    /** The player's military rank. */
    military?: { readonly cache: { readonly rank: number } };
  }
}
