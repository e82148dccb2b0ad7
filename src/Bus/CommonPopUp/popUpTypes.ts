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

/** Subject of a one-time popup. Only mechas are used so far. */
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
  /** Called once, when the popup closes. */
  readonly closeCb?: (() => void) | null;
}

/** An action that can be performed on another player. */
export interface PlayerAction {
  /** The action's label. */
  readonly type: string;
  readonly skin: string;
  opt(roleId: Id): void;
}

export interface PlayerMenu {
  readonly roleId: Id;
  readonly opts?: readonly PlayerAction[] | null;
  /** Position in stage coordinates. Defaults to the pointer's position. */
  readonly point?: Point | null;
}

export interface Operation {
  readonly title: string;
  /** 1 for the yellow button, anything else for the blue one. */
  readonly skin: number;
  readonly cb: () => void;
}
