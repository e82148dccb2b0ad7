/*
 * Forwards effect requests to one shared BattleStunt, arranging each caller's arguments in the
 * order that play receives them. Beside that it holds the special-effect settings, whose canShow
 * flag is looked up per kind of fight. The stunt methods here do not consult that flag.
 */
import type { SpecialEfConfig } from '#src/d3/effects/specialEfBudget';
import type { Entity } from '#src/ecs/core';
import type { EBattleCopyType } from '../battleTypes';
import { BattleStunt } from '../stunts/BattleStunt';

const { BLACKSCREEN, MOTIONBLUR, SCREENVIBRATE, TIMESCALE } = BattleStunt.STUNTID;

/** Full-screen stunts and the limit on how many a fight may show. */
export class FullScreenEffects {
  readonly specialEfConfig: SpecialEfConfig & { canShow: boolean } = {
    canShow: false,
    max_sef_time: 0,
    now_sef_time: 0,
    sef_cd: 0,
    sef_now_cd: 0,
  };

  constructor(private readonly stunt: BattleStunt) {}

  readonly checkAndSetSpecialEfShow = (kind: EBattleCopyType): void => {
    // A kind without a row, or with a special_eff of 0, gives false. The times and cooldowns
    // beside the flag are left as they are.
    this.specialEfConfig.canShow = Boolean(m.st.table.cfg_instance.row(kind)?.special_eff);
  };

  readonly stunt_blackScreen = (duration = 3000, entity?: Entity): void => {
    if (entity) this.stunt.play(BLACKSCREEN, duration, entity);
  };
  /**
   * The entity comes first here but second in stunt_blackScreen. Without one, neither plays.
   */
  readonly stunt_motionBlur = (entity?: Entity, duration = 1000, level?: number, radius?: number): void => {
    if (entity) this.stunt.play(MOTIONBLUR, duration, entity, level, radius);
  };
  readonly stunt_screenVibrate = (duration = 1000, amplitude?: number, interval?: number): void =>
    this.stunt.play(SCREENVIBRATE, duration, amplitude, interval);
  readonly stunt_timeScale = (tweenTime: number, scale?: number, hold?: number): void =>
    this.stunt.play(TIMESCALE, tweenTime, scale, hold);

  /** Lets the player rotate the camera around a fighter, except during a story. */
  readonly open_cameraAround = (entity: Entity): void => {
    if (!m.story_m.playing) this.stunt.openRotateAround(entity);
  };
  /**
   * Has no story check, so a rotation opened before a story can still be closed during it.
   */
  readonly close_cameraAround = (): void => this.stunt.closeRotateAround();
}
