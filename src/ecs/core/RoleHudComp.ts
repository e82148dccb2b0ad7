import type { Point } from '#src/battle/rules/facing';
import { type Comp, EAFCompType, getBaseComp } from './Component';
import type { FighterComp } from './FighterComp';

/** HUD types, each mapped to the name of its view. */
export const HUD_TYPE = {
  NONE: 'NONE',
  PLAYER: 'RoleHUDUIView',
  PLAYER_Fighter: 'RoleHUDUIView',
  TASK_NPC: 'RoleHUDUIView',
  SM_MONSTER: 'RoleHUDUIView',
  COLLECT_INFO: 'RoleHUDUIView',
  FIGHTER: 'RoleHUDUIView',
  FAKE_FIGHTER: 'RoleHUDUIView',
  BOSS_INFO: 'BossInfoHud',
  NB_MONSTER: 'NBMonsterHud',
  BossFightHud: 'BossFightHud',
} as const;

export type HudType = (typeof HUD_TYPE)[keyof typeof HUD_TYPE];

/** The interface of the view over an entity's head, as the world uses it. */
export interface HudView {
  showHud(): void;
  hideHud(): void;
  getPos(): Point;
  refreshPowerBar(fighter: FighterComp): void;
  floatText(effect: string | undefined, camp: number, value: number): void;
  floatSkillName?(name: string, coolDown?: number, rise?: number, camp?: number): void;
  /** Shows or hides the title row. */
  displayTiltle?(isShown: boolean): void;
}

export interface RoleHudComp extends Comp {
  /** Position of the head in stage coordinates. */
  pos: Point;
  uiCtrl: HudView | null;
  hudType: HudType;
  needReset: boolean;
  /** Whether the box with the fighter's bars is visible. */
  isShowFighterStated?: boolean;
}

export function getRoleHudComp(hudType: HudType): RoleHudComp {
  return {
    ...getBaseComp(EAFCompType.RoleHUDComp, 'roleHudComp'),
    pos: { x: 0, y: 0 },
    uiCtrl: null,
    hudType,
    needReset: true,
  };
}
