import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import { CreateRoleUIView } from './CreateRoleUIView';
import type { HeroTeam } from './HeroTeam';

type Done = (isFine: boolean) => void;

/** Story ids: the one before the first role is created, which includes its naming, and the one after. */
const stories = { first: 25, last: 4 };

/** The flows for creating a hero. */
export class RoleCreation {
  /** Whether the next hero is unlocked. */
  canCreateNextRole = false;

  private ifCreate = true;

  constructor(private readonly team: HeroTeam) {}

  /** Ordinal number of the next hero. */
  get createRoleTime(): number {
    return this.team.getRolesNum() + 1;
  }

  /** Returns whether the creation screen creates a hero or only shows the classes. */
  readonly getIfCreate = (): boolean => this.ifCreate;

  /**
   * `order` is the hero's ordinal number. For the first hero, `onLogin` runs when the new role has logged in and `done`
   * at the end.
   */
  readonly goCreateRole = (order: number, done?: Done, onLogin?: () => void): void => {
    if (order === 1) void this.createFirstRole(done, onLogin);
    else void this.showCreateRole(this.canCreateNextRole);
  };

  /** The review build skips the stories and calls `onLogin` immediately. */
  readonly createFirstRole = async (done?: Done, onLogin?: () => void): Promise<void> => {
    if (m.env.isBanshu) {
      onLogin?.();
      await this.showCreateRole(true, done);
      return;
    }
    await this.playStory(stories.first);
    const isFine = await new Promise<boolean>((resolve) => m.YMain.loginSvr(true, resolve));
    if (isFine) {
      onLogin?.();
      await this.playStory(stories.last);
    }
    done?.(isFine);
  };

  readonly createNextRole = async (): Promise<void> => {
    if (isHeldByCopy()) return;
    await m.role_m.requestRoleUnlock();
    this.goCreateRole(this.createRoleTime);
  };

  readonly showCreateRole = async (isCreate = true, done?: Done): Promise<void> => {
    this.ifCreate = isCreate;
    const view = await m.uiMgr.showUI(CreateRoleUIView, LoadingUIViewV2);
    view?.onUpdateUI(done);
  };

  private async playStory(storyId: number): Promise<void> {
    await m.story_m.startup(storyId);
    await m.story_m.finish();
  }
}
