import type { Pt_war_command } from '../../proto';
import type { CommandFightConfig, OnHpUpdate } from '../battleTypes';

/** Plays fights that the server has fought. */
export class CommandFightCtrl {
  get isFightEnd(): boolean {
    return true;
  }
  async initPveFight(_config: CommandFightConfig): Promise<void> {}
  async initFightForPvp(_config: CommandFightConfig): Promise<void> {}
  startFight(_report: Pt_war_command, _onEnd?: () => void, _onReady?: () => void, _onHpUpdate?: OnHpUpdate): void {}
  startPvpFight(_report: Pt_war_command, _onEnd?: () => void, _onReady?: () => void, _onHpUpdate?: OnHpUpdate): void {}
  exitFight(done?: () => void): void {
    done?.();
  }
  showScene(): void {}
  hideScene(): void {}
}
