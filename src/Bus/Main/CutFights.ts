import { guarded } from '#engine';

/** A map or fight run by the server, which removes the player from it on a disconnect. */
export interface LiveFight {
  /** Returns whether the player is in it or is entering it. */
  isShown(): boolean;
  /** Hides its screens and stops the fight. It enters no scene and sends nothing. */
  close(): void;
}

/** Enters a running fight again. If it resolves to false, the player cannot enter it any more and returns home. */
export type Resume = () => unknown;

/** Handles fights at login: closes those that ended with the old connection and resumes one that is still running. */
export class CutFights {
  private readonly live = new Set<LiveFight>();
  private resume: Resume | undefined;

  readonly closeAtReconnect = (fight: LiveFight): void => void this.live.add(fight);

  /** Returns whether any fight was closed. */
  closeShown(): boolean {
    const shown = [...this.live].filter((fight) => fight.isShown());
    for (const fight of shown) guarded(() => fight.close());
    return shown.length > 0;
  }

  /** The player can be in one fight only, so a later one replaces an earlier one. */
  hold(resume: Resume | undefined): void {
    this.resume = resume;
  }

  async resumeHeld(): Promise<void> {
    const { resume } = this;
    this.resume = undefined;
    if ((await resume?.()) === false) await m.main_m.showMainScene();
  }
}
