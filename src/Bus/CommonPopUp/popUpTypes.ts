import type { Point } from '#engine';
import type { Id, Pt_BaseGene, Pt_BaseGoods } from '#src/proto';

export interface SkillInfo {
  readonly id: number;
  readonly icon: string;
  readonly name: string;
  readonly frame: string;
  readonly desc?: string;
  readonly typeDesc?: string;
}

export interface BossInfo {
  readonly skillItems: readonly SkillInfo[];
  readonly bossDesc: string;
  readonly bossIcon: string;
  readonly bossName: string;
  readonly bossTypeDesc: string;
}

export interface RoleSkills {
  readonly icon: string;
  readonly name: string;
  readonly skill_array: readonly { readonly id: number; readonly lv: number }[];
}

/** What a one-time popup shows; only a mecha so far. */
export enum ActivePopType {
  NULL,
  RIDE,
  TITLE,
  FASHION,
  MECHA,
}
export type ActivePop = readonly [type: ActivePopType, equipId: number];

export interface Gains {
  readonly goodsList?: readonly Pt_BaseGoods[] | null;
  readonly geneList?: readonly Pt_BaseGene[] | null;
  /** Once, when the popup closes. */
  readonly closeCb?: (() => void) | null;
}

/** An action that a player can choose for another one. */
export interface PlayerAction {
  /** Its text. */
  readonly type: string;
  readonly skin: string;
  opt(roleId: Id): void;
}

export interface PlayerMenu {
  readonly roleId: Id;
  readonly opts?: readonly PlayerAction[] | null;
  /** Of the stage; the pointer's place unless given. */
  readonly point?: Point | null;
}

export interface Operation {
  readonly title: string;
  /** 1 for the yellow button, else the blue one. */
  readonly skin: number;
  readonly cb: () => void;
}
