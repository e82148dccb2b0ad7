import { askToOpen } from '#src/Bus/Common/askToOpen';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import { CreateRoleUIView } from './CreateRoleUIView';
import type { HeroTeam } from './HeroTeam';

type Done = (isFine: boolean) => void;

/** Story ids: the one before the first role is created, which includes its naming, and the one after. */
const stories = { first: 25, last: 4 };

const login = (): Promise<boolean> => new Promise((done) => m.YMain.loginSvr(true, done));

/** The flows for creating a hero. */
export class RoleCreation {
  /** Whether the next hero is unlocked. */
  canCreateNextRole = false;

  private ifCreate = true;
  /** The role that the player has confirmed without a connection. */
  private unsent: { readonly name: string; readonly heroId: number } | undefined;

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
    this.unsent = undefined;
    await this.playStory(stories.first);
    const isFine = (await login()) && (await this.createUnsent());
    if (isFine) {
      onLogin?.();
      await this.playStory(stories.last);
    }
    done?.(isFine);
  };

  /** Creates the first role after the next login. The story goes on meanwhile. */
  readonly createLater = (name: string, heroId: number): void => {
    this.unsent = { name, heroId };
  };

  readonly createNextRole = async (): Promise<void> => {
    if (isHeldByCopy()) return;
    // Without a reply, the state that is known counts.
    const asking = m.role_m.requestRoleUnlock().then(() => true);
    if (await askToOpen(CreateRoleUIView, asking)) this.goCreateRole(this.createRoleTime);
  };

  readonly showCreateRole = async (isCreate = true, done?: Done): Promise<void> => {
    this.ifCreate = isCreate;
    const view = await m.uiMgr.showUI(CreateRoleUIView, LoadingUIViewV2);
    view?.onUpdateUI(done);
  };

  private async createUnsent(): Promise<boolean> {
    const { unsent } = this;
    if (!unsent || m.YMain.plyId) return true;
    const isMade = await new Promise<boolean>((done) => m.YMain.createPlayer(unsent.name, unsent.heroId, done));
    return isMade && login();
  }

  private async playStory(storyId: number): Promise<void> {
    await m.story_m.startup(storyId);
    await m.story_m.finish();
  }
}
