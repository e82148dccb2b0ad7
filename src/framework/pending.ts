import type { Signal } from '#engine';
import type { ShowSceneClass } from '../d3/scene/BaseShowScene';
import type { Id } from '../proto';

/**
 * Managers that are still to come, each with the few members that others call. They are optional, so that every caller
 * says what happens without them. The manager's own file takes its line over.
 */
declare global {
  interface Modules {
    gene_m?: {
      /** Empty for a hero without mutation, nothing before the genes are known. */
      getGeneInjectionEffectID(heroId: Id | string): number | string | undefined;
      /** The gene effect of a class at a gene level. */
      getGeneUnlockID?(clasId: number, geneLevel: number): string;
    };
    /** The title that the player wears. */
    epithet?: { readonly wear?: { readonly displayid: number } | null };
    guild_m?: { readonly guildName: string };
    /** The player's military rank. */
    military?: { readonly cache: { readonly rank: number } };
    /** The main screen; it knows the stage's size. */
    main_m?: {
      readonly curStageWidth: number;
      readonly curViewState?: number;
      /** For a fight that brings its own scene. */
      showNoneMainView(): Promise<void>;
      updateBtnOpen(btnId: number, isOpen: boolean): void;
      updateRoleExp(exp: number): void;
      refreshShortChat(): void;
      showFinishDownToUp(): void;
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
    /** Answers the files of stories: models, effects and the scenes of their maps. */
    story_m?: { getResList(storyIds: readonly number[]): Promise<readonly (readonly string[])[]> };
    shop?: { showReChargeView(): void };
    vip?: { readonly vipGrade: number; set_vipGrade(grade: number): void; set_vipExp(exp: number): void };
    bag_m?: { getNumByTabId(itemId: number): number };
    /** What the player has set. */
    setting_m?: {
      readonly onShadow: boolean;
      readonly screenTrack: boolean;
      /** Other players are hidden. */
      readonly screenPlayer?: boolean;
      checkPlayerCache(): void;
    };
    common_popUp_m?: { showCommonGetWay(viewIds: readonly number[], title?: string): void };
    /** Answers false when the city couldn't be entered. */
    maincity_m?: {
      show(): Promise<unknown>;
      getNewerEndTaskId(): number | undefined;
      enableNewerScene(): void;
    };
    battle_m?: {
      /** Asks for the current stage of the main line. */
      GetBattleId(): Promise<unknown>;
      /** 0 for none. */
      getCurBattleId(): number;
      showMatchUI(): Promise<unknown>;
      /** The idle fight shows. */
      readonly isInField?: boolean;
      hide?(): void;
      stopAllFieldFight?(): Promise<unknown>;
      /** Ends the camera's turn around the leader. */
      close_cameraAround?(): void;
    };
    /** The exploration mode, with the class of its scenes. */
    skarnvel_m?: { readonly sceneClass: ShowSceneClass };
    task_m?: {
      readonly mainTask?: { readonly t_tabid: number } | null;
      readonly onTaskComplete: Signal<never[]>;
    };
    /** `tweenChapter`: the chapter map is opening. */
    map?: { readonly tweenChapter?: unknown };
    funcOpen?: {
      readonly cache: {
        setOpen(viewId: number, isOpen: boolean, by: number): void;
        /** What is missing yet. */
        notFuncOpen(funcId: number, showTip?: boolean): string | undefined;
      };
      isOpen(viewId: number, showTip?: boolean): boolean;
      updateOpen(viewId: number): void;
    };
    active_m?: {
      setHasGotNum(awards: number): void;
      hasCharged(hasCharged: boolean): void;
      curDay(day: number): void;
    };
    equip_m?: {
      setCurShowHeroId(hid: Id, classId: number): void;
      getEquipUIData(): void;
      updateEquipUI(change: string): void;
    };
    fashion_m?: {
      getAllRoleInfo(): void;
      getFashion?(hid: Id): { readonly fid: number; readonly use_dye: number } | undefined;
      getFootPrint?(hid: Id): { readonly tid: number } | undefined;
    };
    dungons?: { readonly challenge: ChallengeCount };
    dungeons_exp_m?: { readonly challenge: ChallengeCount };
    arena_m?: { readonly challengeDatas: ChallengeCount };
    teamtrial_m?: { readonly challengeCountData?: ChallengeCount };
    neutral_m?: { readonly CurChallengeNum: number };
    broadCast?: { rollMsg(text: string, params?: readonly string[], slide?: boolean): void };
  }
}

interface ChallengeCount {
  readonly challenge_num: number;
}

/** A button shows only when it is named; a press runs `cb` and closes the dialog. */
interface TipsDialog {
  readonly title?: string;
  readonly content: string;
  readonly sureBtn?: { readonly btnName?: string; readonly cb?: () => void };
  readonly cancelBtn?: { readonly btnName?: string; readonly cb?: () => void };
  /** However it closes. */
  readonly onClose?: () => void;
}
