import type { Scene3D } from '#d3';
import type { Signal } from '#engine';
import type { ECSWorld, Entity } from '../ecs/core';
import type { Id } from '../proto';

/**
 * Managers that are still to come, each with the few members that others call. They are optional, so that every caller
 * says what happens without them. The manager's own file takes its line over.
 */
declare global {
  interface Modules {
    gameLoad?: { destoryD3Res(): void; connectServer(done?: () => void): void };
    ecsCtrl?: {
      readonly world: ECSWorld;
      readonly curMapId: number;
      getCurScene():
        | { getD3Scene(): Scene3D | null; playDeadEffect(entity: Entity): void; playFootEffect(entity: Entity): void }
        | undefined;
    };
    /** Empty for a hero without mutation, nothing before the genes are known. */
    gene_m?: { getGeneInjectionEffectID(heroId: Id | string): number | string | undefined };
    /** The player. Times are in seconds. */
    YMain?: {
      readonly curServer?: { readonly server_id: number; readonly name: string };
      readonly plyId: Id;
      readonly nickName: string;
      readonly plyLv: number;
      readonly createTime: number;
      readonly upLevelTime: number;
      isNewPlayer(): boolean;
      getMoney(type: number): number;
      /** Whether the function of a row of `cfg_uiview` is open. */
      get_is_open(viewId: number): boolean;
      /** The amount of a currency has changed. */
      readonly coinItemChange: Signal<[currency: unknown]>;
    };
    guild_m?: { readonly guildName: string };
    /** The player's military rank. */
    military?: { readonly cache: { readonly rank: number } };
    /** The main screen; it knows the stage's size. */
    main_m?: {
      readonly curStageWidth: number;
      readonly curViewState?: number;
      onVipBtnClick(): void;
      /** Of a row of `cfg_uiview`; nothing without one. */
      getViewRedDotById(viewId: number): number | undefined;
    };
    common_tips?: {
      showTipsDialog(tips: TipsDialog): void;
      /** Title and text. */
      showHelp(texts?: readonly string[]): void;
      /** Views in which something can be earned. */
      showCommonGetWay(viewIds: readonly number[], title?: string): void;
    };
    /** The one detail tip. */
    tip_m?: {
      showDetail(): Promise<{
        items(item: unknown, from: unknown, flag: boolean): void;
        skill(...args: unknown[]): void;
        gene(...args: unknown[]): void;
      }>;
    };
    shop?: { showReChargeView(): void };
    vip?: { readonly vipGrade: number };
    bag_m?: { getNumByTabId(itemId: number): number };
    role_m?: {
      getRolesMap(): ReadonlyMap<Id, PlayerRole> | undefined;
      getRolesArr(): readonly PlayerRole[] | undefined;
    };
    /** What the player has set. */
    setting_m?: { readonly onShadow: boolean; readonly screenTrack: boolean };
    broadCast?: { rollMsg(text: string, params?: readonly string[], slide?: boolean): void };
  }
}

interface PlayerRole {
  readonly grade: number;
  readonly role_id: number;
}

/** A button shows only when it is named; a press runs `cb` and closes the dialog. */
interface TipsDialog {
  readonly title?: string;
  readonly content: string;
  readonly sureBtn?: { readonly btnName?: string; readonly cb?: () => void };
  readonly cancelBtn?: { readonly btnName?: string; readonly cb?: () => void };
}
