import { guarded } from '#engine';

/** A place or fight that the server runs, and from which it removes a player whose connection ends. */
export interface LiveFight {
  /** Whether the player is there, or on the way in. */
  isShown(): boolean;
  /** Hides its screens and stops the fight. It enters no scene and sends nothing. */
  close(): void;
}

/** What becomes of fights at a login: those that ended with the old connection close, and one that goes on resumes. */
export class CutFights {
  private readonly live = new Set<LiveFight>();
  private resume: (() => unknown) | undefined;

  readonly closeAtReconnect = (fight: LiveFight): void => void this.live.add(fight);

  /** Returns whether there was one to close. */
  closeShown(): boolean {
    const shown = [...this.live].filter((fight) => fight.isShown());
    for (const fight of shown) guarded(() => fight.close());
    return shown.length > 0;
  }

  /** The player can be in one fight only, so a later one replaces an earlier one. */
  hold(resume: (() => unknown) | undefined): void {
    this.resume = resume;
  }

  resumeHeld(): void {
    const { resume } = this;
    this.resume = undefined;
    if (resume) guarded(resume);
  }
}
