import type { Point } from '#src/battle/rules/facing';
import { type Comp, EAFCompType, getBaseComp } from './Component';
import type { FighterComp } from './FighterComp';

/** Kinds of HUDs, each with the name of the view that shows it. */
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

/** What the world's rules ask of the view over a figure's head. */
export interface HudView {
  showHud(): void;
  hideHud(): void;
  getPos(): Point;
  refreshPowerBar(fighter: FighterComp): void;
  floatText(effect: string | undefined, camp: number, value: number): void;
  floatSkillName?(name: string, coolDown?: number, rise?: number, camp?: number): void;
  /** Shows or hides the line of the title. */
  displayTiltle?(isShown: boolean): void;
}

export interface RoleHudComp extends Comp {
  /** Where the head is on the stage. */
  pos: Point;
  uiCtrl: HudView | null;
  hudType: HudType;
  needReset: boolean;
  /** The box with the fighter's bars shows. */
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
